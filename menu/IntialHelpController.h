#pragma once

#include "core/Singleton.h"

/// Leads a new child and its parents through the first start: a language where one can be offered, then the
/// first pages. It also counts the starts, and opens the help that points at the menu's buttons.
class IntialHelpController : public Singleton<IntialHelpController> {
 public:
  /// Of this start; 1 is the first one ever.
  int LaunchCountForInitalHelp = 0, Shop_LaunchCountForInitalHelp = 0;

  /// What this start begins with, once the help that stands before it is over.
  void CheckForHelpFlow();
  /// A screen that offered a language is done: the family is shown around.
  void SetPrefsForSelectLanguageFlow();

  // Help over the menu
  void InvokeOurStoryHelp();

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
  Sequence SystemLanguageDetectFlow();
  /// At the third start, unless another page is due: by then parents know what it is all about.
  Sequence showButtonsForGrownUps();
  /// Where a language is to be chosen; empty when there is nothing to offer.
  static std::string languageScreen();
  /// Whatever it has come to, nothing of it is made up for later.
  static void endFirstLaunch();

  bool hasChecked_ = false;
};
