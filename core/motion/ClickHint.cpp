#include "core/motion/ClickHint.h"

#include "core/screens/StackManager.h"
#include "engine/animation/Animator.h"

Ref<Object> showClickHint(Object& parent, Vec2 position, std::string_view motion) {
  const Ref<Object> hand = StackManager::Instance()->SpawnPrefabFromResources(
      "Prefabs/GamePlayAnimation/Hand_ClickParent", false, nullptr, false);
  if (!hand) return nullptr;
  hand->setParent(&parent);
  hand->placement().setAnchoredPosition(position);
  hand->child("hand_click")->get<engine::Animator>()->setTrigger(motion);
  return hand;
}
