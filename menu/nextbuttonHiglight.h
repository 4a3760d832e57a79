#pragma once

#include "engine/ui/EventSystem.h"
#include "menu/KeyboardNavigationController.h"

/// A button that gets the keyboard's highlight when it appears.
class nextbuttonHiglight : public Component {
 public:
  void SelectthisObject() {
    if (KeyboardNavigationController::isKeyBoardNavigation) engine::eventSystem().select(object());
  }
};
