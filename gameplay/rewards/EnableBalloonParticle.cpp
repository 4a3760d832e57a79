/*
 * Two effects run on timers: after 3 seconds the first ends its sibling's stream and a second
 * later shows its own balloons, while the sibling despawns after 8 seconds and has its emission
 * switched on again when it goes inactive.
 */
#include "gameplay/rewards/EnableBalloonParticle.h"

#include "core/effects/ParticleDespawner.h"
#include "engine/animation/ParticleSystem.h"

using namespace engine;

Sequence EnableBalloonParticle::BalloonEnable() {
  co_await seconds(3);
  if (const Ref<Object> stream = object().parent()->child("balloon-test"))
    EnableBalloonTestParticle::setEmits(*stream, false);
  co_await seconds(1);
  object().child("balloon")->setActive(true);
}

void EnableBalloonTestParticle::setEmits(const Object& effect, bool emits) {
  for (const Ref<ParticleSystem>& balloons : effect.getAllBelow<ParticleSystem>(Inactive::Include))
    balloons->setEmits(emits);
}

Sequence EnableBalloonTestParticle::BalloonDisable() {
  co_await seconds(8);
  object().get<ParticleDespawner>()->onParticleDespawner();
}
