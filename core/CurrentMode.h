#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/Modes.h"

enum class MultiplicationChart { Chart_5x5, Chart_10x10, Chart_12x12 };

/// The mode that is being played, and what was chosen for it.
///
///   if (CurrentMode::Instance()->mode().staysInPlace()) …
class CurrentMode {
 public:
  static Ref<CurrentMode> Instance();

  std::string gameModeName;
  int gameMode = 1;
  /// What is known of it.
  const Mode& mode() const { return modeNamed(gameModeName); }
  /// The largest number that it can ask to be spoken.
  int largestNumber = 50;
  int displayAnswerInMode = 4;
  /// Seconds until a hand shows what to do.
  float delayForStartHelpHint = 10, delayForStartHelpHint_15Sec = 15;

  // Chosen before it began
  int SetCurrentLearnTimesTable = 0, firstTableNumber = 0, CurrentTimeTableNumber = 0;
  std::vector<int> lstCurrentTimesTables;
  MultiplicationChart selectedMultiplicationChart = MultiplicationChart::Chart_5x5;

  /// The book closes over the screen that led to it.
  void setGameModeAndName(const std::string& modeName);
  /// Also sets the largest number that the mode speaks. Unknown names are mode 1 and leave that number.
  int getModeIdFromName(std::string_view modeName);
  static inline Event<> onModeChosen;
};
