#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Text.h"

/// The voices that the family didn't wait for on the first start have come: does it want the game in that
/// language now? Asked once.
class PreferedLangugaeDownloadedPopup : public Popup {
 public:
  // Of the template
  Ref<engine::Text> txtTitle, buttonLeft_text_main, buttonLeft_text_sub;

  void onOtherLanguageClick(Ref<Object> button);
  void onEnglishLanguageClick(Ref<Object> button);

 protected:
  void onFirstFrame() override;

 private:
  std::string downloadedLanguage = "EN";
};
