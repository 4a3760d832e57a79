#pragma once

#include "engine/ui/ShapeEffect.h"

namespace engine {

/// The shape of an object's words or picture, outline included, a little way off behind them.
class Shadow : public ShapeEffect {
 public:
  void draw(Mesh& mesh, float pixelsPerUnit) override;
};

}  // namespace engine
