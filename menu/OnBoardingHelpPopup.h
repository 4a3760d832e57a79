#pragma once

#include "core/Engine.h"
#include "core/screens/ScreenManners.h"

/// Shows a new family around. It stands in the scene until it has been seen twice.
class OnBoardingHelpPopup : public Component, public ScreenManners {
 public:
  void opened() override { setEnabled(true); }
};
