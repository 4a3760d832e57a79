#include "playareas/garden/drawing/Brush.h"

#include <cmath>

Brush::Brush(int radius) : radius_(radius) {
  /// Of its radius.
  constexpr float firm = .8f;
  const auto full = static_cast<float>(radius);
  for (int y = -radius; y <= radius; ++y) {
    Row row;
    row.y = y;
    for (int x = 0; x <= radius; ++x) {
      const float distance = std::hypot(static_cast<float>(x), static_cast<float>(y));
      if (distance <= firm * full)
        row.firm = x;
      else if (distance <= full)
        row.soft.push_back(1 - (distance - firm * full) / ((1 - firm) * full));
    }
    rows_.push_back(std::move(row));
  }
}
