#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "engine/Runtime.h"
#include "engine/object/Log.h"
#include "engine/object/Template.h"
#include "engine/object/Types.h"
#include "engine/object/World.h"
#include "tools/play/TemporaryFolder.h"

/// An asset as a test writes it down: a template, a record, the sheet of styles, a text.
struct TestAsset {
  std::string kind, name, text;
};
inline void writeAssets(const std::string& folder, const std::vector<TestAsset>& assets) {
  std::filesystem::create_directories(folder);
  std::ofstream index(folder + "/index.tsv");
  for (std::size_t i = 0; i < assets.size(); ++i) {
    const std::string file = std::to_string(i) + ".txt";
    std::ofstream(folder + "/" + file) << assets[i].text;
    index << assets[i].kind << '\t' << assets[i].name << '\t' << file << '\n';
  }
}

/// A running engine without window, with no resources but those that the test writes, and what it logged as
/// failures.
class EngineTest : public testing::Test {
 protected:
  explicit EngineTest(engine::Setup setup = {}, const std::vector<TestAsset>& assets = {})
      : runtime(headless(std::move(setup), folder.path, assets)) {
    engine::log::listen([this](engine::log::Level level, const std::string& text) {
      if (level == engine::log::Level::Error) errors.push_back(text);
    });
  }
  ~EngineTest() override { engine::log::listen(nullptr); }

  static engine::Setup headless(engine::Setup setup, const std::string& data,
                                const std::vector<TestAsset>& assets) {
    setup.headless = true;
    if (setup.data.empty()) setup.data = data;
    if (setup.assets.empty()) {
      setup.assets = data + "/resources";
      writeAssets(setup.assets, assets);
    }
    return setup;
  }
  /// Reads the text of a template and makes what it says; its faults stand among the errors.
  engine::Ref<engine::Object> make(const std::string& xml, engine::Object* parent = nullptr) {
    const std::string place = folder.path + "/made" + std::to_string(made_++);
    writeAssets(place, {{"template", "made", xml}});
    const engine::Bundle bundle("made", place);
    return engine::readTemplate(bundle, *bundle.entry("template", "made"), engine::logFault)->make(parent);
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

 private:
  int made_ = 0;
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
