#pragma once

#include <vector>

/// So many different answers to choose from: the right one first, then wrong ones between the two ends.
std::vector<int> answersBetween(int lowest, int highest, int right, int count);
