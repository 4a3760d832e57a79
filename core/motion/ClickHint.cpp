/*
 * Puts a pointing hand on a parent and starts its motion, and works out separately how a hand must
 * be turned to stay on the screen.
 */
#include "core/motion/ClickHint.h"

#include <algorithm>

#include "core/screens/StackManager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Canvases.h"

Ref<Object> showClickHint(Object& parent, Vec2 position, std::string_view motion) {
  const Ref<Object> hand = StackManager::Instance()->SpawnPrefabFromResources(
      "Prefabs/GamePlayAnimation/Hand_ClickParent", false, nullptr, false);
  // Spawning can yield nothing, so callers must expect null as well.
  if (!hand) return nullptr;
  hand->setParent(&parent);
  hand->placement().setAnchoredPosition(position);
  hand->child("hand_click")->get<engine::Animator>()->setTrigger(motion);
  return hand;
}

float turnOfHand(const engine::Placement& hand, engine::Vec2 place, engine::Rect reach) {
  // The screen's origin in canvas units, which count from the middle. Both coordinates are
  // negative there, so -edge is half the screen's size.
  const engine::Vec2 edge = engine::canvases().toUnits({});
  const auto fits = [&](float turn) {
    const engine::Affine turned = engine::Affine::turn(turn);
    const engine::Vec2 corners[] = {
        reach.min(), {reach.right(), reach.y}, {reach.x, reach.top()}, {reach.right(), reach.top()}};
    return std::all_of(std::begin(corners), std::end(corners), [&](engine::Vec2 corner) {
      // Applied as a direction, so that the hand's scale and rotation count but its present
      // position doesn't; `place` supplies that.
      const engine::Vec2 at = place + hand.toScreen().applyToDirection(turned.apply(corner));
      return std::abs(at.x) <= -edge.x && std::abs(at.y) <= -edge.y;
    });
  };
  // The first turn that keeps all four corners inside wins, so an unturned hand is preferred. The
  // last resort of 165 is returned untested.
  for (const float turn : {0.f, -20.f, 125.f})
    if (fits(turn)) return turn;
  return 165;
}
