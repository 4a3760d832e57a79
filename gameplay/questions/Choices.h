#pragma once

#include <utility>
#include <vector>

/// So many different answers to choose from: the right one first, then wrong ones between the two ends.
std::vector<int> answersBetween(int lowest, int highest, int right, int count);
/// The factors of so many multiplications, no two with the same product. They have one digit each; where it
/// may be harder, half of them begin with a number of two.
std::vector<std::pair<int, int>> factorsOfDifferentProducts(int count, bool mayBeHard);
