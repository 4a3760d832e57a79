#pragma once

#include "core/Engine.h"
#include "engine/ui/CanvasGroup.h"

/// Whenever a page opens, its parts come into view one after another.
class SettingCanvasAnimation : public Component {
 public:
  std::vector<Ref<engine::CanvasGroup>> lstCanvasObjects;

 protected:
  void onActive() override;
  void onInactive() override { SetAlphaDown(); }

 private:
  void SetAlphaDown();
  Sequence StartAnimationDisplayCanvas();
};
