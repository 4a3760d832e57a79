/*
 * Asks whether to wait for a language that is still downloading or to go on in another one. The
 * buttons merely record the answer in the static flags of AssetDeliveryGoogleController and close
 * the popup a moment later; onInactive then reads the flags and acts on them. So a flag must be
 * set before the popup closes.
 */
#include "localisation/languages/SlowInternetConnectionErrorPopup.h"

#include "content/AssetDeliveryGoogleController.h"
#include "engine/object/FieldType.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/LocaleManager.h"
#include "localisation/languages/DownloadingLanguage.h"

using namespace engine;
using Content = AssetDeliveryGoogleController;

void SlowInternetConnectionErrorPopup::onFirstFrame() {
  LocaleManager& languages = *LocaleManager::Instance();
  const Locale* chosen = languages.GetLocaleFromCode(Content::FirstLaunchDownloadingBundle());
  // A code that LocaleManager doesn't know gives null, and the popup then speaks the current
  // language.
  DeviceLanguage = (chosen ? *chosen : languages.currentLocale).languageLocale;
  const std::string english = languages.GetTextFromIDByLocaleCode("txt_EnglishWord", DeviceLanguage);
  languages.write(*txtTitle, "txtInternetIssue", DeviceLanguage);
  languages.write(*btn_Wait->child("Text")->get<Text>(), "txt_wait", DeviceLanguage);
  languages.write(*btn_Skip->child("Text")->get<Text>(), "txt_ContinueIn", DeviceLanguage, english);
  // Read just once, on the first frame, so whoever opens the popup must set isHideWaitBtn before
  // that.
  if (!isHideWaitBtn) return;
  btn_Wait->setActive(false);
  btnClose->setActive(true);
  once(*this, "AutoCloseScreen", 15);
}

void SlowInternetConnectionErrorPopup::OnWaitButtonClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  Content::isLanguageDownloadSkiped = false;
  once(*this, "onBackClick", 0.4);
  const Ref<DownloadingLanguage>& download = DownloadingLanguage::Instance();
  // After a failed download there is nothing to wait for; onInactive then leads on to the popup
  // about the missing connection.
  if (download && !Content::isErrorWhileDownloadDetectedLang) download->WaitLanguagePackDownloadScreen();
}

void SlowInternetConnectionErrorPopup::OnSkipButtonClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  Content::isLanguageDownloadSkiped = true;
  // Voices that arrive while the button is still moving come too late.
  if (const Ref<Content>& content = Content::Instance()) content->giveUpLanguage();
  once(*this, "onBackClick", 0.4);
}

// The timer hands over to the download screen and doesn't close this popup itself.
void SlowInternetConnectionErrorPopup::AutoCloseScreen() {
  if (const Ref<DownloadingLanguage>& download = DownloadingLanguage::Instance()) download->AutoCloseScreen();
}

void SlowInternetConnectionErrorPopup::onInactive() {
  if (world().shuttingDown()) return;
  // Else the 15 seconds would run on after an answer has been given.
  cancel(*this, "AutoCloseScreen");

  const Ref<DownloadingLanguage>& download = DownloadingLanguage::Instance();
  const auto giveUp = [&download] {
    if (download && download->object().activeInHierarchy()) download->OnCloseResponce();
  };
  const Ref<StackManager> screens = StackManager::Instance();
  // The new locale is set first, then the download screen is told, and last the choice of language
  // is ended.
  if (Content::isLanguageDownloadSkiped) {
    goOnInOtherLanguage();
    giveUp();
    LocaleManager::Instance()->endLanguageChoice();
  } else if (Content::isErrorWhileDownloadDetectedLang && !Content::IsNoInternetPopupCalled) {
    giveUp();
    // Keeps a later closing from opening the same popup again.
    Content::IsNoInternetPopupCalled = true;
    screens->SpawnUIScreen("NoInternetConnectionErrorPopup");
  }
}

/// The one whose voices are there: "sound_te_kn" speaks TE, unless the game speaks KN already.
void SlowInternetConnectionErrorPopup::goOnInOtherLanguage() {
  const std::string pack = preferences().text("OtherLanguageIs", std::string(Content::englishsound_en));
  if (Content::voicesOf(LocaleManager::Instance()->currentLocale.languageLocale) == pack) return;
  // "sound_te_kn" splits into "sound", "te" and "kn", so the second part gives "TE". A name
  // without an underscore falls back to "EN".
  const std::vector<std::string_view> parts = data::split(pack, '_');
  LocaleManager::Instance()->ChangeLocale(parts.size() > 1 ? upperCase(parts[1]) : "EN");
}
