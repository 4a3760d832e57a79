#pragma once

#include "core/Engine.h"
#include "engine/ui/Text.h"

/// On a label that shows a number in the digits of the language: what it is in Western digits, for the modes
/// that speak and compare it.
class numberTextEngllishValue : public Component {
 public:
  std::string EnglishValue, OtherLangValue;

  void onDigitLangChange(bool IsNumberEnglish);

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  Ref<engine::Text> currrentText;
};

/// A button that shows all numbers in Western digits, and in the language's own again.
class NumberdigitLangChange : public Component {
 public:
  static inline Event<bool> OnDigitLangChange;
  void OnButtonClick();

 private:
  bool isClickOnButton = true;
};
