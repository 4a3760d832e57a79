/*
 * Turns Western digits into those of a language and back. A number takes one of two ways: the
 * shaper for languages in Arabic script, or the texts "txt_" plus digit for others. Both ways end
 * in chosen(), which notes the Western number on the label and picks the form that is returned.
 * Apart from that, the class keeps the direction flag up to date, which layouts read when
 * LanguageChange is raised.
 */
#include "localisation/texts/ArabicLanguageController.h"

#include "core/ExtentionMenthods.h"
#include "core/language/LanguageFeatures.h"
#include "engine/text/Characters.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/HarfeloCore.h"
#include "localisation/texts/numberTextEngllishValue.h"

namespace {

/// Of the languages whose digits are written by the shaper.
int digitStyle(std::string_view code) {
  // Whatever is neither AR nor FA counts as Urdu, so callers check the language first.
  return code == "AR" ? HarfeloCore::ARABIC : code == "FA" ? HarfeloCore::PERSIAN : HarfeloCore::URDU;
}

/// Arabic-script digits grow a little and stand by their shape.
void fitLabel(const Ref<Object>& obj, int increase) {
  const Ref<engine::Text> text = obj ? obj->get<engine::Text>() : nullptr;
  if (!text) return;
  text->setAlignsByShape(true);
  text->setSize(text->size() + static_cast<float>(increase));
  text->setLargest(text->largest() + static_cast<float>(increase));
}

// The ten digits of a script follow one another in Unicode, so the distance from its zero is the
// value: U+0665 with zero at U+0660 gives 5. Whole characters are compared, since such a digit
// takes two bytes in UTF-8.
std::string withWesternDigits(std::string_view text, char32_t zero) {
  std::u32string result = engine::characters(text);
  for (char32_t& c : result)
    if (c >= zero && c <= zero + 9) c = U'0' + (c - zero);
  return engine::utf8(result);
}

/// 23 in Tamil is "two ten three".
template <class TextOf>
std::string inTens(const std::string& number, TextOf textOf) {
  const int value = ExtentionMenthods::TryParseInt(number, 0);
  // Outside 11 to 99 the number is looked up as a whole.
  if (value < 11 || value > 99) return textOf(number);
  const int tens = value / 10, units = value % 10;
  // A single ten isn't counted and a zero isn't spoken: 15 becomes "10" and "5", 20 becomes "2"
  // and "10".
  return (tens > 1 ? textOf(std::to_string(tens)) : "") + textOf("10") +
         (units ? textOf(std::to_string(units)) : "");
}

/// Nothing when the language lacks one of them.
template <class TextOf>
std::string digitByDigit(const std::string& number, TextOf textOf) {
  std::string result;
  for (const char c : number) {
    const bool isDigit = c >= '0' && c <= '9';
    const std::string written = isDigit ? textOf(std::string(1, c)) : std::string(1, c);
    // One missing digit gives up the whole number; chosen() then returns the Western form, so that
    // a label never mixes both kinds.
    if (written.empty()) return {};
    result += written;
  }
  return result;
}

/// Remembers on the label what it shows, and chooses between both ways to write it.
std::string chosen(const std::string& number, const std::string& written, const Ref<Object>& obj,
                   bool isWanted) {
  const Ref<numberTextEngllishValue> kept = obj ? Ref(obj->getOrAdd<numberTextEngllishValue>()) : nullptr;
  // Noted even when the Western form is returned, because GetEnglishNumber reads it from here.
  if (kept) kept->EnglishValue = number;
  if (written.empty() || !isWanted) return number;
  if (kept) kept->OtherLangValue = written;
  return written;
}

}  // namespace

void ArabicLanguageController::onActive() {
  LocaleManager::OnLocaleChangedEvent.add(this, &ArabicLanguageController::OnLocaleChanged);
  // Catches up with the language that was set before this object began to listen.
  OnLocaleChanged(LocaleManager::Instance()->currentLocale);
}

void ArabicLanguageController::onInactive() {
  LocaleManager::OnLocaleChangedEvent.remove(this, &ArabicLanguageController::OnLocaleChanged);
}

