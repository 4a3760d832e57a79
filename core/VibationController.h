#pragma once

#include "core/Singleton.h"

/// Lets the device vibrate under the child's fingers; one that can't does nothing.
class VibationController : public Singleton<VibationController> {
 public:
  /// In milliseconds.
  long vibrateTime = 70;

  void Vibrate() { Vibrate(vibrateTime); }
  void Vibrate(long milliseconds);
};
