#pragma once

#include "core/Engine.h"

/// For popups as large as the screen, which keep nothing of the menu behind them but its landscape.
struct MenuCover {
  /// One has come, or has gone.
  static inline Event<bool> OnChangedEvent;
};
