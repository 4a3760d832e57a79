#pragma once

#include "tools/play/Driver.h"

/// Somebody who plays rounds in the whole game: looks at the board, and takes the right tile or a wrong one.
/// Each call comes back when the game is ready for the next; false when that takes too long.
class Child {
 public:
  explicit Child(Driver& driver) : driver_(driver) {}

  /// Until the menu can be touched.
  bool waitForMenu();
  /// From the menu into a round.
  bool choose(const std::string& mode);
  bool waitForQuestion();
  /// Drags a tile to the gap.
  void answer(bool right);
  /// The path of such a tile.
  static std::string tile(bool right);
  /// Until the way to the next round is open, and on.
  bool waitForNext();
  bool next();

 private:
  Driver& driver_;
};
