#pragma once

#include <algorithm>

#include "engine/object/Object.h"
#include "engine/ui/Canvas.h"

/// For pages that are drawn for a screen of the usual shape: a narrow one shows all of it smaller, and more
/// of what is long.
inline void fitToScreen(engine::Object& content, engine::Vec2 screen) {
  const engine::Vec2 usual = engine::CanvasScaler::usualReference;
  const float zoom = std::min(1.f, screen.x / usual.x);
  content.placement().setScale(zoom);
  content.placement().setSize({usual.x, screen.y / zoom});
}
