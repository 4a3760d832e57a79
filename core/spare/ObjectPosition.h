#pragma once

#include "core/layout/ShapeAdapter.h"

/// Puts its object in another place on each shape of screen.
class ObjectPosition : public ShapeAdapter, public ValuesByShape {
 public:
  bool updateOnlyX = false;

 protected:
  void onActive() override;
  void UpdateResolution() override;
};
