#pragma once

#include "tools/play/Driver.h"

namespace engine {
class Bundle;
}

/// Somebody who plays rounds in the whole game: looks at the board, listens, and answers as the mode wants
/// it. For all that isn't a round, `eyes` (ChildEyes.h) tells what is seen at a place, ChildEars what is
/// heard since. Each call comes back when the game is ready for the next; false when that takes too long.
class Child {
 public:
  explicit Child(Driver& driver) : driver_(driver) {}

  /// Until the menu can be touched.
  bool waitForMenu();
  /// Puts a pack there, as for somebody who has played with it before.
  const engine::Bundle& fetch(const std::string& pack);
  /// From the menu into a round.
  bool choose(const std::string& mode);
  bool waitForQuestion();
  void answer(bool right);
  /// Gives right answers until the round is solved.
  bool solve();
  /// Until the way to the next round is open.
  bool waitForNext();
  /// On to the next round, with whatever there is to win on the way.
  bool next();
  /// By the back key, again and again until it is heard: the second time leaves the round for the menu.
  bool leave();
  /// Solves the round, and goes on to this reward instead of another one.
  bool earn(const std::string& reward);
  /// Chooses what to win, where there is a choice.
  void takeReward();
  /// Has won the first so many toys, stamps and stickers in earlier rounds.
  static void hasWon(int count);

 private:
  /// Throws when an equation on the board is wrong.
  bool believesBoard();

  Driver& driver_;
};
