#include "modes/fun/CarRacingCarCollisionRelay.h"

#include "modes/fun/CarMode_GamePlay.h"

void CarRacingCarCollisionRelay::onActive() {
  auto& outline = object().getOrAdd<engine::CapsuleCollider>();
  outline.setSensor(true);
  outline.setSize({315, 130});
  outline.setOffset({-5, -20});
}

void CarRacingCarCollisionRelay::onOverlapBegin(engine::Collider& other) {
  const Ref<CarMode_GamePlay> race = object().getAbove<CarMode_GamePlay>();
  if (const Ref<CarRacingBubble> bubble = other.object().get<CarRacingBubble>(); bubble && race)
    race->OnBubbleCollided(*bubble);
}
