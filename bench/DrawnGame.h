#pragma once

#include "tools/play/Child.h"

/// The game, as measurements need it: each frame is drawn, on a screen that nobody sees unless there is one,
/// and the menu is open.
struct DrawnGame {
  explicit DrawnGame(double frame = 1 / 60.0);
  /// From the menu.
  void begin(std::string_view mode);

  Driver driver;
  Child child{driver};
};

/// Before anything that draws: without a display, the pictures are drawn all the same.
void allowNoDisplay();
