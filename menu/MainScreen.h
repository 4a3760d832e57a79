#pragma once

#include "core/LiveInstance.h"
#include "engine/audio/AudioSource.h"
#include "engine/ui/Canvas.h"

/// The main menu, at the bottom of the screen stack: the jungle school, the game's name and Zorbi.
class MainScreen : public Component, public LiveInstance<MainScreen> {
 public:
  // Of the template; each may be none
  Ref<Object> WhyItsFreeBtn, MoreAppButton, buttonSettings, btn_showCase, btnLanguage, UserNameLogo;
  /// Shown while a child is being picked.
  Ref<Object> userNameBlackBg;
  Ref<engine::Canvas> userChangePopup;
  Asset<engine::AudioClip> LogoAnimationSound;

  /// False keeps the quit question away, since something else is open.
  bool OnBackButton();
  void SetBadgeAnimation();

 protected:
  void onCreate() override;
  void onFirstFrame() override;

 private:
  void showLogo();
};
