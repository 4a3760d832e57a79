#pragma once

#include "engine/object/Geometry.h"

/// How somebody hangs from a finger: a weight on a string. He stays behind when the finger sets off, swings
/// on when it stops, and leans back in the wind. Also tells how fast the finger goes.
class Dangling {
 public:
  explicit Dangling(engine::Vec2 finger) : finger_(finger), weight_(finger - engine::Vec2{0, string}) {}

  /// The finger is there now, after so many seconds. `wind`: how fast the garden passes meanwhile.
  void follow(engine::Vec2 finger, float seconds, float wind);
  /// Degrees from hanging straight down, counter-clockwise.
  float angle() const;
  /// Of the last tenth of a second, in units a second.
  engine::Vec2 speed() const { return speed_; }

 private:
  static constexpr float string = 110;

  engine::Vec2 finger_, weight_, way_, speed_;
};
