#pragma once

#include "core/LiveInstance.h"

/// Which of the main menu's controls the arrow keys reach.
class MainScreenNavigation : public Component, public LiveInstance<MainScreenNavigation> {
 public:
  void MainMenuSelectFirstSelectable() {}

 protected:
  void onCreate() override { takeInstance(*this); }
};
