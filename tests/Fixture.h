#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <string>
#include <vector>

#include "engine/Runtime.h"
#include "engine/object/Log.h"
#include "engine/object/World.h"

/// A folder of its own for each test, gone with it.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    std::string pattern = (std::filesystem::temp_directory_path() / "zorbi-XXXXXX").string();
    path = mkdtemp(pattern.data());
  }
  ~TemporaryFolder() {
    std::error_code failure;
    std::filesystem::remove_all(path, failure);
  }
  std::string path;
};

/// A running engine without window or resources, and what it logged as failures.
class EngineTest : public testing::Test {
 protected:
  explicit EngineTest(engine::Setup setup = {}) : runtime(headless(std::move(setup), folder.path)) {
    engine::log::listen([this](engine::log::Level level, const std::string& text) {
      if (level == engine::log::Level::Error) errors.push_back(text);
    });
  }
  ~EngineTest() override { engine::log::listen(nullptr); }

  static engine::Setup headless(engine::Setup setup, const std::string& data) {
    setup.headless = true;
    if (setup.data.empty()) setup.data = data;
    return setup;
  }
  void frames(int count, double length = 1 / 60.0) {
    while (count-- > 0) runtime.frame(length);
  }
  /// Frames until that much game time has passed.
  void play(double seconds, double length = 1 / 60.0) {
    frames(static_cast<int>(seconds / length + .5), length);
  }

  TemporaryFolder folder;
  engine::Runtime runtime;
  std::vector<std::string> errors;
};

/// Writes down every notification it gets, as "name:step".
class Recorder : public engine::Component {
 public:
  static inline std::vector<std::string> lines;
  static std::vector<std::string> taken() { return std::exchange(lines, {}); }

  /// What to do in a step, by its name.
  std::map<std::string, std::function<void()>> reactions;
  void write(const std::string& step) {
    lines.push_back(object().name() + ":" + step);
    if (const auto reaction = reactions.find(step); reaction != reactions.end()) {
      const auto run = reaction->second;
      run();
    }
  }

 protected:
  void onCreate() override { write("create"); }
  void onActive() override { write("active"); }
  void onFirstFrame() override { write("first"); }
  void onFrame() override { write("frame"); }
  void onInactive() override { write("inactive"); }
  void onDestroy() override { write("destroy"); }
};
