#pragma once

#include "core/language/Locale.h"
#include "core/screens/Popup.h"
#include "core/screens/ScreenManners.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

/// The list of languages to choose from: first those that are spoken in the device's country, then all
/// others. A tap shows how the screen reads in that language, and Continue takes it. On the very first launch
/// leaving in any other way continues in English.
class SelectLanguagePopup : public Popup, public ScreenManners {
 public:
  // Of the template
  Ref<Object> Content_Filtered, Content_All, ScrollContent, CloneObject;
  Ref<Object> btnContinue, btnOtherLang, btnEnglishLang, btnFeedback;
  Ref<engine::Text> Title, title_filtered, title_All;
  Ref<Object> topShadow, bottomShadow;
  Ref<engine::ScrollView> scroll;
  Colour selectedMainColor, SelectedSubColor, defaultMainColor, defaultSubColor;

  void OnButtonLanguageItemClick(Ref<Object> item);
  void OnButtonEnglishLangClick(Ref<Object> button);
  void OnButtonOtherLangClick(Ref<Object> button);
  void OnContinueButtonClick(Ref<Object> button);
  void OnBackbuttonClicked(Ref<Object> button);
  void onTranslationFeedbackButtonClicked(Ref<Object> button);
  void OnScrollValueChanged();
  /// The device's back key on the very first launch.
  void OnBackButton();
  bool takesBackKey() override;

  // Called by name
  void OnClose() { close(true); }
  void ScrollToSelectedItem();

 protected:
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  void FillLanguagesButtons();
  void GenerateLanguageBlock(const Locale& locale, Object& grid);
  void SetSelectedItem(const std::string& code);
  void showOn(Object& bigButton, const Locale& locale) const;
  void mark(Object& grid, const std::string& code) const;
  void bringForward(const std::string& code) const;
  void applyChoice();
  void OnDownloadAssetBundle(std::string pack);

  std::string detectedRegion;
  /// "EN" or another code.
  std::string chosen_ = "EN", otherSelectedCode;
};
