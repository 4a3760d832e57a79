#pragma once

#include "core/LiveInstance.h"
#include "engine/ui/Slider.h"

/// The slider by which a child leaves a round.
class GamePlayClose : public Component, public LiveInstance<GamePlayClose> {
 public:
  Ref<engine::Slider> slidermenu;
  /// Something is being dragged, and nothing else may be.
  static inline bool isDragObject = false;

 protected:
  void onCreate() override { takeInstance(*this); }
};
