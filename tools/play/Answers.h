#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "tools/play/Driver.h"

/// How a mode is played, for everybody who plays whole rounds: the tests, the benchmarks, the gallery. A new
/// mode gets its entry in Answers.cpp, and is then played by all of them. Who plays knows only what is seen
/// and heard; what can't be true there is thrown.
struct Answers {
  static constexpr int untilSolved = 0;

  std::string_view mode;
  /// Gives one answer to what is asked now: the right one, or a wrong one. Several may solve a round.
  std::function<void(Driver&, bool right)> give;
  /// From the menu to the round, where that takes more than a tap on the mode's card.
  std::function<void(Driver&)> open = {};
  /// Right answers that solve a round.
  int asked = 1;
  /// The solved equation is read out.
  bool isReadOut = false;
};

const std::vector<Answers>& allAnswers();
const Answers& answersOf(std::string_view mode);
/// The whole equations that stand on the board, as "3×4=12".
std::vector<std::string> equationsOnBoard();
/// The path of a tile that can be dragged to the gap: the right one, or a wrong one. Empty when none is seen.
std::string tile(bool right);
/// Taps one crossing of sticks after another, until so many are counted.
void countCrossings(Driver& driver, int upTo);
/// Taps one thing after another in the groups that are to be counted, until so many are.
void countThings(Driver& driver, int upTo);
