#pragma once

#include <cstdint>
#include <string>
#include <vector>

/// A question that took a child more than one try.
struct EquationEntry {
  /// Text id of the mode that asked it; empty when that isn't known.
  std::string ModeName;
  int FirstNumber = 0, SecondNumber = 0, Ans = 0;
  int RetryCount = 0, AnswerStatus = -1, GivenAnswer = 0;
  int LevelCount = 0;
  /// Like "Chart_5x5".
  std::string selectedChart;
  /// Seconds since 1970.
  std::int64_t CompletedTimeStamp = 0;
  /// Like "3*4=12".
  std::string Equation;
  /// On the board that it comes from.
  int TotalQuestion = 0;
};

/// What is hard for one child, in the order in which it was noticed. Each child has a file of it.
struct DifficultiesData {
  std::vector<EquationEntry> lstEquationEntry;

  /// Without a file nothing is hard yet. One that can't be read is set aside.
  static DifficultiesData load(const std::string& file);
  /// False when it can't be written now; it waits for room on the disk then.
  [[nodiscard]] bool save(const std::string& file) const;
};
