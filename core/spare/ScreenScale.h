#pragma once

#include "core/layout/ShapeAdapter.h"

/// Shrinks its object on tall screens, as much as they are narrower than most.
class ScreenScale : public ShapeAdapter {
 public:
  Vec3 wideScreenScale{1, 1, 1};

 protected:
  void UpdateResolution() override;
};
