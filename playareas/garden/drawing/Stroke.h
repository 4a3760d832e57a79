#pragma once

#include <vector>

#include "engine/object/Geometry.h"

/// The way of a pencil through the places that a finger reports. A quick one reports few: what it drew round
/// stays round, and its corners stay corners.
class Stroke {
 public:
  Stroke() = default;
  explicit Stroke(engine::Vec2 start) : last_(start) {}

  engine::Vec2 last() const { return last_; }
  /// On to the next place: where the pencil comes by, that place included.
  std::vector<engine::Vec2> goOn(engine::Vec2 next);

 private:
  engine::Vec2 last_;
  /// From the place before; 0 at its start.
  engine::Vec2 way_;
};
