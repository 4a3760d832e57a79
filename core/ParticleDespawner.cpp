/*
 * Hands an effect back to the pool, by itself after Delay or on request, passing Delay on to the
 * pool.
 */
#include "core/ParticleDespawner.h"

#include "core/ParticleSpawner.h"

void ParticleDespawner::onActive() {
  if (isAutomaticDespawner) start(DespawnObject(), "DespawnObject");
}

Sequence ParticleDespawner::DespawnObject() {
  co_await engine::seconds(Delay);
  onParticleDespawner();
}

void ParticleDespawner::onParticleDespawner() { ParticleSpawner::ParticlePool->despawn(object(), Delay); }
