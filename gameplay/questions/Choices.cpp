/*
 * Draws at random until enough different values are found, so the ranges must hold as many as are
 * asked for.
 */
#include "gameplay/questions/Choices.h"

#include <algorithm>
#include <set>

#include "engine/object/Random.h"

std::vector<int> answersBetween(int lowest, int highest, int right, int count) {
  std::vector<int> answers{right};
  while (std::ssize(answers) < count) {
    // The upper end is left out by whole, hence the + 1.
    const int other = engine::random().whole(lowest, highest + 1);
    if (std::find(answers.begin(), answers.end(), other) == answers.end()) answers.push_back(other);
  }
  return answers;
}

std::vector<std::pair<int, int>> factorsOfDifferentProducts(int count, bool mayBeHard) {
  std::vector<std::pair<int, int>> pairs;
  std::set<int> products;
  while (std::ssize(pairs) < count) {
    const bool isHard = mayBeHard && engine::random().coin();
    const int first = isHard ? engine::random().whole(10, 100) : engine::random().whole(2, 10);
    const int second = engine::random().whole(2, 10);
    // The insertion fails for a known product: after 3 × 8 neither 8 × 3 nor 4 × 6 is taken.
    if (products.insert(first * second).second) pairs.emplace_back(first, second);
  }
  return pairs;
}
