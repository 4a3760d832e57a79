#pragma once

#include "core/layout/ShapeAdapter.h"

/// Where the lion stands. His shapes of screen begin and end a little elsewhere than everybody's.
class LionPosition : public ShapeAdapter, public ValuesByShape {
 public:
  static ScreenType classOf(float aspectRatio);

 protected:
  void UpdateResolution() override;
};
