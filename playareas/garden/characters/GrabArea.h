#pragma once

#include "core/Engine.h"
#include "engine/animation/Skeleton.h"

/// Where a friend can be grabbed: he himself, as he stands at this moment, and a little around him, since
/// small fingers miss. Beside him, a touch goes to what lies behind. On his object, beside his Skeleton.
class GrabArea : public engine::Graphic {
 public:
  void draw(engine::Mesh&, float) override {}
  bool covers(Vec2 point) const override;
  /// "head", "body" or "hips"; none beside him.
  std::string partAt(Vec2 point) const;
};
