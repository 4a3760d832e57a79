#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

/// Below its object, pictures take touches only where there is something to see: a finger on who stands
/// behind the empty corner of a tree gets him, not the tree.
class TouchedAsDrawn : public Component {
 public:
  /// Is this picture below such a component, and empty at a point of its own coordinates?
  static bool letsThrough(Graphic& graphic, Vec2 point);
};

}  // namespace engine
