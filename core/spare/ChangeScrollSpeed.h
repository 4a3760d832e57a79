#pragma once

#include "core/Engine.h"
#include "engine/ui/ScrollView.h"

/// Sets how far a notch of the wheel moves the scroll view on its object.
class ChangeScrollSpeed : public Component {
 protected:
  void onFirstFrame() override {
    if (const auto scrollRect = object().get<engine::ScrollView>()) scrollRect->wheelSensitivity = 30;
  }
};
