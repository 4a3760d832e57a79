#pragma once

#include "playareas/room/CharacterManager.h"

/// Of several pictures that lie on each other one shows, and at the event of an animator the next one, which
/// may be heard.
class ChangeSpriteOnEvent : public Component {
 public:
  std::vector<Ref<Object>> lstofImages;
  std::size_t CurrentIndex = 0;
  Asset<engine::AudioClip> Clip;

  void OnImageChangebuttonClick() {
    lstofImages[CurrentIndex]->setActive(false);
    CurrentIndex = (CurrentIndex + 1) % lstofImages.size();
    lstofImages[CurrentIndex]->setActive(true);
    if (Clip) object().getAbove<CharacterManager>()->PlayClip(Clip, 0, true);
  }
};
