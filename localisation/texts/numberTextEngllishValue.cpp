/*
 * Keeps a number label in step with the language and the choice of digits. While active it listens
 * to three events: two lead to writeAnew, which picks the font and converts EnglishValue once
 * more, and the third swaps between the two stored strings. The button's static event reaches the
 * active labels without knowing them.
 */
#include "localisation/texts/numberTextEngllishValue.h"

#include "core/language/LanguageFeatures.h"
#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"

void numberTextEngllishValue::onCreate() {
  // Font and size are noted before chooseFont changes them; they are what it goes back to. Without
  // a text, currrentText stays null and the writing methods return early.
  currrentText = object().get<engine::Text>();
  if (!currrentText) return;
  defaultFont = currrentText->font();
  defaultSize = currrentText->size();
  chooseFont();
}

void numberTextEngllishValue::onActive() {
  NumberdigitLangChange::OnDigitLangChange.add(this, &numberTextEngllishValue::onDigitLangChange);
  LocaleManager::OnLocaleChangedEvent.add(this, &numberTextEngllishValue::OnLocaleChanged);
  LanguageFeatures::GameplayLocalization.add(this, &numberTextEngllishValue::writeAnew);
  writeAnew();
}

void numberTextEngllishValue::onInactive() {
  NumberdigitLangChange::OnDigitLangChange.remove(this, &numberTextEngllishValue::onDigitLangChange);
  LocaleManager::OnLocaleChangedEvent.remove(this, &numberTextEngllishValue::OnLocaleChanged);
  LanguageFeatures::GameplayLocalization.remove(this, &numberTextEngllishValue::writeAnew);
}

void numberTextEngllishValue::chooseFont() {
  const bool isOwn = LanguageFeatures::isGameplayLocalize();
  // Back to the template's font first, or that of an earlier language would stay when isOwn is
  // false.
  currrentText->setFont(defaultFont);
  if (isOwn) LocaleManager::Instance()->ChangeFontForText(*currrentText);
  if (sizeOfOwnDigits > 0) currrentText->setSize(isOwn ? sizeOfOwnDigits : defaultSize);
}

void numberTextEngllishValue::writeAnew() {
  // A missing text gives an empty string, so the return below also guards chooseFont.
  const std::string shown = currrentText ? currrentText->string() : "";
  // The label may say something else by now.
  if (shown.empty() || (shown != EnglishValue && shown != OtherLangValue)) return;
  chooseFont();
  currrentText->setString(
      ArabicLanguageController::Instance()->NumberConvertToArabic(EnglishValue, object(), 0, true, false));
}

void numberTextEngllishValue::onDigitLangChange(bool IsNumberEnglish) {
  if (!currrentText) return;
  LocaleManager::Instance()->ChangeFontForText(*currrentText);
  currrentText->setString(IsNumberEnglish || OtherLangValue.empty() ? EnglishValue : OtherLangValue);
}

void NumberdigitLangChange::OnButtonClick() {
  // The first click raises true and shows Western digits, the second raises false and brings the
  // others back.
  OnDigitLangChange.raise(isClickOnButton);
  isClickOnButton = !isClickOnButton;
}