void ArabicLanguageController::OnLocaleChanged(Locale locale) {
  const bool isArabic = locale.languageLocale == "AR" || locale.languageLocale == "FA";
  // The flag is stored before the event is raised, so listeners already read the new direction. A
  // change from AR to FA raises nothing.
  if (std::exchange(IsArabicLanguage, isArabic) != isArabic) LanguageChange.raise();
}

std::string ArabicLanguageController::NumberConvertToArabic(const std::string& number, const Ref<Object>& obj,
                                                            int IncreaseFontSize, bool IsGameplay,
                                                            bool isConvert) {
  // With the switch off, AR and FA still get their own digits outside gameplay; the other
  // languages need isConvert for that as well.
  const bool isOn = LanguageFeatures::isGameplayLocalize();
  const std::string code = LocaleManager::Instance()->currentLocale.languageLocale;
  if (code == "AR" || code == "FA") {
    fitLabel(obj, IncreaseFontSize);
    const bool isWanted = isOn || !IsGameplay;
    // When the digits aren't wanted the shaper is spared; the empty text makes chosen() hand back
    // the number, still noting it on the label.
    return chosen(number, isWanted ? HarfeloCore::CorrectStringCustom(number, digitStyle(code)) : "", obj,
                  isWanted);
  }
  const auto textOf = [](const std::string& digit) {
    return LocaleManager::Instance()->GetTextFromID("txt_" + digit);
  };
  return chosen(number, digitByDigit(number, textOf), obj, isOn || (isConvert && !IsGameplay));
}

std::string ArabicLanguageController::NumberConvertToArabic(const std::string& number,
                                                            const std::string& locale, const Ref<Object>& obj,
                                                            int IncreaseFontSize, bool IsGameplay,
                                                            bool isConvert) {
  const bool isOn = LanguageFeatures::isGameplayLocalize();
  if (locale == "AR" || locale == "FA" || locale == "UR") {
    fitLabel(obj, IncreaseFontSize);
    const bool isWanted = isOn || !IsGameplay;
    return chosen(number, isWanted ? HarfeloCore::CorrectStringCustom(number, digitStyle(locale)) : "", obj,
                  isWanted);
  }
  const auto textOf = [&](const std::string& digit) {
    return LocaleManager::Instance()->GetTextFromIDByLocaleCode("txt_" + digit, locale);
  };
  const bool countsInTens = locale == "ML" || locale == "TA";
  // Outside Arabic script, isConvert is enough here even with the switch off, whatever IsGameplay
  // says.
  return chosen(number, countsInTens ? inTens(number, textOf) : digitByDigit(number, textOf), obj,
                isOn || isConvert);
}

std::string ArabicLanguageController::GetEnglishNumber(const Object& obj) {
  if (const auto kept = obj.get<numberTextEngllishValue>(); kept && !kept->EnglishValue.empty())
    return kept->EnglishValue;
  const Ref<engine::Text> text = obj.get<engine::Text>();
  return text ? text->string() : "";
}

std::string ArabicLanguageController::ConvertArabicNumberToEnglishNumber(std::string_view text) {
  return withWesternDigits(text, 0x660);
}
std::string ArabicLanguageController::ConvertPersianNumberToEnglishNumber(std::string_view text) {
  // Persian digits have a row of their own in Unicode, so the Arabic conversion above leaves them
  // as they are.
  return withWesternDigits(text, 0x6F0);
}

std::string ArabicLanguageController::questionMark() {
  const std::string& code = LocaleManager::Instance()->currentLocale.languageLocale;
  return ExtentionMenthods::isOneOf(code, {"AR", "FA", "UR"}) ? "؟" : "?";
}

void ArabicLanguageController::SetTablenamelocalization(engine::Text& setText, bool ignoreislocalize) {
  if (!ignoreislocalize && !LanguageFeatures::isGameplayLocalize()) return;
  std::string result;
  // The switch was dealt with above, so false and true ask for the language's digits in any case.
  // Without an object nothing is noted on the label and its size stays. The result replaces the
  // text, so after a change of language the text must be set anew before this is called again.
  for (const char c : setText.string())
    result += c >= '0' && c <= '9' ? NumberConvertToArabic(std::string(1, c), nullptr, 0, false, true)
                                   : std::string(1, c);
  setText.setString(result);
}
