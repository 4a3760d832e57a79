#pragma once

#include "core/layout/ShapeAdapter.h"

/// Makes its object smaller on screens with little room at the sides.
class ObjectScale : public ShapeAdapter, public ValuesByShape {
 public:
  ObjectScale()
      : ValuesByShape{{.7f, .7f, .7f},    {.7f, .7f, .7f}, {.7f, .7f, .7f}, {.85f, .85f, .85f},
                      {.85f, .85f, .85f}, {1, 1, 1},       {1, 1, 1},       {1, 1, 1}} {}

 protected:
  void UpdateResolution() override { placement().setScale(of(shape())); }
};
