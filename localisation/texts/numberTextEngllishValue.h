#pragma once

#include "core/Engine.h"
#include "core/language/Locale.h"
#include "engine/ui/Text.h"

/// On a label that shows a number in the digits of the language: what it is in Western digits, for the modes
/// that speak and compare it. The label follows the language and the parents' choice of digits.
class numberTextEngllishValue : public Component {
 public:
  std::string EnglishValue, OtherLangValue;
  /// Of the template: where numbers stand close above each other, the language's own digits have this size,
  /// since many reach further up and down. 0 leaves them as large as Western ones.
  float sizeOfOwnDigits = 0;

  void onDigitLangChange(bool IsNumberEnglish);

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  void OnLocaleChanged(Locale) { writeAnew(); }
  void writeAnew();
  void chooseFont();

  Ref<engine::Text> currrentText;
  Asset<engine::Font> defaultFont;
  float defaultSize = 0;
};

/// A button that shows all numbers in Western digits, and in the language's own again.
class NumberdigitLangChange : public Component {
 public:
  static inline Event<bool> OnDigitLangChange;
  void OnButtonClick();

 private:
  bool isClickOnButton = true;
};
