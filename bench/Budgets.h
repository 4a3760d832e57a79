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
std::vector<Budget> tourBudgets();
std::vector<Budget> puzzleBudgets();
std::vector<Budget> gardenBudgets();
std::vector<Budget> pictureBudgets();

/// Plays fifty rounds and prints how much memory they took.
void playRounds();
/// Looks into every mode, and prints what that left in memory and how much was drawn.
void makeTour();
/// Goes through the whole garden, and prints what its frames and its memory cost.
void walkThroughGarden();
/// The figures that a process prints after "# …: " which does nothing but what this option says, and so has a
/// memory of its own.
std::vector<double> measuredApart(const std::string& option);
/// What this process takes.
double megabytes();
/// What a window with nothing in it takes, drawn the same way.
double emptyWindowMegabytes();

/// Seconds of processor time that the calling thread has used so far.
double threadTime();
/// Allocations by this program so far.
long allocations();
