#pragma once

#include "core/LiveInstance.h"

/// The car race.
class CarMode_GamePlay : public Component, public LiveInstance<CarMode_GamePlay> {
 protected:
  void onCreate() override { takeInstance(*this); }
};
