#pragma once

#include <functional>
#include <string>
#include <vector>

/// What the game may cost, each with the measurement that tells. Figures of time are the main thread's own processor
/// time, so that a busy machine doesn't spoil them.
struct Budget {
  std::string name;
  double limit;
  std::function<double()> measure;
};

/// Seconds of processor time that the calling thread has used so far.
double threadTime();
/// Allocations by this program so far.
long allocations();

std::vector<Budget> engineBudgets();
