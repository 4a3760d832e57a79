/*
 * Waits Delay, then gives the effect to the pool with Delay again, or waits once more and destroys
 * it.
 */
#include "core/effects/DestroyObject.h"

#include "core/effects/ParticleSpawner.h"

Sequence DestroyObject::DespawnObject() {
  co_await engine::seconds(Delay);
  if (despawn) {
    ParticleSpawner::ParticlePool->despawn(object(), Delay);
    co_return;
  }
  co_await engine::seconds(Delay);
  engine::destroy(object());
}
