#pragma once

#include <optional>
#include <string>
#include <vector>

#include "tools/play/Diary.h"

/// What a child sees and hears from the moment on at which the next round opens. Chance deals the same cards
/// in each visit, so that two of them differ only by what others have left behind who played before.
class Visit {
 public:
  /// Frames of this length add up without rounding: it doesn't matter how many there were before.
  static constexpr double frame = 1 / 64.0;

  struct Note {
    double time;
    std::string line;
  };
  using Notes = std::vector<Note>;

  /// Notes all that is on the screen now, and the music behind it.
  void look();
  const Notes& notes() const { return notes_; }

  /// A line for each note that stands in only one of two visits, in the order of both: "-" stands before what
  /// the second one lacks, "+" before what comes in its place.
  static std::string differences(const Notes& one, const Notes& other);

 private:
  void write(double time, const std::string& line);

  Notes notes_;
  std::optional<double> opened_;
  Diary diary_{[this](double time, const std::string& line) { write(time, line); }};
};
