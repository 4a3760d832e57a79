#pragma once

#include "core/Singleton.h"

/// Lets a hardware keyboard move a highlight from control to control.
class KeyboardNavigationController : public Singleton<KeyboardNavigationController> {
 public:
  static inline bool isKeyBoardNavigation = false;

  void ResetHighlightImageProperties();

 protected:
  void onCreate() override;
};
