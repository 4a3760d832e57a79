#pragma once

#include "engine/object/Component.h"
#include "engine/object/Geometry.h"

namespace engine {

/// Makes an object move by itself: characters that are thrown in the garden, and all whose overlaps are to be
/// noticed. Speeds are in world units a second. It never turns, and what is solid stops it.
///
/// Code may place the object at any time; the body goes on from there. Without gravity and speed it stays
/// exactly where it is.
class Body : public Component {
 public:
  static constexpr float gravity = 9.81f;

  /// Frozen, it is moved by code only, and serves to notice overlaps.
  bool frozen() const { return frozen_; }
  void setFrozen(bool frozen) { frozen_ = frozen; }
  float gravityScale() const { return gravityScale_; }
  void setGravityScale(float scale) { gravityScale_ = scale; }
  Vec2 velocity() const { return velocity_; }
  void setVelocity(Vec2 velocity) { velocity_ = velocity; }

  bool moves() const { return !frozen_ && (gravityScale_ != 0 || velocity_ != Vec2{}); }

 private:
  bool frozen_ = false;
  float gravityScale_ = 0;
  Vec2 velocity_;
};

}  // namespace engine
