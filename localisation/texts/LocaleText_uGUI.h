#pragma once

#include "core/language/Locale.h"
#include "engine/ui/Text.h"

/// Keeps the text on its object in the current language, and in that language's font. Templates name the text
/// by its id (txtID="txt_yes"); without one it is found from what the text says. What a language doesn't have
/// stays as the template has it.
class LocaleText_uGUI : public Component {
 public:
  std::string txtID;
  bool isUpdateFont = true;

  void CheckForText();
  virtual void OnLocaleChanged(Locale locale);

 protected:
  void onCreate() override;
  void onActive() override;
  void onFirstFrame() override { CheckForText(); }
  void onInactive() override;

  Ref<engine::Text> thisText;

 private:
  /// The text's own, for languages without one.
  Asset<engine::Font> defaultFont;
};

/// The same for texts with numbers in them, which follow the parents' choice of digits too.
class LocaleText_uGUI_Custom : public LocaleText_uGUI {
 public:
  bool NumberLocalize = false;
  void OnLocaleChanged(Locale locale) override;

 protected:
  void onActive() override;
  void onInactive() override;
};
