#pragma once

#include "engine/ui/Image.h"

/// The room around a question of the chart in which a finger means that question: the cells are small, and
/// the nearest one counts. While a tile is held there is only one place for it, which reaches further.
class QuestionReach : public engine::Image {
 public:
  bool covers(engine::Vec2 point) const override;
};
