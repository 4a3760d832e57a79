#pragma once

#include "core/Engine.h"

/// On an effect that goes by itself, twice its delay after it was shown.
class DestroyObject : public Component {
 public:
  float Delay = 0;
  /// Back to the pool; otherwise it is destroyed.
  bool despawn = true;

 protected:
  void onActive() override { start(DespawnObject()); }
  void onInactive() override { stopAll(); }

 private:
  Sequence DespawnObject();
};
