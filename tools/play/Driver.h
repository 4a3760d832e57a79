#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

#include "engine/Runtime.h"
#include "engine/object/Object.h"
#include "tools/play/Finger.h"
#include "tools/play/TemporaryFolder.h"

/// Plays the game like a child, without a window: taps, drags and types, and waits in game time, which it
/// turns by itself. The private data folder is a fresh one, or `data` for a start after others. The pages for
/// a new family come only to those who say that they are one.
///
/// Objects go by the end of their path ("Board/Tile3", or just "Tile3"): the first active one that fits. One
/// that isn't there throws.
class Driver {
 public:
  enum class Draws { WhenAsked, EveryFrame };
  explicit Driver(engine::Setup setup, double frame = 1 / 60.0, Draws draws = Draws::WhenAsked,
                  const std::string& data = {});

  /// Right after the start: these have never seen the game.
  void beNewFamily() const;

  void wait(double seconds);
  /// Waits until the condition holds; false when it still doesn't after `atMost` seconds.
  bool waitUntil(const std::function<bool()>& condition, double atMost = 10);
  /// The same for what comes from beside the game, in real time, however fast the driver plays: files that a
  /// worker reads, packs that are fetched.
  bool waitForArrival(const std::function<bool()>& hasArrived);

  engine::Ref<engine::Object> find(std::string_view path) const;
  engine::Object& get(std::string_view path) const;
  /// Where to touch an object: the middle of its rectangle, in pixels.
  engine::Vec2 middle(std::string_view path) const;

  // One finger
  void press(engine::Vec2 pixels) { finger_.press(pixels); }
  void moveTo(engine::Vec2 pixels, double seconds = 0.3) { finger_.moveTo(pixels, seconds); }
  void release() { finger_.release(); }
  void tap(std::string_view path);
  void drag(std::string_view from, std::string_view to, double seconds = 0.5);

  void key(engine::Key key);
  void type(const std::string& text);
  void resize(int width, int height);
  void savePicture(const std::filesystem::path& file);
  /// The objects below a path, or all of them, one a line with their components.
  std::string tree(std::string_view path = {}) const;

 private:
  TemporaryFolder data_;
  double frame_;
  engine::Runtime runtime_;
  Finger finger_;
};
