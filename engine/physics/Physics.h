#pragma once

#include <vector>

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine {

// What components are told when colliders meet, one interface a notification. Both objects hear of it, each
// with the other's collider. At least one of the two must have a body, on its object or above it.

/// Two colliders begin to overlap, of which one at least is a sensor.
struct OverlapBeginHandler {
  virtual void onOverlapBegin(Collider& other) = 0;
};
/// In every later step in which they still do, also at rest.
struct OverlapStayHandler {
  virtual void onOverlapStay(Collider& other) = 0;
};
/// They have moved apart. A collider that was switched off says nothing.
struct OverlapEndHandler {
  virtual void onOverlapEnd(Collider& other) = 0;
};
/// Two solid colliders begin to touch, or one becomes solid while they do.
struct ContactHandler {
  virtual void onContact(Collider& other) = 0;
};

/// Moves the bodies and notices who touches whom, some 60 steps a second. It is small on purpose: bodies
/// never turn, are stopped by what is solid and has no body itself, and never push each other. Overlaps are
/// asked for anew in each step, and so are certain between sensors and at rest as well.
class Physics {
 public:
  /// Goes on by the length of a frame, in seconds.
  void frame(double length);

  // Points are in world units; sensors count.
  Ref<Collider> at(Vec2 point);
  /// The first collider straight below a point, or around it, that isn't on the asking object.
  Ref<Collider> below(Vec2 point, const Object& asking);

 private:
  struct Entry {
    Ref<Collider> collider;
    Ref<Body> body;
    Collider::Outline outline;
    Rect bounds;
  };
  struct Pair {
    Ref<Collider> a, b;
    bool solid = false;
    bool live() const { return a && b && a->active() && b->active(); }
    friend bool operator==(const Pair& x, const Pair& y) {
      return x.solid == y.solid && ((x.a == y.a && x.b == y.b) || (x.a == y.b && x.b == y.a));
    }
  };

  void step(float length);
  void findColliders();
  void findPairs();
  void tellPairs();
  void move(Body& body, float length);
  struct Hit firstHit(const Body& body, Vec2 moved, Vec2 way) const;

  std::vector<Entry> colliders_;
  std::vector<Ref<Body>> bodies_;
  std::vector<Pair> pairs_, now_;
  std::uint32_t structure_ = 0;
};

Physics& physics();

}  // namespace engine
