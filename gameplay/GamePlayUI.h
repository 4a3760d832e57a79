#pragma once

#include "core/LiveInstance.h"

/// The host of all modes: the screen "GamePlay".
class GamePlayUI : public Component, public LiveInstance<GamePlayUI> {
 public:
  /// False keeps the child in the round.
  bool OnBackButton() { return true; }
  void SetSafeAreaConformY() {}

 protected:
  void onCreate() override { takeInstance(*this); }
};
