#pragma once

#include "core/layout/ShapeAdapter.h"

/// Shrinks an effect on tall screens, and gives everything below it the same scale.
class ParticleScaler : public ShapeAdapter {
 public:
  Vec3 wideScreenScale{1, 1, 1};

 protected:
  void UpdateResolution() override;
};
