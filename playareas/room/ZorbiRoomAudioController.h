#pragma once

#include "core/LiveInstance.h"
#include "engine/audio/AudioSource.h"

/// The source that all rooms of the house share for what lasts: Zorbi's steps, the music of a dance, what
/// somebody who was tapped tells about himself. The next one takes the place of the one before.
class ZorbiRoomAudioController : public Component, public LiveInstance<ZorbiRoomAudioController> {
 public:
  Ref<engine::AudioSource> audioSource;

  void PlayClip(const Asset<engine::AudioClip>& audioClip, float Delay, bool Loop);
  /// Whatever it plays.
  void StopLoopAudio();

 protected:
  void onCreate() override { replaceInstance(*this); }

 private:
  Sequence play(Asset<engine::AudioClip> clip, float delay, bool loop);
};
