#pragma once

#include <array>

#include "engine/animation/Curve.h"
#include "engine/object/Geometry.h"
#include "tools/builder/XmlFile.h"

namespace builder {

/// How something in a scene moves: from `at`, evenly on `to`, or by its keys, each value on its own.
class Movement {
 public:
  struct Place {
    float x = 0, y = 0, size = 1, width = 1, height = 1, turn = 0, opacity = 1;
    /// Where a thing stands.
    engine::Affine ofThing() const;
    /// How a layer is seen whose point x, y lies in the middle of the picture.
    engine::Affine ofCamera(engine::Vec2 middle) const;
  };

  /// `length` is that of the scene.
  Movement(const XmlFile& file, pugi::xml_node element, double length);
  Place at(double time) const;

 private:
  std::array<engine::Curve, 7> values_;  // in the order of a place
  double loop_, phase_;
};

}  // namespace builder
