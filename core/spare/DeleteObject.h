#pragma once

#include "core/Engine.h"

/// Destroys its object after a while.
class DeleteObject : public Component {
 public:
  float Delay = 0;

 protected:
  void onFirstFrame() override { engine::destroyAfter(object(), Delay); }
};
