#pragma once

#include "core/Engine.h"

/// Flies its object along a curve that bends to a side by chance: a typed digit into its slot, an answer to
/// its place. It ends just short of the target; whoever started it puts the object there.
class Slerp : public Component {
 public:
  static constexpr float timeToTravel = 0.7f;

  /// In the world's units.
  void startAnimation(float startX, float startY, float startZ, float endX, float endY, float endZ);

 private:
  Sequence MoveToPosition(Vec3 from, Vec3 to);
};
