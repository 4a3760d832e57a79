/*
 * Takes an effect from the pool and places it; ParticlePool must be set by the spawner's first
 * frame.
 */
#include "core/effects/ParticleSpawner.h"

Ref<Object> effect(const char* name, Object& parent, Vec2 position, bool behind) {
  const Ref<Object> made = ParticleSpawner::ParticlePool->spawn(name, parent);
  if (!made) return nullptr;
  made->placement().setAnchoredPosition(position);
  if (behind) made->setSiblingIndex(0);
  return made;
}
