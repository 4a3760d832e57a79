#pragma once

#include "engine/ui/Text.h"
#include "localisation/Locale.h"

/// Keeps the text on its object in the current language, and in that language's font. Templates name the text
/// by its id (txtID="txt_yes"); without one it is found from what the text says. What a language doesn't have
/// stays as the template has it.
class LocaleText_uGUI : public Component {
 public:
  std::string txtID;
  bool isUpdateFont = true;

  void CheckForText();
  void OnLocaleChanged(Locale locale);

 protected:
  void onCreate() override;
  void onActive() override;
  void onFirstFrame() override { CheckForText(); }
  void onInactive() override;

 private:
  Ref<engine::Text> thisText;
  /// The text's own, for languages without one.
  Asset<engine::Font> defaultFont;
};
