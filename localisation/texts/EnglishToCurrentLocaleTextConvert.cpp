/*
 * Rebuilds a label from its Western original whenever the language or the switch for digits
 * changes. The original stays in EnglishNumber and is never replaced by what is shown, so each
 * change starts from the same characters. The text is cut into numbers and single characters;
 * numbers go through ArabicLanguageController, the rest is copied.
 */
#include "localisation/texts/EnglishToCurrentLocaleTextConvert.h"

#include "core/language/LanguageFeatures.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"

namespace {
bool isDigit(char c) { return c >= '0' && c <= '9'; }
}  // namespace

void EnglishToCurrentLocaleTextConvert::onCreate() {
  thisText = object().get<engine::Text>();
  defaultFont = thisText->font();
  // A value that is already set wins. Otherwise the label must be read here, before its digits are
  // replaced.
  if (EnglishNumber.empty()) EnglishNumber = thisText->string();
}

void EnglishToCurrentLocaleTextConvert::onActive() {
  LocaleManager::OnLocaleChangedEvent.add(this, &EnglishToCurrentLocaleTextConvert::OnLocaleChanged);
  LanguageFeatures::GameplayLocalization.add(this,
                                             &EnglishToCurrentLocaleTextConvert::mainscreennumberchange);
  mainscreennumberchange();
}

void EnglishToCurrentLocaleTextConvert::onInactive() {
  LocaleManager::OnLocaleChangedEvent.remove(this, &EnglishToCurrentLocaleTextConvert::OnLocaleChanged);
  LanguageFeatures::GameplayLocalization.remove(this,
                                                &EnglishToCurrentLocaleTextConvert::mainscreennumberchange);
}

std::string EnglishToCurrentLocaleTextConvert::written(const std::string& number) const {
  const std::string& code = LocaleManager::Instance()->currentLocale.languageLocale;
  // The increase of 0 matters: this runs at every change, and any other value would let the label
  // grow each time.
  return ArabicLanguageController::Instance()->NumberConvertToArabic(number, code, thisText->object(), 0,
                                                                     true, false);
}

void EnglishToCurrentLocaleTextConvert::mainscreennumberchange() {
  const Locale& language = LocaleManager::Instance()->currentLocale;
  const bool isOn = LanguageFeatures::isGameplayLocalize();
  // The label's own font returns when the switch is off or the language brings none.
  thisText->setFont(isOn && language.LanguageFont ? language.LanguageFont : defaultFont);
  std::string shown;
  for (std::size_t i = 0; i < EnglishNumber.size();) {
    // "12.5+3" is cut into "12.5", "+" and "3"; a point belongs to a number only after a digit.
    std::size_t end = i + 1;
    if (isDigit(EnglishNumber[i]))
      while (end < EnglishNumber.size() && (isDigit(EnglishNumber[end]) || EnglishNumber[end] == '.')) ++end;
    const std::string token = EnglishNumber.substr(i, end - i);
    // The Arabic mark also lets an equation run from right to left, as it is read there.
    if (token == "?" && ArabicLanguageController::Instance()->IsArabicLanguage)
      shown += "؟";
    else
      shown += isOn && isDigit(token[0]) ? written(token) : token;
    i = end;
  }
  thisText->setString(shown);
  if (isOn) thisText->setBold(true);
}
