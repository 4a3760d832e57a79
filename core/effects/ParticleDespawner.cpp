/*
 * Returns an effect to the pool once per activation, whether its timer, the shared event or a
 * direct call comes first.
 */
#include "core/effects/ParticleDespawner.h"

#include "core/GameUIController.h"
#include "core/effects/ParticleSpawner.h"

void ParticleDespawner::onActive() {
  isTransformDespawn = false;
  GameUIController::onParticleDespawner.add(this, &ParticleDespawner::onParticleDespawner);
  if (isAutomaticDespawner) start(DespawnObject(), "DespawnObject");
}

void ParticleDespawner::onInactive() {
  GameUIController::onParticleDespawner.remove(this, &ParticleDespawner::onParticleDespawner);
  stop("DespawnObject");
}

Sequence ParticleDespawner::DespawnObject() {
  co_await engine::seconds(Delay);
  onParticleDespawner();
}

void ParticleDespawner::onParticleDespawner() {
  // The flag is set and tested in one step, so a later trigger can't hand the same object over
  // twice; onActive resets it for reuse.
  if (std::exchange(isTransformDespawn, true)) return;
  stop("DespawnObject");
  ParticleSpawner::ParticlePool->despawn(object(), Delay);
}
