#pragma once

#include <array>
#include <set>
#include <vector>

/// A question of the form a × b = c × d in which one of the four numbers is missing.
struct BalancedEquation_Details {
  int Left1 = 0, Left2 = 0, Right1 = 0, Right2 = 0;
  /// The missing number, and which one that is: 0 to 3 in the order above.
  int CorrectAnswer = 0, BlankPosition = 0;
  int WrongAnswerCount = 0;
};

/// Draws balanced equations with numbers from 2 to 20. There are 188 such questions; one that it has given
/// comes again only when a long search finds no other.
class BalancedEquations {
 public:
  /// For a board, on which no equation shows what another one asks for.
  std::vector<BalancedEquation_Details> draw(int count);

 private:
  /// The numbers in order of size within each side, the sides in order too, and what is missing.
  using Key = std::array<int, 5>;
  static Key keyOf(const BalancedEquation_Details& question);

  std::set<Key> usedQuestionCombinations;
};
