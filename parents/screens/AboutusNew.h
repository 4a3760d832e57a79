#pragma once

#include "core/LiveInstance.h"
#include "engine/ui/Slider.h"

/// The page on which the makers tell their story.
class AboutusNew : public Component, public LiveInstance<AboutusNew> {
 public:
  /// Beside the page.
  Ref<engine::Scrollbar> scrollbarPoint;

 protected:
  void onCreate() override { takeInstance(*this); }
};
