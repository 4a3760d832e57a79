#pragma once

#include "core/keys/KeyboardNavigationController.h"
#include "engine/ui/EventSystem.h"

/// A button that gets the keyboard's highlight when it appears.
class nextbuttonHiglight : public Component {
 public:
  void SelectthisObject() {
    if (KeyboardNavigationController::isKeyBoardNavigation) engine::eventSystem().select(object());
  }
};
