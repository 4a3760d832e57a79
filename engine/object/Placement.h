#pragma once

#include <array>

#include "engine/object/Geometry.h"

namespace engine {

class Object;

/// Where an object's rectangle lies in its parent's. Anchors are fractions of the parent's rectangle; the
/// anchored position is the way from the anchors' pivot point to the rectangle's pivot, the size delta what
/// the rectangle is larger than its anchors' span. Local position is the pivot's place seen from the parent's
/// pivot. All of them are views of the same values and may be mixed. y points up; turns are
/// counter-clockwise, in degrees.
///
/// World positions are in world units of 64 layout units, measured from the middle of the screen.
class Placement {
 public:
  static constexpr float unitsPerWorld = 64;

  explicit Placement(Object& object) : object_(object) {}
  Placement(const Placement&) = delete;
  /// Takes over all values of another placement.
  void copyFrom(const Placement& other);

  Vec2 anchorMin() const { return anchorMin_; }
  Vec2 anchorMax() const { return anchorMax_; }
  Vec2 pivot() const { return pivot_; }
  Vec2 anchoredPosition() const { return anchored_; }
  Vec2 sizeDelta() const { return sizeDelta_; }
  /// Kept and converted, but order decides drawing.
  float depth() const { return depth_; }
  Vec3 rotation() const { return rotation_; }
  Vec3 scale() const { return scale_; }
  void setAnchors(Vec2 min, Vec2 max);
  /// The anchored position stays, so the picture shifts.
  void setPivot(Vec2 pivot);
  void setAnchoredPosition(Vec2 position);
  void setSizeDelta(Vec2 delta);
  void setDepth(float depth);
  void setRotation(Vec3 degrees);
  void setRotation(float degrees) { setRotation({0, 0, degrees}); }
  void setScale(Vec3 scale);
  void setScale(float scale) { setScale({scale, scale, scale}); }

  /// The rectangle's edges, measured inwards or outwards from the anchors: left and bottom, right and top.
  Vec2 offsetMin() const;
  Vec2 offsetMax() const;
  void setOffsets(Vec2 min, Vec2 max);
  Vec3 localPosition() const;
  void setLocalPosition(Vec3 position);
  /// The rectangle's real size, and a way to get it whatever the anchors are.
  Vec2 size() const;
  void setSize(Vec2 size);
  /// The rectangle seen from its own pivot.
  Rect rect() const;
  /// Local position 0, scale 1, size delta 0.
  void reset();

  /// From this rectangle's own coordinates (pivot at 0) to layout units on the screen, middle at 0; and back.
  const Affine& toScreen() const;
  Vec2 fromScreen(Vec2 point) const;
  Vec3 worldPosition() const;
  void setWorldPosition(Vec3 position);
  void setWorld(Vec3 position, float rotation, Vec2 scale);
  float worldRotation() const;
  Vec2 worldScale() const;
  /// Lower left, upper left, upper right, lower right.
  std::array<Vec3, 4> worldCorners() const;
  /// This rectangle's bounding box in the coordinates of another.
  Rect boundsIn(const Placement& other) const;

  /// Grows with every change of the place on screen; who keeps something that depends on it compares the
  /// number.
  std::uint32_t version() const;

  /// The rectangle of an active canvas. With no canvas above it, it fills the screen, whatever its own values
  /// say: `size` in its own units, each `unit` of the screen's large.
  void setCanvas(Vec2 size, float unit);
  void setNoCanvas();
  bool fillsScreen() const;

 private:
  friend class World;

  /// Marks what depends on the change below this object as well.
  void changed(bool size);
  bool takeSizeChange();
  Vec2 parentSize() const;
  /// From the parent's pivot to the point that the anchored position starts from.
  Vec2 anchorPoint() const;

  Object& object_;
  Vec2 anchorMin_{.5f, .5f}, anchorMax_{.5f, .5f}, pivot_{.5f, .5f};
  Vec2 anchored_, sizeDelta_{100, 100};
  float depth_ = 0;
  Vec3 rotation_, scale_{1, 1, 1};
  mutable Affine toScreen_;
  mutable std::uint32_t version_ = 0;
  mutable bool screenStale_ = true, sizeStale_ = true;
  mutable Vec2 size_;
  Rect told_{0, 0, -1, -1};
  bool isCanvas_ = false;
  Vec2 canvasSize_;
  float canvasUnit_ = 1;
};

}  // namespace engine
