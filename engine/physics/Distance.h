#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// How far two outlines are apart, and the way from the first to the second; no way when they overlap.
struct Gap {
  float distance = 0;
  Vec2 normal;
  bool overlapping() const { return distance <= 0; }
};
Gap distance(const Collider::Outline& from, const Collider::Outline& to);

/// How much of `way` (0 to 1) an outline can go before it touches `other`, and the side on which it does.
struct Hit {
  float part = 1;
  Vec2 normal;
};
Hit moveTowards(const Collider::Outline& other, Collider::Outline moved, Vec2 way);

}  // namespace engine
