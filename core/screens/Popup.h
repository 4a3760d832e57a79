#pragma once

#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"

/// Base of the small popups. What a button does comes once its squash has been seen; something else may lie
/// on top by then, so a popup closes only itself.
class Popup : public Component {
 protected:
  bool isOnTop() const { return StackManager::Instance()->PeekScreen() == &object(); }
  /// `ignoreTouch` closes it even while the input gate is shut.
  void close(bool ignoreTouch) {
    if (isOnTop()) StackManager::Instance()->OnBackButtonPressed(ignoreTouch);
  }
};
