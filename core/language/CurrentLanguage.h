#pragma once

#include <string_view>

#include "core/language/Locale.h"

/// Which language the game speaks, for the floors below the list of languages. The LocaleManager keeps it.
class CurrentLanguage {
 public:
  /// Without a code when there is none.
  static inline engine::PerGame<Locale> locale;

  static const std::string& code() { return locale->languageLocale; }
  /// By code, as "EN".
  static bool isOneOf(std::initializer_list<std::string_view> codes) {
    return std::find(codes.begin(), codes.end(), code()) != codes.end();
  }
  /// Does it write numbers its own way?
  static bool hasOwnDigits() {
    return isOneOf({"TE", "KN", "TH", "BN", "PA", "MR", "NE", "AR", "GU", "FA", "HI"});
  }
};
