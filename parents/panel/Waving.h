#pragma once

#include "engine/animation/Skeleton.h"

/// For the parents who look over an edge.
inline void letWave(engine::Skeleton& parent, bool on) {
  if (on)
    parent.set(0, "Popups/Hello", true);
  else
    parent.add(0, "Idle", true);  // once the paw is down
}
