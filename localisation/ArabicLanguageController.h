#pragma once

#include "core/Singleton.h"

/// Writes numbers in the digits of the current language.
class ArabicLanguageController : public Singleton<ArabicLanguageController> {
 public:
  bool IsArabicLanguage = false;
  static inline Event<> LanguageChange;

  /// The number in the current language's digits; kept on `obj`, so that its value can be read back.
  std::string NumberConvertToArabic(const std::string& number, const Ref<Object>& obj, int IncreaseFontSize,
                                    bool IsGameplay, bool isConvert);
  /// What a label's number is in Western digits; the label's own text when it shows none.
  std::string GetEnglishNumber(const Object& obj) const;
};
