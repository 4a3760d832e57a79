/*
 * Builds one entry for each language of the locale list and changes the language when one is
 * tapped. The tap stores the wanted code and hands it to the content controller; the popup stays
 * open until a bundle event finds that language current. While active it also listens for locale
 * changes, which move the mark.
 */
#include "localisation/languages/SelectLanguageFromSetting.h"
#include "localisation/sound/AudioManager.h"

#include "content/AssetDeliveryGoogleController.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "localisation/languages/SelectNumber_locale.h"
#include "localisation/languages/ShowButtons.h"

using namespace engine;

void SelectLanguageFromSetting::onCreate() {
  for (const Locale& locale : LocaleManager::Instance()->locales) {
    const Ref<Object> flag = copy(*FlagPattern, &*FlagPanel);
    // The upper-case code as a name is what ties an entry to its language: the mark, the scrolling
    // and the tap all go by it.
    flag->setName(upperCase(locale.languageLocale));
    const Ref<Text> title = flag->child("Text_Main")->get<Text>();
    title->setString(locale.languageTitle);
    // A language without a font of its own keeps the one from the pattern.
    if (locale.LanguageFont) title->setFont(locale.LanguageFont);
    flag->child("Text_Sub")->get<Text>()->setString("(" + locale.languageName + ")");
  }
}

void SelectLanguageFromSetting::onActive() {
  AssetDeliveryGoogleController::OnDownloadAssetBundle.add(this,
                                                           &SelectLanguageFromSetting::OnDownloadAssetBundle);
  LocaleManager::OnLocaleChangedEvent.add(this, &SelectLanguageFromSetting::OnLocaleChanged);
  // Sets the mark for the present language, since no event tells of it when the popup opens.
  OnLocaleChanged(LocaleManager::Instance()->currentLocale);
  start(showButtons(FlagPanel->children()));
  // The scrolling waits a little, while the entries are being shown.
  once(*this, "ScrollToSelectedItem", 0.4);
}

void SelectLanguageFromSetting::onInactive() {
  AssetDeliveryGoogleController::OnDownloadAssetBundle.remove(
      this, &SelectLanguageFromSetting::OnDownloadAssetBundle);
  LocaleManager::OnLocaleChangedEvent.remove(this, &SelectLanguageFromSetting::OnLocaleChanged);
  if (!world().shuttingDown()) SelectNumber_locale::offer();
}

void SelectLanguageFromSetting::OnLocaleChanged(Locale locale) {
  for (const Ref<Object>& flag : FlagPanel->children())
    flag->child("Selected")->setActive(flag->name() == upperCase(locale.languageLocale));
}

void SelectLanguageFromSetting::ScrollToSelectedItem() {
  const std::string code = upperCase(LocaleManager::Instance()->currentLocale.languageLocale);
  // If no entry has the code, the list stays where it is.
  if (const Ref<Object> flag = FlagPanel->child(code)) scroll->centre(*flag);
}

void SelectLanguageFromSetting::onFlag_btnClick(Ref<Object> flag) {
  if (!pressed(flag, 0.7f)) return;
  // Stored before the change is asked for, because OnDownloadAssetBundle compares against it,
  // perhaps soon after.
  preferences().set("LastLocaleCode", flag->name());
  // Nobody is led any more, nor asked whether to go on in English.
  AssetDeliveryGoogleController::isFirstLaunchDetection = false;
  // The entry's name is in upper case; the lookup gives the code back as the locale list spells
  // it.
  AssetDeliveryGoogleController::Instance()->changeLanguage(
      LocaleManager::Instance()->GetLocaleFromCode(flag->name())->languageLocale);
}

void SelectLanguageFromSetting::OnDownloadAssetBundle(std::string) {
  const std::string& now = LocaleManager::Instance()->currentLocale.languageLocale;
  // Others come from the start of the game.
  if (upperCase(now) == preferences().text("LastLocaleCode")) close(true);
}

void SelectLanguageFromSetting::onCloseBtn() {
  // While input is blocked the tap is dropped, without sound or closing.
  if (!InputController::canInput()) return;
  AudioManager::Instance()->PlayButtonClickSound();
  close(false);
}
