#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

/// Says that nothing shines through its rectangle: what stands on it and above covers all of that together,
/// though no picture does alone. It is seen by nobody, but what lies wholly behind it costs nothing: a screen
/// that has one on its content spares the menu below it.
class Opaque : public Graphic {
 public:
  void draw(Mesh& mesh, float) override { mesh.setSolid(placement().rect()); }
  bool covers(Vec2) const override { return false; }
};

}  // namespace engine
