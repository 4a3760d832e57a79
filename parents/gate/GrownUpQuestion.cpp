#include "parents/gate/GrownUpQuestion.h"

#include "core/ExtentionMenthods.h"
#include "core/language/LanguageFeatures.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;

namespace {

constexpr const char* digitTexts[] = {"txt_digit_Zero",  "txt_digit_One",  "txt_digit_Two", "txt_digit_Three",
                                      "txt_digit_Four",  "txt_digit_Five", "txt_digit_Six", "txt_digit_Seven",
                                      "txt_digit_Eight", "txt_digit_Nine"};

/// "seven, two, two, nine"
std::string inWords(const std::string& digits, const std::string& language) {
  const bool isArabicScript = ExtentionMenthods::isOneOf(language, {"AR", "FA", "UR"});
  std::string words;
  for (const char digit : digits)
    words += (words.empty()    ? ""
              : isArabicScript ? "، "
                               : ", ") +
             LocaleManager::Instance()->GetTextFromIDByLocaleCode(digitTexts[digit - '0'], language);
  return words;
}

/// Arabic and Persian read a sum from the right, as in a round.
std::string withDigitsOf(const std::string& language, const std::string& sum) {
  std::string written = ExtentionMenthods::isOneOf(language, {"AR", "FA"}) ? "\u200F" : "";
  for (const char c : sum)
    written += c < '0' || c > '9' ? std::string(1, c)
                                  : ArabicLanguageController::Instance()->NumberConvertToArabic(
                                        std::string(1, c), language, nullptr, 0, true, false);
  return written;
}

}  // namespace

GrownUpQuestion::Kind GrownUpQuestion::chosen() {
  const int kind = preferences().number("GrownUpNumtype", Words);
  return kind < Words || kind > Multiplication ? Words : static_cast<Kind>(kind);
}

void GrownUpQuestion::choose(Kind kind) { preferences().set("GrownUpNumtype", kind); }

GrownUpQuestion GrownUpQuestion::sum(Kind kind, int a, int b) {
  const std::string& times = LanguageFeatures::MultiplicationSign;
  const std::string sign = kind == Addition ? "+" : kind == Subtraction ? "−" : times;
  const int result = kind == Addition ? a + b : kind == Subtraction ? a - b : a * b;
  return {kind, std::to_string(a) + " " + sign + " " + std::to_string(b) + " =", std::to_string(result)};
}

GrownUpQuestion GrownUpQuestion::drawn(Kind kind) {
  if (kind == Words) {
    std::string digits;
    for (int i = 0; i < 4; ++i) digits += std::to_string(engine::random().whole(0, 10));
    return {kind, digits, digits};
  }
  if (kind == Multiplication) {
    const int first = engine::random().whole(2, 6), second = engine::random().whole(2, 5);
    return sum(kind, first, second < first ? second : second + 1);
  }
  const int first = engine::random().whole(5, 10);
  return sum(kind, first, engine::random().whole(1, 5));
}

GrownUpQuestion GrownUpQuestion::example(Kind kind) {
  switch (kind) {
    case Addition:
      return sum(kind, 5, 2);
    case Subtraction:
      return sum(kind, 3, 1);
    case Multiplication:
      return sum(kind, 2, 3);
    default:
      return {Words, "1234", "1234"};
  }
}

std::string GrownUpQuestion::in(const std::string& language) const {
  return kind_ == Words ? inWords(text_, language) : withDigitsOf(language, text_);
}

void GrownUpQuestion::write(Text& inGame, Text& onDevice) const {
  const std::string game = upperCase(CurrentLanguage::code()),
                    device = upperCase(LocaleManager::DeviceSystemLanguage);
  inGame.setString(in(game));
  LocaleManager::Instance()->ChangeFontForText(inGame);
  const bool differs = game != device && (kind_ == Words || LanguageFeatures::isGameplayLocalize());
  onDevice.object().setActive(differs);
  if (!differs) return;
  onDevice.setString("(" + in(device) + ")");
  LocaleManager::Instance()->ChangeFontForText(onDevice, true);
}
