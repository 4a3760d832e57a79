#pragma once

#include "core/spare/LionPosition.h"

/// How large the lion is, on the same shapes of screen as his position.
class ObjectScaleForLion : public ShapeAdapter, public ValuesByShape {
 protected:
  void UpdateResolution() override { placement().setScale(of(LionPosition::classOf(aspectRatio()))); }
};
