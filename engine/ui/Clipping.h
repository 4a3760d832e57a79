#pragma once

#include <span>

#include "engine/render/Mesh.h"

namespace engine {

/// One side of a line: the points for which x·p.x + y·p.y + c isn't negative.
struct HalfPlane {
  float x = 0, y = 0, c = 0;

  float distance(Vec2 p) const { return x * p.x + y * p.y + c; }
  /// The side of the line from `a` to `b` on which `inner` lies.
  static HalfPlane through(Vec2 a, Vec2 b, Vec2 inner);
};

/// Adds to `into` what of the triangles lies on the inner side of all lines.
void addClipped(const Mesh& triangles, std::span<const HalfPlane> lines, Mesh& into);

}  // namespace engine
