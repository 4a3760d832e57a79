#pragma once

#include "core/Engine.h"

/// Of several pictures that lie on each other one shows, and at the event of an animator the next one.
class ChangeSpriteOnEvent : public Component {
 public:
  std::vector<Ref<Object>> lstofImages;
  std::size_t CurrentIndex = 0;

  void OnImageChangebuttonClick() {
    lstofImages[CurrentIndex]->setActive(false);
    CurrentIndex = (CurrentIndex + 1) % lstofImages.size();
    lstofImages[CurrentIndex]->setActive(true);
  }
};
