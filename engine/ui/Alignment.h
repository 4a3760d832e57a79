#pragma once

#include "engine/object/Geometry.h"

namespace engine {

/// Where content that is smaller than its rectangle lies in it: texts in their box, children in a layout
/// group.
enum class Alignment {
  UpperLeft,
  UpperCenter,
  UpperRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  LowerLeft,
  LowerCenter,
  LowerRight
};

/// The share of the free room that lies left of the content, and below it.
inline Vec2 freeRoomBefore(Alignment alignment) {
  const int place = static_cast<int>(alignment);
  return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

}  // namespace engine
