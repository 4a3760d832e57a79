#pragma once

#include <array>

#include "engine/object/Component.h"
#include "engine/object/Geometry.h"

namespace engine {

class Body;

/// The outline by which an object touches others: it lies on the object's rectangle, in layout units, and
/// follows its placement and scale. A sensor lets everything through and only notices. Either can be changed,
/// and the component switched off, at any time.
class Collider : public Component {
 public:
  bool sensor() const { return sensor_; }
  void setSensor(bool sensor) { sensor_ = sensor; }
  /// 0 by 0 is as large as the object's own rectangle.
  Vec2 size() const { return size_; }
  void setSize(Vec2 size) { size_ = size; }
  /// From the middle of the rectangle.
  Vec2 offset() const { return offset_; }
  void setOffset(Vec2 offset) { offset_ = offset; }

  /// Is this point, in world units, inside?
  bool contains(Vec2 point) const;

  /// The hull of a few corners, grown by a radius, in world units.
  struct Outline {
    std::array<Vec2, 4> corners;
    int count = 0;
    float radius = 0;
    Rect bounds() const;
  };
  virtual Outline outline() const = 0;

 protected:
  /// In the rectangle's own coordinates.
  Rect box() const;

 private:
  Vec2 size_, offset_;
  bool sensor_ = false;
};

class BoxCollider : public Collider {
 public:
  Outline outline() const override;
};

/// Round at the ends of its longer side.
class CapsuleCollider : public Collider {
 public:
  Outline outline() const override;
};

}  // namespace engine
