#pragma once

#include "core/Engine.h"

/// Hides its object a while after each time it is shown.
class disableparticle : public Component {
 public:
  float disableObject = 2;

 protected:
  void onActive() override { start(particleDisable()); }

 private:
  Sequence particleDisable();
};
