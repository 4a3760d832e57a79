/*
 * Switches number labels between Western digits and those of the language. The button raises one
 * static event, and the labels that are active at that moment set their font and text from their
 * two stored values.
 */
#include "localisation/numberTextEngllishValue.h"

#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"

void numberTextEngllishValue::onCreate() {
  currrentText = object().get<engine::Text>();
  if (currrentText && engine::preferences().text("isGameplayLocalize") == "true")
    LocaleManager::Instance()->ChangeFontForText(*currrentText);
}

void numberTextEngllishValue::onActive() {
  NumberdigitLangChange::OnDigitLangChange.add(this, &numberTextEngllishValue::onDigitLangChange);
}

void numberTextEngllishValue::onInactive() {
  NumberdigitLangChange::OnDigitLangChange.remove(this, &numberTextEngllishValue::onDigitLangChange);
}

void numberTextEngllishValue::onDigitLangChange(bool IsNumberEnglish) {
  if (!currrentText) return;
  LocaleManager::Instance()->ChangeFontForText(*currrentText);
  // Without a text in the language's digits the Western one stays.
  currrentText->setString(IsNumberEnglish || OtherLangValue.empty() ? EnglishValue : OtherLangValue);
}

void NumberdigitLangChange::OnButtonClick() {
  OnDigitLangChange.raise(isClickOnButton);
  // It starts as true, so the first click shows Western digits and the second goes back.
  isClickOnButton = !isClickOnButton;
}
