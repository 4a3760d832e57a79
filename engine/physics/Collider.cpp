/*
 * Works out collider outlines in world units: box gives the rectangle in layout units, and each
 * shape carries it through toScreen and divides by unitsPerWorld.
 */
#include "engine/physics/Collider.h"

#include <algorithm>

#include "engine/object/Object.h"
#include "engine/physics/Distance.h"

namespace engine {

Rect Collider::box() const {
  const Rect whole = placement().rect();
  // Only 0 by 0 falls back to the whole rectangle. A size of 20 by 10 at offset (10, 0) from the
  // centre (50, 20) gives the low corner (50, 15).
  const Vec2 size = size_ == Vec2{} ? whole.size() : size_;
  const Vec2 low = whole.center() + offset_ - size * .5f;
  return {low.x, low.y, size.x, size.y};
}

bool Collider::contains(Vec2 point) const {
  return active() && distance(outline(), {{point}, 1, 0}).overlapping();
}

Rect Collider::Outline::bounds() const {
  Vec2 low = corners[0], high = corners[0];
  for (int i = 1; i < count; ++i) {
    const Vec2 corner = corners[static_cast<std::size_t>(i)];
    low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
    high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
  }
  return {low.x - radius, low.y - radius, high.x - low.x + 2 * radius, high.y - low.y + 2 * radius};
}

Collider::Outline BoxCollider::outline() const {
  const Rect b = box();
  const auto corner = [this](float x, float y) {
    return placement().toScreen().apply({x, y}) * (1 / Placement::unitsPerWorld);
  };
  return {{corner(b.x, b.y), corner(b.right(), b.y), corner(b.right(), b.top()), corner(b.x, b.top())}, 4, 0};
}

Collider::Outline CapsuleCollider::outline() const {
  const Rect b = box();
  const float radius = std::min(b.width, b.height) / 2;
  // The ends lie along the longer side: 6 by 2 gives radius 1 and ends 4 apart. In a square both
  // ends coincide, which makes a circle.
  const Vec2 half{b.width / 2 - radius, b.height / 2 - radius};
  const Affine& place = placement().toScreen();
  // A radius can't stretch by axis, so it takes the mean scale: 2 by 8 has determinant 16 and
  // gives 4.
  const float scale = std::sqrt(std::abs(place.determinant())) / Placement::unitsPerWorld;
  const auto end = [&](Vec2 at) { return place.apply(at) * (1 / Placement::unitsPerWorld); };
  return {{end(b.center() - half), end(b.center() + half)}, 2, radius * scale};
}

}  // namespace engine
