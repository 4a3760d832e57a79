#pragma once

#include "core/Engine.h"

/// Ends an object's tweens when it is hidden, so that it doesn't come back in the middle of a movement.
class TweenObjectKill : public Component {
 public:
  Ref<Object> obj;

  /// From now on the object has one; the tweens that run go on.
  static void watch(Object& target) { target.getOrAdd<TweenObjectKill>().obj = target; }

 protected:
  void onInactive() override;
};
