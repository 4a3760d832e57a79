#pragma once

#include "core/screens/Popup.h"

/// Tells that something needs the internet. At the very first start it also ends the wait for the voices of
/// the device's language.
class NoInternetConnectionErrorPopup : public Popup {
 public:
  void OnClose(Ref<Object> button);
  void onBackClick();  // called by name

 protected:
  void onInactive() override;
};
