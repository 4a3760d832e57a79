#pragma once

#include "core/LiveInstance.h"
#include "engine/render/Picture.h"

/// The pyramid of numbers.
class MultiplyPyramid : public Component, public LiveInstance<MultiplyPyramid> {
 public:
  /// Of its boxes.
  std::vector<Asset<engine::Picture>> PyramidColorSprites;

 protected:
  void onCreate() override { takeInstance(*this); }
};
