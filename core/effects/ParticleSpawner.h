#pragma once

#include "core/Engine.h"
#include "engine/animation/EffectPool.h"

/// Beside the pool from which the system's effects come.
class ParticleSpawner : public Component {
 public:
  static inline Ref<engine::EffectPool> ParticlePool;

 protected:
  void onFirstFrame() override { ParticlePool = object().get<engine::EffectPool>(); }
};

/// An effect from the pool, in or behind what its parent shows. None when there is no such effect.
Ref<Object> effect(const char* name, Object& parent, Vec2 position = {}, bool behind = false);
