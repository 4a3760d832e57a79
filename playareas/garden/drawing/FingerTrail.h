#pragma once

#include "engine/platform/Input.h"
#include "engine/ui/Canvases.h"

/// Where a finger has been since the last frame, in layout units. A quick one reports several places in a
/// frame, and a line through all of them is as round as it was meant.
inline std::vector<engine::Vec2> trailOf(int finger) {
  using What = engine::Input::PointerChange::What;
  std::vector<engine::Vec2> trail;
  for (const engine::Input::PointerChange& change : engine::input().pointerChanges()) {
    if (change.id != finger) continue;
    if (change.what == What::Down) trail.clear();
    if (change.what == What::Move || change.what == What::Up)
      trail.push_back(engine::canvases().toUnits(change.position));
  }
  return trail;
}
