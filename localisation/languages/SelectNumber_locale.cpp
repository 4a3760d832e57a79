/*
 * Lets the player choose between the language's own digits and Western ones, with samples in the
 * current locale. A tap on the other option stores the choice, then showChoice asks
 * LanguageFeatures how it stands and moves the mark. A flag in the preferences links offer,
 * onFirstFrame and askAnew: it is set once the popup has been on screen, and cleared for a new
 * language with digits of its own.
 */
#include "localisation/languages/SelectNumber_locale.h"
#include "core/language/LanguageFeatures.h"
#include "localisation/sound/AudioManager.h"

#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"

void SelectNumber_locale::onCreate() {
  // The texts must be taken before showSamples first overwrites the labels, as each change of
  // locale starts again from them.
  for (const Ref<engine::Text>& sample : NumList) samples_.push_back(sample->string());
}

void SelectNumber_locale::onActive() {
  LocaleManager::OnLocaleChangedEvent.add(this, &SelectNumber_locale::showSamples);
  showSamples(LocaleManager::Instance()->currentLocale);
  showChoice();
}

void SelectNumber_locale::onInactive() {
  LocaleManager::OnLocaleChangedEvent.remove(this, &SelectNumber_locale::showSamples);
}

void SelectNumber_locale::showSamples(Locale) {
  for (std::size_t i = 0; i < samples_.size(); ++i) {
    NumList[i]->setString(samples_[i]);
    ArabicLanguageController::Instance()->SetTablenamelocalization(*NumList[i], true);
    LocaleManager::Instance()->ChangeFontForText(*NumList[i]);
  }
}

void SelectNumber_locale::onFirstFrame() { engine::preferences().set("NumberLocalizeHelpDisplayed", 1); }

void SelectNumber_locale::showChoice() {
  const bool isOwn = LanguageFeatures::isGameplayLocalize();
  btn_1->setActive(isOwn);
  btn_2->setActive(!isOwn);
  // The marks sit inside the options, so the parent is what a later tap is compared with.
  previousObj = (isOwn ? btn_1 : btn_2)->parent();
}

void SelectNumber_locale::OnNumberLocalizeButtonClick(Ref<Object> option) {
  // Who taps what is marked already is content with it.
  if (option == previousObj) return onCloseButtonClick(option);
  if (!InputController::canInput()) return;
  InputController::Instance()->DisableInputForDelay(0.5f);
  AudioManager::Instance()->PlayButtonClickSound();
  CommonAnimationController::Instance()->Object_Scale_Animation(option, 0);
  // An active btn_1 means own digits are on, so "true" turns into "false" and back. It must be
  // stored before showChoice asks again.
  engine::preferences().set("isGameplayLocalize", btn_1->activeSelf() ? "false" : "true");
  showChoice();
  // Every label writes its number anew.
  LanguageFeatures::gameplayLocalizationtrigger();
}

void SelectNumber_locale::onCloseButtonClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) engine::once(*this, "closePopup", 0.2);
}

void SelectNumber_locale::askAnew() {
  if (!AudioManager::Instance()->IsNewLocalizationLanguage()) return;
  engine::preferences().set("NumberLocalizeHelpDisplayed", 0);
  engine::preferences().set("isGameplayLocalize", "false");
}

// The flag isn't set here but in onFirstFrame.
void SelectNumber_locale::offer() {
  const Ref<StackManager> screens = StackManager::Instance();
  if (AudioManager::Instance()->IsNewLocalizationLanguage() && screens->isMenuInFront() &&
      engine::preferences().number("NumberLocalizeHelpDisplayed", 0) == 0)
    screens->SpawnUIScreen("SelectNumber_locale");
}
