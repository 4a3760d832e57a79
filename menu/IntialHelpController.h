#pragma once

#include "core/Singleton.h"

/// Leads a new child and its parents through the first start, and counts the starts.
class IntialHelpController : public Singleton<IntialHelpController> {
 public:
  /// Of this start; 1 is the first one ever.
  int LaunchCountForInitalHelp = 0;

  /// A screen that offered a language is done: the family is shown around.
  void SetPrefsForSelectLanguageFlow();

  // Called by name
  void CheckForHelp();
  void ShowLanguageDownloadedScreen();
  void InvokeInvokeSpawnChangeLanguageInitialHelp();

 protected:
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  void OnScreenStatusUpdated(bool isStatus, std::string screen);
  /// The device speaks another language than English, and the game does too.
  static bool hasLanguageToOffer();

  bool hasChecked_ = false;
};
