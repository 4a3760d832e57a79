/*
 * Draws questions with two equal products and hides one of the four numbers. The left side is
 * drawn freely and otherSide looks for a second pair; draw then rejects what would give away an
 * answer on the board or was used before. The used questions are kept from one call to the next.
 */
#include "gameplay/questions/BalancedEquations.h"

#include <algorithm>
#include <optional>

#include "engine/object/Random.h"

namespace {

constexpr int smallest = 2, largest = 20, longestSearch = 200;
using Side = std::pair<int, int>;

int anyNumber() { return engine::random().whole(smallest, largest + 1); }

/// What else gives the same product: the most uneven pair, or any other when that is the one asked about.
/// None when there is no other.
std::optional<Side> otherSide(const Side& side) {
  // The side's own numbers must lie between smallest and largest; then it is found here itself and
  // the list isn't empty.
  const int product = side.first * side.second;
  std::vector<Side> all;
  for (int factor = smallest; factor <= largest; ++factor)
    if (product % factor == 0 && product / factor >= smallest && product / factor <= largest)
      all.emplace_back(factor, product / factor);
  const auto isSame = [&](const Side& other) {
    return other == side || other == Side(side.second, side.first);
  };
  // Factors were tried upwards, so the first pair has the smallest one: 4 × 6 gets 2 × 12. Asked
  // about 2 × 12, it chooses among 3 × 8, 4 × 6 and their reversals. For 5 × 5 nothing is left.
  if (!isSame(all.front())) return all.front();
  std::erase_if(all, isSame);
  if (all.empty()) return std::nullopt;
  return all[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(all.size())))];
}

BalancedEquation_Details any() {
  Side left;
  std::optional<Side> right;
  while (!right) {
    left = {anyNumber(), anyNumber()};
    right = otherSide(left);
  }
  const int numbers[] = {left.first, left.second, right->first, right->second};
  const int blank = engine::random().whole(0, 4);
  return {left.first, left.second, right->first, right->second, numbers[blank], blank};
}

/// The numbers of each in order of size.
std::array<Side, 2> sidesOf(const BalancedEquation_Details& question) {
  return {std::minmax(question.Left1, question.Left2), std::minmax(question.Right1, question.Right2)};
}

bool shows(const BalancedEquation_Details& question, const Side& side) {
  const auto [left, right] = sidesOf(question);
  return left == side || right == side;
}

}  // namespace

std::vector<BalancedEquation_Details> BalancedEquations::draw(int count) {
  std::vector<BalancedEquation_Details> board;
  // Checked both ways, since the new question may show the pair that an older one asks for, or the
  // reverse. BlankPosition / 2 gives the side with the gap: 0 and 1 are left, 2 and 3 right.
  const auto isTold = [&board](const BalancedEquation_Details& question) {
    return std::ranges::any_of(board, [&](const BalancedEquation_Details& other) {
      return shows(other, sidesOf(question)[question.BlankPosition / 2]) ||
             shows(question, sidesOf(other)[other.BlankPosition / 2]);
    });
  };
  while (std::ssize(board) < count) {
    BalancedEquation_Details question = any();
    // After 200 draws a used question is accepted, but one that tells an answer never is.
    for (int tries = 1;
         isTold(question) || (tries < longestSearch && usedQuestionCombinations.contains(keyOf(question)));
         ++tries)
      question = any();
    usedQuestionCombinations.insert(keyOf(question));
    board.push_back(question);
  }
  return board;
}

BalancedEquations::Key BalancedEquations::keyOf(const BalancedEquation_Details& question) {
  const auto [left, right] = sidesOf(question);
  // Pairs compare by their first numbers, so 3 × 8 = 2 × 12 and 12 × 2 = 8 × 3 both give 2, 12, 3,
  // 8.
  const auto& [first, second] = std::minmax(left, right);
  return {first.first, first.second, second.first, second.second, question.BlankPosition};
}
