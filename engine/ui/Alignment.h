#pragma once

#include "engine/object/Geometry.h"

namespace engine {

/// Where something lies in a larger rectangle.
enum class Alignment {
  UpperLeft,
  UpperCentre,
  UpperRight,
  MiddleLeft,
  MiddleCentre,
  MiddleRight,
  LowerLeft,
  LowerCentre,
  LowerRight
};

/// How much of the spare room lies to the left of it and below it.
constexpr Vec2 partsOf(Alignment alignment) {
  const int place = static_cast<int>(alignment);
  return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

}  // namespace engine
