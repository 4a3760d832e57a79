#pragma once

#include "core/LiveInstance.h"

/// The main menu, at the bottom of the screen stack.
class MainScreen : public Component, public LiveInstance<MainScreen> {
 public:
  // Of the template; each may be none
  Ref<Object> WhyItsFreeBtn, MoreAppButton, buttonSettings, btn_showCase, btnLanguage, UserNameLogo;

  /// False keeps the quit question away, since something else is open.
  bool OnBackButton();
  void SetBadgeAnimation();

 protected:
  void onCreate() override;
  void onFirstFrame() override;

 private:
  Sequence openGate();
};
