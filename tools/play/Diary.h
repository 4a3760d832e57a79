#pragma once

#include <functional>
#include <string>

#include "engine/animation/Skeleton.h"
#include "engine/audio/Listener.h"

/// Writes down what a child sees and hears, a line each: the screen in front, the input gate, what the
/// characters do, music, voices and other sounds. Two diaries of the same visit show what an earlier one has
/// left behind.
class Diary {
 public:
  /// Is given the seconds since the diary was begun, and what happened: "screen GamePlay", "voice 12".
  using Writes = std::function<void(double time, const std::string& line)>;
  explicit Diary(Writes writes);
  ~Diary();
  Diary(const Diary&) = delete;

  /// Seconds since it was begun.
  double time() const;
  /// A line of it, as tools print it.
  static std::string written(double time, const std::string& line);

 private:
  class Eye;
  void write(const std::string& line) const;

  Writes writes_;
  double begun_;
  engine::Ref<Eye> eye_;
  engine::Listener ear_;
};
