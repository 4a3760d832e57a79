#pragma once

#include "engine/ui/RawImage.h"

/// Scenery that passes by. It is too long for one texture: its parts stand side by side, equally long, and
/// after the last one comes the first again. The window counts in whole strips.
class SceneryStrip : public engine::RawImage {
 public:
  std::vector<Asset<engine::Picture>> parts;
  /// What is near passes faster.
  float nearness = 1;

  /// The way that the nearest speed of 1 makes, in layout units.
  void pass(float way);

  void draw(engine::Mesh& mesh, float pixelsPerUnit) override;
};
