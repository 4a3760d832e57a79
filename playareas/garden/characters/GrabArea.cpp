#include "playareas/garden/characters/GrabArea.h"

bool GrabArea::covers(Vec2 point) const {
  // Most touches are far away, and he needn't be posed for them.
  constexpr engine::Rect reach{-170, -60, 340, 400};
  return reach.contains(point) && !partAt(point).empty();
}

std::string GrabArea::partAt(Vec2 point) const {
  constexpr float near = 16;
  const Ref<engine::Skeleton> skeleton = object().get<engine::Skeleton>();
  for (const Vec2 around : {Vec2{0, 0}, Vec2{0, -near}, Vec2{-near, 0}, Vec2{near, 0}, Vec2{0, near}})
    if (std::string part = skeleton->partAt(point + around, {"head", "body", "hips"}); !part.empty())
      return part;
  return "";
}
