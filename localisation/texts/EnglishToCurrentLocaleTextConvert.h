#pragma once

#include "core/Engine.h"
#include "core/language/Locale.h"
#include "engine/ui/Text.h"

/// On a fixed number or equation of the menu: it follows the language and the parents' choice of digits.
class EnglishToCurrentLocaleTextConvert : public Component {
 public:
  /// In Western digits; what the label says when it is made.
  std::string EnglishNumber;

  void mainscreennumberchange();

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  void OnLocaleChanged(Locale) { mainscreennumberchange(); }
  std::string written(const std::string& number) const;

  Ref<engine::Text> thisText;
  Asset<engine::Font> defaultFont;
};
