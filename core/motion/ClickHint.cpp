#include "core/motion/ClickHint.h"

#include "core/screens/StackManager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Canvases.h"

Ref<Object> showClickHint(Object& parent, Vec2 position, std::string_view motion) {
  const Ref<Object> hand = StackManager::Instance()->SpawnPrefabFromResources(
      "Prefabs/GamePlayAnimation/Hand_ClickParent", false, nullptr, false);
  if (!hand) return nullptr;
  hand->setParent(&parent);
  hand->placement().setAnchoredPosition(position);
  hand->child("hand_click")->get<engine::Animator>()->setTrigger(motion);
  return hand;
}

float turnOfHand(const engine::Placement& hand, engine::Vec2 place, engine::Vec2 wrist) {
  const engine::Vec2 corner = place + hand.toScreen().applyToDirection(wrist);
  const engine::Vec2 edge = engine::canvases().toUnits({});
  const bool isAtSide = corner.x > -edge.x;
  if (corner.y < edge.y) return isAtSide ? 165 : 125;
  return isAtSide ? -20 : 0;
}
