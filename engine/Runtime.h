#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Event.h"

namespace engine {

/// How the program runs: given by `main`, a tool or a test.
struct Setup {
  std::string title = "Zorbi Times";
  int width = 1136, height = 640;
  /// Without a window: a frame is drawn only when a picture is asked for.
  bool headless = false;
  /// The folder of built assets; without one there are no resources.
  std::string assets;
  /// The private data folder; made when missing.
  std::string data;
  /// Templates of the scenes, by number. The first is loaded at once.
  std::vector<std::string> scenes;
  /// Adds the game's own types to the registry.
  std::function<void()> registerTypes;
  /// `run` ends by itself after so many, unless it is 0.
  long frames = 0;
  /// Asked all the time: does somebody look for the window, who can't see it?
  std::function<bool()> isCalled;
};

/// The engine as a whole: it owns every service and runs the frame. There is one at a time; a service is
/// reached through the function beside its class (`clock()`, `world()`, `tweens()` …).
class Runtime {
 public:
  explicit Runtime(Setup setup);
  /// Ends the scene with all its notifications, so that data is saved.
  ~Runtime();

  /// One frame, `elapsed` seconds of real time after the last.
  void frame(double elapsed);
  /// Frames at the display's pace until the app ends itself, its window is closed or it is told to stop.
  void run();
  void quit();
  bool quitting() const { return quit_; }
  /// The app is about to end. Who has something to say first, calls `stay`.
  Event<> onQuit;
  void stay();
  /// The app is hidden or minimised: held pointers are lost, and no frames run until it is seen again.
  void setPaused(bool paused);
  bool paused() const { return paused_; }
  /// Another window has the keys. Held pointers are lost; the game goes on.
  void setFocused(bool focused);
  const Setup& setup() const { return setup_; }

 private:
  friend struct Services;
  void losePointers();

  Setup setup_;
  std::unique_ptr<struct Services> services_;
  bool quit_ = false, paused_ = false;
};

Runtime& runtime();

}  // namespace engine
