#pragma once

#include "core/LiveInstance.h"
#include "engine/animation/Skeleton.h"

/// Zorbi on the main menu: he breathes and looks about, and now and then he does something more.
class LionSpineMainScreenController : public Component, public LiveInstance<LionSpineMainScreenController> {
 public:
  /// A mode has been chosen: he stays quiet until the menu is back.
  bool isPressedAnyMode = false;
  void stopPlayClipWhenPressedAnyMode();

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  void goOn(const engine::AnimationEntry& ended);

  int IdelCount = 0;         // clips since the last special one
  int OtherObjectCount = 0;  // special ones
};
