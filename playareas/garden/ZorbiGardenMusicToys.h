#pragma once

#include "core/Engine.h"

/// Four flowers that sing, each a song of its own, and together a choir.
class ZorbiGardenMusicToys : public Component {
 public:
  void OnMusicToyButtonClick(Ref<Object> Thistransfrom);

 private:
  Sequence sing(Ref<Object> flower, int number);
};
