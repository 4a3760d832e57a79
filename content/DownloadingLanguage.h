#pragma once

#include "core/LiveInstance.h"

/// Lies over everything while the voices of a language arrive.
class DownloadingLanguage : public Component, public LiveInstance<DownloadingLanguage> {
 public:
  /// The way to a language was given up; the code of the one that stays.
  static inline Event<std::string> OnCloseBtnEnglishSet;

  void OnCloseButtonPressed() {}
  /// Gives the download up.
  void OnCloseResponce() {}
  void AutoCloseScreen() {}
  /// Asks again after a while.
  void WaitLanguagePackDownloadScreen() {}

 protected:
  void onCreate() override { takeInstance(*this); }
};
