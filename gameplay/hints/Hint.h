#pragma once

#include "core/screens/Popup.h"

/// Base of the popups that explain a mode over its board. Such a popup shows the idea, and goes by its close
/// button.
class Hint : public Popup {
 public:
  void onCloseClick(Ref<Object> button);
  void onClosePress() { close(true); }  // called by name
};
