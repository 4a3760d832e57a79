/*
 * Shows one flag for each language, marks the current one and changes the language when a flag is
 * pressed. A flag's object is named by the language's code in upper case, and marking, scrolling
 * and pressing all rely on that name. A press saves the choice and asks for the voice pack; the
 * language changes when the event for the pack arrives, and the locale event then moves the mark.
 */
#include "localisation/SelectLanguageFromSetting.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/DownloadingLanguage.h"
#include "core/PressedButton.h"
#include "core/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"

using namespace engine;

void SelectLanguageFromSetting::onCreate() {
  for (const Locale& locale : LocaleManager::Instance()->locales) {
    const Ref<Object> flag = copy(*FlagPattern, &*FlagPanel);
    flag->setName(upperCase(locale.languageLocale));
    const Ref<Text> title = flag->child("Text_Main")->get<Text>();
    title->setString(locale.languageTitle);
    if (locale.LanguageFont) title->setFont(locale.LanguageFont);
    flag->child("Text_Sub")->get<Text>()->setString("(" + locale.languageName + ")");
    flag->setActive(true);
  }
}

void SelectLanguageFromSetting::onActive() {
  AssetDeliveryGoogleController::OnDownloadAssetBundle.add(this,
                                                           &SelectLanguageFromSetting::OnDownloadAssetBundle);
  DownloadingLanguage::OnCloseBtnEnglishSet.add(this, &SelectLanguageFromSetting::OnCloseBtnEnglishSet);
  LocaleManager::OnLocaleChangedEvent.add(this, &SelectLanguageFromSetting::OnLocaleChanged);
  // The language may have changed while this screen was inactive and not listening, so the marks
  // are set once by hand.
  OnLocaleChanged(LocaleManager::Instance()->currentLocale);
  once(*this, "ScrollToSelectedItem", 0.2);
}

void SelectLanguageFromSetting::onInactive() {
  AssetDeliveryGoogleController::OnDownloadAssetBundle.remove(
      this, &SelectLanguageFromSetting::OnDownloadAssetBundle);
  DownloadingLanguage::OnCloseBtnEnglishSet.remove(this, &SelectLanguageFromSetting::OnCloseBtnEnglishSet);
  LocaleManager::OnLocaleChangedEvent.remove(this, &SelectLanguageFromSetting::OnLocaleChanged);
}

// Sets every flag on or off, which also takes the mark from the previous language.
void SelectLanguageFromSetting::OnLocaleChanged(Locale locale) {
  for (const Ref<Object>& flag : FlagPanel->children())
    flag->child("Selected")->setActive(flag->name() == upperCase(locale.languageLocale));
}

void SelectLanguageFromSetting::ScrollToSelectedItem() {
  const std::string code = upperCase(LocaleManager::Instance()->currentLocale.languageLocale);
  const Ref<Object> flag = FlagPanel->child(code);
  if (!flag) return;
  const Placement& list = FlagPanel->placement();
  const float height = list.size().y, view = scroll->placement().size().y;
  const float below = flag->placement().boundsIn(list).center().y - list.rect().y;
  // Puts the flag in the middle of the view where the list allows it. With a list of 1000, a view
  // of 400 and a flag at 700, this is (700 - 200) / 600, about 0.83; a flag at 100 would give a
  // negative value and is held at 0. A list that fits in the view isn't scrolled, which also keeps
  // the divisor above zero.
  if (height > view) scroll->setVerticalPosition(std::clamp((below - view / 2) / (height - view), 0.f, 1.f));
}

void SelectLanguageFromSetting::onFlag_btnClick(Ref<Object> flag) {
  if (!pressed(flag, 0.7f)) return;
  const Locale* locale = LocaleManager::Instance()->GetLocaleFromCode(flag->name());
  preferences().set("LastLocaleCode", flag->name());
  // OnDownloadAssetBundle reads this back to know which language to change to, so it is stored
  // before the pack is asked for.
  preferences().set("SelectedLanguageForDownload", locale->languageLocale);
  AssetDeliveryGoogleController::Instance()->CacheOrDownloadSoundAssetsCall(
      LocaleManager::Instance()->GetAssetBundleNameFromCountryCode(flag->name()), "");
}

void SelectLanguageFromSetting::OnDownloadAssetBundle(std::string packName) {
  preferences().set("OtherLanguageIs", packName);
  preferences().set("FirstTimeBundleLoad", 1);
  LocaleManager::Instance()->ChangeLocale(preferences().text("SelectedLanguageForDownload", "EN"));
  const Ref<StackManager> screens = StackManager::Instance();
  // Goes back only if this screen is on top, since otherwise the call would act on a different
  // screen.
  if (screens->GetPeekScreenName() == "SelectLanguageFromSetting") screens->OnBackButtonPressed(true);
}

void SelectLanguageFromSetting::OnCloseBtnEnglishSet(std::string code) {
  LocaleManager::Instance()->ChangeLocale(code);
}

void SelectLanguageFromSetting::onCloseBtn() {
  if (!InputController::canInput()) return;
  AudioManager::Instance()->PlayButtonClickSound();
  StackManager::Instance()->OnBackButtonPressed(false);
}
