#pragma once

#include <functional>
#include <string>
#include <vector>

/// Something that the game may cost, with the measurement that tells what it does. Figures of time are the
/// main thread's own processor time, so that neither a busy machine nor a slow display counts.
struct Budget {
  std::string name;
  double limit;
  std::function<double()> measure;
};

std::vector<Budget> engineBudgets();
std::vector<Budget> profileBudgets();
std::vector<Budget> screenBudgets();
std::vector<Budget> roundBudgets();
std::vector<Budget> languageBudgets();

/// Plays fifty rounds and prints how much memory they took.
void playRounds();
/// What a window with nothing in it takes, drawn the same way.
double emptyWindowMegabytes();

/// Seconds of processor time that the calling thread has used so far.
double threadTime();
/// Allocations by this program so far.
long allocations();
