#pragma once

#include "core/LiveInstance.h"

/// Gives the keyboard's highlight frame a colour that shows on the screen in front.
class HighlightColorChange : public Component, public LiveInstance<HighlightColorChange> {
 public:
  void OnScreenStatusUpdatedEventFire(bool /*isStatus*/, const std::string& /*screenName*/) {}

 protected:
  void onCreate() override { takeInstance(*this); }
};
