#pragma once

#include "core/screens/Popup.h"

/// Tells a grown-up that something can't be sent without internet, or a child that the device is full. It is
/// only there to be closed.
class ConnectionError : public Popup {
 public:
  void onCloseButtonPressed(Ref<Object> button);
  void Close() { close(true); }  // called by name
};
