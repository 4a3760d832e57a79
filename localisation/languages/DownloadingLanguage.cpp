/*
 * Shows the progress of a language download in that language, and lets the wait be given up. The
 * language code is read from the preferences on the first frame, so it has to be stored before
 * this screen opens. From then on onFrame polls the content controller, while delayed calls by
 * name bring the close button and further popups. Each way of giving up goes through
 * OnCloseResponce; the clearing up is in onInactive, so it also happens when something else
 * switches the screen off.
 */
#include "localisation/languages/DownloadingLanguage.h"

#include "content/AssetDeliveryGoogleController.h"
#include "core/language/LanguageFeatures.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/LocaleManager.h"
#include "localisation/languages/SlowInternetConnectionErrorPopup.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;
using Content = AssetDeliveryGoogleController;

void DownloadingLanguage::onFirstFrame() {
  Content::isLanguageDownloadSkiped = false;
  SelectedLanguage = preferences().text("LocaleCodeDownloading", "EN");
  say("txtReadyBundle");
  once(*this, "EnableCloseButton", 10);
}

void DownloadingLanguage::onFrame() {
  const Ref<Content>& content = Content::Instance();
  // shown_ starts at -1, so a progress of 0 is drawn too; after that the texts are rewritten just
  // when the number changes.
  if (content && content->downloadingProgress != shown_) showProgress(content->downloadingProgress);
}

void DownloadingLanguage::say(const char* id) {
  if (downloadingContent) LocaleManager::Instance()->write(*downloadingContent, id, SelectedLanguage);
}

void DownloadingLanguage::showProgress(int percent) {
  // This has to look at the old shown_ before it is overwritten: going from 0 to 3 changes the
  // message, going from 3 to 4 doesn't.
  if (shown_ <= 0 && percent > 0) say("txtDownloadingBundle");
  shown_ = percent;
  std::string number = std::to_string(percent);
  if (LanguageFeatures::isGameplayLocalize())
    number = ArabicLanguageController::Instance()->NumberConvertToArabic(number, SelectedLanguage, nullptr, 0,
                                                                         false, true);
  downloadingProgress->setString(number + "%");
  LocaleManager::Instance()->ChangetoOtherFontForText(*downloadingProgress, SelectedLanguage);
  // The bar takes a fraction, so 45 percent becomes 0.45.
  bar->setValue(static_cast<float>(percent) / 100);
}

void DownloadingLanguage::EnableCloseButton() {
  closeButton->setActive(true);
  if (!device::isOnline()) {
    OnCloseResponce();
    Content::isLanguageDownloadSkiped = true;
    StackManager::Instance()->SpawnUIScreen("NoInternetConnectionErrorPopup");
  } else if (Content::isFirstLaunchDetection) {
    StackManager::Instance()->SpawnUIScreen("SlowInternetConnectionErrorPopup");
  }
}

void DownloadingLanguage::WaitLanguagePackDownloadScreen() { once(*this, "ShowContinueInEnglish", 10); }

void DownloadingLanguage::ShowContinueInEnglish() {
  StackManager::Instance()
      ->SpawnUIScreen("SlowInternetConnectionErrorPopup")
      ->get<SlowInternetConnectionErrorPopup>()
      ->isHideWaitBtn = true;
}

void DownloadingLanguage::AutoCloseScreen() {
  Content::isLanguageDownloadSkiped = true;
  OnCloseResponce();
}

void DownloadingLanguage::OnCloseButtonPressed() {
  AudioManager::Instance()->PlayButtonClickSound();
  Content::forgetFirstLanguage();
  OnCloseResponce();
}

void DownloadingLanguage::OnCloseResponce() {
  // The download is given up before the screen goes inactive, and listeners hear last, with the
  // code of the language that is still current.
  if (const Ref<Content>& content = Content::Instance()) content->giveUpLanguage();
  object().setActive(false);
  OnCloseBtnEnglishSet.raise(LocaleManager::Instance()->currentLocale.languageLocale);
}

void DownloadingLanguage::onInactive() {
  if (world().shuttingDown()) return;
  const Ref<StackManager> screens = StackManager::Instance();
  // The popup about the slow connection may lie on top of this screen; it is taken back first, so
  // that it doesn't outlive the wait it asks about.
  if (screens->GetPeekScreenName() == "SlowInternetConnectionErrorPopup") screens->OnBackButtonPressed(true);
  screens->RemoveScreen(object());
  InputController::Instance()->EnableInput();
  LocaleManager::Instance()->endLanguageChoice();
}
