/*
 * Moves bodies and tells components what their colliders touch. Each step refreshes the outlines,
 * finds the pairs that touch, tells handlers how these differ from the pairs of the step before,
 * and then moves the bodies. Handlers run before the moving and may destroy things, so the moving
 * code checks its Refs again. The queries at and below refresh the outlines themselves.
 */
#include "engine/physics/Physics.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Log.h"
#include "engine/object/World.h"
#include "engine/physics/Distance.h"

namespace engine {

namespace {

/// Tells all components of the collider's object that handle it.
template <class Handler>
void tell(Collider& receiver, void (Handler::*call)(Collider&), Collider& other) {
  const Ref<Object> object = receiver.object();
  // A handler may destroy the object or change its list, so both are asked again for each
  // component.
  for (std::size_t i = 0; object && i < object->componentList().size(); ++i) {
    Component* const component = object->componentList()[i].get();
    if (auto* handler = dynamic_cast<Handler*>(component))
      log::guarded("physics notification", component, [&] { (handler->*call)(other); });
  }
}

bool meet(Rect a, Rect b) { return a.x <= b.right() && b.x <= a.right() && a.y <= b.top() && b.y <= a.top(); }

/// What is left of a movement along a surface; a crumb is nothing, so that what rests lies still.
Vec2 along(Vec2 way, Vec2 normal) {
  // Takes away the part along the normal: (3, -4) on a floor with normal (0, 1) leaves (3, 0).
  const Vec2 left = way - normal * (way.x * normal.x + way.y * normal.y);
  return left.length() < 1e-3f * way.length() ? Vec2{} : left;
}

}  // namespace

// A frame of 1/30 s makes 2 steps of 1/60; one of 1/144 rounds to 0 and is raised to 1.
void Physics::frame(double length) {
  // Steps fit the frame, so that what flies moves as evenly as the picture does.
  const int steps = std::max(1, static_cast<int>(std::lround(length * 60)));
  for (int i = 0; i < steps && length > 0; ++i) step(static_cast<float>(length) / static_cast<float>(steps));
}

void Physics::step(float length) {
  findColliders();
  if (bodies_.empty()) return pairs_.clear();
  findPairs();
  tellPairs();
  for (std::size_t i = 0; i < bodies_.size(); ++i)
    if (Body* body = bodies_[i].get(); body && body->active() && body->moves()) move(*body, length);
}

void Physics::findColliders() {
  if (structure_ != world().structureVersion()) {
    structure_ = world().structureVersion();
    bodies_ = world().all<Body>();
    colliders_.clear();
    for (const Ref<Collider>& collider : world().all<Collider>())
      colliders_.push_back({collider, collider->object().getAbove<Body>(), {}, {}});
  }
  // The lists are rebuilt only for a new structure version, but outlines each time, since size and
  // offset can change without one.
  for (Entry& entry : colliders_) {
    entry.outline = entry.collider->outline();
    entry.bounds = entry.outline.bounds();
  }
}

void Physics::findPairs() {
  // Solid things rest a little apart from each other.
  constexpr float touching = 0.01f;
  now_.clear();
  for (std::size_t i = 0; i < colliders_.size(); ++i)
    for (std::size_t j = i + 1; j < colliders_.size(); ++j) {
      const Entry &a = colliders_[i], &b = colliders_[j];
      if (a.body == b.body) continue;  // one body's, or both without
      const bool solid = !a.collider->sensor() && !b.collider->sensor();
      // Larger than the rest distance of 0.005 in moveTowards, so a body lying on something keeps
      // its pair and onContact isn't repeated each step. Sensors need a true overlap.
      const float reach = solid ? touching : 0;
      const Rect grown{a.bounds.x - reach, a.bounds.y - reach, a.bounds.width + 2 * reach,
                       a.bounds.height + 2 * reach};
      if (meet(grown, b.bounds) && distance(a.outline, b.outline).distance <= reach)
        now_.push_back({a.collider, b.collider, solid});
    }
}

void Physics::tellPairs() {
  const auto among = [](const std::vector<Pair>& list, const Pair& pair) {
    return std::find(list.begin(), list.end(), pair) != list.end();
  };
  const auto tellBoth = [](const Pair& pair, auto call) {
    // Asked before each side, as the first handler may destroy either collider.
    if (pair.live()) tell(*pair.a, call, *pair.b);
    if (pair.live()) tell(*pair.b, call, *pair.a);
  };
  for (const Pair& pair : pairs_)
    if (!pair.solid && !among(now_, pair)) tellBoth(pair, &OverlapEndHandler::onOverlapEnd);
  // Solid pairs are told once, when they form; their end is silent.
  for (const Pair& pair : now_)
    if (pair.solid && !among(pairs_, pair))
      tellBoth(pair, &ContactHandler::onContact);
    else if (!pair.solid && !among(pairs_, pair))
      tellBoth(pair, &OverlapBeginHandler::onOverlapBegin);
    else if (!pair.solid)
      tellBoth(pair, &OverlapStayHandler::onOverlapStay);
  pairs_.swap(now_);
}

void Physics::move(Body& body, float length) {
  Vec2 velocity = body.velocity() - Vec2{0, Body::gravity * body.gravityScale() * length};
  Vec2 left = velocity * length, moved;
  // Each round goes up to the first obstacle and slides on with the rest, so floor and wall can
  // both be met in one step. With left (3, -4) and a floor halfway, moved is (1.5, -2) and (1.5,
  // 0) remains.
  for (int round = 0; round < 3; ++round) {
    const Hit hit = firstHit(body, moved, left);
    moved += left * hit.part;
    if (hit.part >= 1 || left == Vec2{}) break;
    left = along(left * (1 - hit.part), hit.normal);
    velocity = along(velocity, hit.normal);
  }
  body.setVelocity(velocity);
  if (moved != Vec2{}) body.placement().setWorldPosition(body.placement().worldPosition() + moved);
}

Hit Physics::firstHit(const Body& body, Vec2 moved, Vec2 way) const {
  Hit first;
  for (const Entry& own : colliders_) {
    if (own.body != &body || !own.collider || own.collider->sensor()) continue;
    // Made afresh because handlers may have moved the object since findColliders; moved isn't in
    // the placement yet and is added here.
    Collider::Outline outline = own.collider->outline();
    for (Vec2& corner : outline.corners) corner += moved;
    for (const Entry& other : colliders_) {
      // Only solid colliders without a body stop it: bodies pass through one another.
      if (other.body || !other.collider || !other.collider->active() || other.collider->sensor()) continue;
      const Hit hit = moveTowards(other.outline, outline, way);
      if (hit.part < first.part) first = hit;
    }
  }
  return first;
}

Ref<Collider> Physics::at(Vec2 point) {
  findColliders();
  for (const Entry& entry : colliders_)
    if (entry.collider->contains(point)) return entry.collider;
  return nullptr;
}

Ref<Collider> Physics::below(Vec2 point, const Object& asking) {
  constexpr float farDown = 1000;
  findColliders();
  Hit nearest;
  Ref<Collider> found;
  for (const Entry& entry : colliders_) {
    if (&entry.collider->object() == &asking) continue;
    if (entry.collider->contains(point)) return entry.collider;
    // The point falls as an outline of its own: a surface 10 below gives a part of about 0.01, and
    // the smallest part wins. With nothing within 1000 the result is null.
    const Hit hit = moveTowards(entry.outline, {{point}, 1, 0}, {0, -farDown});
    if (hit.part >= nearest.part) continue;
    nearest = hit;
    found = entry.collider;
  }
  return found;
}

}  // namespace engine
