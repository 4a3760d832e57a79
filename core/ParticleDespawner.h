#pragma once

#include "core/Engine.h"

/// On an effect: it goes back to the pool after a while, or when it is told to.
class ParticleDespawner : public Component {
 public:
  float Delay = 0;
  bool isAutomaticDespawner = true;

  void onParticleDespawner();

 protected:
  void onActive() override;

 private:
  Sequence DespawnObject();
};
