#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

/// On the very first start, where the device speaks another language than English: shall the game speak it as
/// well? Its voices are on their way from the moment that this opens.
class InitialLanguageSelect : public Popup {
 public:
  // Of the template
  Ref<engine::Text> HeadingLocalized, HeadingEnglish, EnglishText, OtherText;
  Ref<Object> btnContinue;
  /// English, and the device's language. Each shows a letter of its script.
  Ref<Object> LeftBox, RightBox;

  // When a toggle changes
  void DeviceLanguageSelect(Ref<Object> toggle);
  void EnglishlanguageSelect(Ref<Object> toggle);
  void OnContinueBtnClick(Ref<Object> button);

 protected:
  void onFirstFrame() override;
  void onInactive() override;

 private:
  void showLanguages();
  void choose(const Ref<Object>& toggle, const std::string& code);
  void showChoice();
  void takeChoice();

  std::string DeviceSystemLanguage, TappedItemCode;
};
