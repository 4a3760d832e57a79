#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Text.h"

/// Comes when the voices of the device's language take long at the first start: wait, or go on in English.
class SlowInternetConnectionErrorPopup : public Popup {
 public:
  /// Set by who opens it a second time: then it only offers to go on, and does so by itself after a while.
  bool isHideWaitBtn = false;
  Ref<Object> btn_Wait, btn_Skip, btnClose;
  Ref<engine::Text> txtTitle;
  /// The language that is on its way; the popup speaks it.
  std::string DeviceLanguage = "EN";

  void OnWaitButtonClick(Ref<Object> button);
  void OnSkipButtonClick(Ref<Object> button);
  void onBackClick() { close(true); }
  void AutoCloseScreen();  // called by name

 protected:
  void onFirstFrame() override;
  void onInactive() override;

 private:
  void goOnInOtherLanguage();
};
