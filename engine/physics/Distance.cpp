/*
 * Measures the gap between two outlines with Box2D and, by repeating that measurement, finds how
 * far one can move before it meets the other.
 */
#include "engine/physics/Distance.h"

#include <box2d/b2_distance.h>

namespace engine {

Gap distance(const Collider::Outline& from, const Collider::Outline& to) {
  // The proxies keep only pointers to these corners, so the arrays must live until b2Distance has
  // run.
  b2Vec2 corners[2][4];
  const auto proxy = [&](const Collider::Outline& outline, b2Vec2* list) {
    for (int i = 0; i < outline.count; ++i) {
      const Vec2 corner = outline.corners[static_cast<std::size_t>(i)];
      list[i].Set(corner.x, corner.y);
    }
    b2DistanceProxy made;
    made.Set(list, outline.count, outline.radius);
    return made;
  };
  b2DistanceInput input;
  input.proxyA = proxy(from, corners[0]);
  input.proxyB = proxy(to, corners[1]);
  input.transformA.SetIdentity();
  input.transformB.SetIdentity();
  input.useRadii = true;
  b2SimplexCache cache;
  cache.count = 0;
  b2DistanceOutput output;
  b2Distance(&output, &cache, &input);
  b2Vec2 way = output.pointB - output.pointA;
  if (output.distance <= 0 || way.Normalize() == 0) return {};
  return {output.distance, {way.x, way.y}};
}

Hit moveTowards(const Collider::Outline& other, Collider::Outline moved, Vec2 way) {
  // Where a body comes to rest, so that it stays apart from what carries it.
  constexpr float rest = 0.005f;
  const Collider::Outline start = moved;
  float part = 0;
  for (int round = 0; round < 20; ++round) {
    const Gap gap = distance(other, moved);
    const float closing = -(way.x * gap.normal.x + way.y * gap.normal.y);
    // Moving apart, or already inside: nothing holds it.
    if (gap.overlapping() || closing <= 0) return {};
    // Goes as far as the present gap allows, then measures again: a gap of 1.005 and a way of 4
    // straight at it make left 1 and part 0.25, where the next round stops.
    const float left = gap.distance - rest;
    if (left < 1e-4f) return {part, gap.normal};
    part += left / closing;
    if (part >= 1) return {};
    for (std::size_t i = 0; i < 4; ++i) moved.corners[i] = start.corners[i] + way * part;
  }
  // Not settled after 20 rounds: the part reached so far, with no side.
  return {part, {}};
}

}  // namespace engine
