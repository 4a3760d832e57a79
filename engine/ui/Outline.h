#pragma once

#include "engine/ui/ShapeEffect.h"

namespace engine {

/// A rim around an object's words or picture, as wide as the larger part of its distance.
class Outline : public ShapeEffect {
 public:
  float width() const;
  void draw(Mesh& mesh, float pixelsPerUnit) override;
};

}  // namespace engine
