#pragma once

#include "core/LiveInstance.h"
#include "core/screens/ScreenManners.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

/// Lies over everything while the voices of a language arrive, and speaks that language. Somebody who waits
/// for long can give it up: nothing has changed by then.
class DownloadingLanguage : public Component, public LiveInstance<DownloadingLanguage>, public ScreenManners {
 public:
  // Of the template
  Ref<engine::Text> downloadingProgress, downloadingContent;
  Ref<engine::Slider> bar;
  Ref<Object> closeButton;
  /// The way to a language was given up; the code of the one that stays.
  static inline Event<std::string> OnCloseBtnEnglishSet;

  void OnCloseButtonPressed();
  bool takesBackKey() override {
    OnCloseButtonPressed();
    return true;
  }
  /// Gives the download up.
  void OnCloseResponce();
  void AutoCloseScreen();
  /// Asks again after a while.
  void WaitLanguagePackDownloadScreen();

  // Called by name
  void EnableCloseButton();
  void ShowContinueInEnglish();

 protected:
  void onCreate() override { takeInstance(*this); }
  void onFirstFrame() override;
  void onFrame() override;
  void onInactive() override;

 private:
  void say(const char* id);
  void showProgress(int percent);

  std::string SelectedLanguage = "EN";
  int shown_ = -1;
};
