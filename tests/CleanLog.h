#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <mutex>
#include <string>
#include <vector>

#include "engine/object/Log.h"

/// Stands before the game in tests that play it: whatever is logged as an error fails them, from the first
/// frame to the end of the program.
class CleanLog {
 public:
  CleanLog() {
    engine::log::listen([this](engine::log::Level level, const std::string& text) { hear(level, text); });
  }
  ~CleanLog() { engine::log::listen(nullptr); }

  /// An error that the test provokes, by a part of its text.
  void allow(std::string part) {
    const std::lock_guard lock(mutex_);
    allowed_.push_back(std::move(part));
  }
  /// What has been logged since the last call, at any level.
  std::string taken() {
    const std::lock_guard lock(mutex_);
    return std::exchange(lines_, {});
  }

 private:
  void hear(engine::log::Level level, const std::string& text) {
    const std::lock_guard lock(mutex_);
    lines_ += text + "\n";
    const bool wanted = std::any_of(allowed_.begin(), allowed_.end(), [&](const std::string& part) {
      return text.find(part) != std::string::npos;
    });
    if (level == engine::log::Level::Error && !wanted) ADD_FAILURE() << "logged as an error: " << text;
  }

  std::mutex mutex_;
  std::vector<std::string> allowed_;
  std::string lines_;
};
