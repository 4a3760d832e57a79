#pragma once

#include "core/Engine.h"

/// On an effect: it goes back to the pool after a while, or when it or all effects are told to. Either way it
/// stays in view for another delay.
class ParticleDespawner : public Component {
 public:
  float Delay = 0;
  bool isAutomaticDespawner = true;

  void onParticleDespawner();

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  Sequence DespawnObject();

  /// On its way back.
  bool isTransformDespawn = false;
};
