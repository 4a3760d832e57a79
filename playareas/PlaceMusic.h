#pragma once

#include "core/Engine.h"
#include "engine/audio/AudioSource.h"

/// The music of a place, heard from the source beside it while somebody is there. It makes room for whatever
/// music is made there, and goes on where it was. Where the family has switched music off, there is none.
class PlaceMusic : public Component {
 public:
  Asset<engine::AudioClip> clip;

  void rest(bool rests);

 protected:
  void onActive() override;
  void onFrame() override;

 private:
  Sequence begin();

  Ref<engine::AudioSource> source_;
  bool rests_ = false;
};
