#pragma once

#include "engine/ui/Image.h"

/// The room around a DropZone in which it takes a tile, too: small fingers stop short of their goal. Nothing
/// but a tile that is held meets it.
class DropReach : public engine::Image {
 public:
  bool covers(engine::Vec2 point) const override;
};
