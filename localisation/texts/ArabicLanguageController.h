#pragma once

#include "core/Singleton.h"
#include "core/language/Locale.h"
#include "engine/ui/Text.h"

/// Writes numbers in the digits of a language, when the parents have switched that on, and reads them back.
/// It also knows whether screens run from right to left.
class ArabicLanguageController : public Singleton<ArabicLanguageController> {
 public:
  /// The language is Arabic or Persian: layouts are mirrored.
  bool IsArabicLanguage = false;
  static inline Event<> LanguageChange;

  /// The number as a label shows it. `obj`, when there is one, keeps its value in Western digits.
  /// `IsGameplay` leaves it to the parents' switch; `isConvert` always writes the language's digits. A
  /// language without digits of its own gives the number back.
  std::string NumberConvertToArabic(const std::string& number, const Ref<Object>& obj, int IncreaseFontSize,
                                    bool IsGameplay, bool isConvert);
  std::string NumberConvertToArabic(const std::string& number, const std::string& locale,
                                    const Ref<Object>& obj, int IncreaseFontSize, bool IsGameplay,
                                    bool isConvert);
  /// What a label's number is in Western digits; its own text when it keeps none.
  static std::string GetEnglishNumber(const Object& obj);
  static std::string ConvertArabicNumberToEnglishNumber(std::string_view text);
  static std::string ConvertPersianNumberToEnglishNumber(std::string_view text);
  /// For a number that is missing; Arabic script turns the mark the other way.
  static std::string questionMark();
  /// Every digit of a label, whatever stands between them.
  void SetTablenamelocalization(engine::Text& setText, bool ignoreislocalize);

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void OnLocaleChanged(Locale locale);
};
