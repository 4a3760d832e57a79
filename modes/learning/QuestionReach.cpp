#include "modes/learning/QuestionReach.h"

#include "engine/object/World.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"

using namespace engine;

bool QuestionReach::covers(Vec2 point) const {
  if (!Image::covers(point)) return false;
  if (GamePlayUI::Instance()->isDragObject) return object().getAbove<DropZone>()->enabled();
  constexpr float fingertip = 40;
  if (std::max(std::abs(point.x), std::abs(point.y)) > fingertip) return false;
  const Vec2 touched = placement().toScreen().apply(point);
  const auto wayFrom = [&](const QuestionReach& reach) {
    return (touched - reach.placement().toScreen().apply({0, 0})).length();
  };
  const float way = wayFrom(*this);
  for (const Ref<QuestionReach>& other : world().all<QuestionReach>())
    if (wayFrom(*other) < way) return false;
  return true;
}
