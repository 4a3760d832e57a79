#pragma once

#include "core/screens/Popup.h"

/// Thanks a grown-up for a message, and leaves by itself.
class ThanksPopup : public Popup {
 public:
  void OnCloseBtnClick(Ref<Object> clicked);
  void CloseInvoke() { close(false); }  // called by name

 protected:
  void onActive() override;
};
