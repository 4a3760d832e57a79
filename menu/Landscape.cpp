#include "menu/Landscape.h"

void Landscape::fit() {
  constexpr float wholeWidth = 1500, usualWidth = 1136, height = 640;
  const Vec2 room = placement().size();
  const float scale = std::max(room.x / wholeWidth, std::pow(room.y / height, growth));
  // As much of each side stays out of sight as on the usual screen.
  const float width = std::min(wholeWidth, room.x / scale + wholeWidth - usualWidth);
  land->placement().setScale(scale);
  land->placement().setSizeDelta({width, room.y / scale});
}
