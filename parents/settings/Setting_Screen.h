#pragma once

#include "core/LiveInstance.h"
#include "core/language/Locale.h"
#include "engine/animation/Skeleton.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

/// The settings tab of the parents' panel: the switches of the child that plays now, the greeting of the
/// device, and the ways to the parents' smaller screens. When another child is chosen it shows that one's
/// switches; only a touch changes any.
class Setting_Screen : public Component, public LiveInstance<Setting_Screen> {
 public:
  // Of the template
  Ref<engine::Toggle> toggle_Music, toggle_Sound, toggle_VerbalPraise, IsHintShowEverytimeBtn,
      toggle_ReportGenerate, toggle_CharacterIntro;
  /// Its children "Option-1" to "Option-3" show one of their looks.
  Ref<Object> numberRangeOption;
  /// The ways to the child and the language, with their names.
  Ref<engine::Text> childName, textSelectLangTitle, textDeviceTitle, textCurrentLang;
  /// Says that more children can be added there, until somebody has tried.
  Ref<Object> addChild;
  /// The columns of the page, and what is shared out between them.
  Ref<Object> left, right;
  std::vector<Ref<Object>> ways;
  /// Of the ways: two that are shown only while they lead somewhere, and our story.
  Ref<Object> stars, translationError, story;
  Ref<engine::Skeleton> Father, Mother;

  // Switches
  void onMusicClick(Ref<Object> toggle);
  void onSoundClick(Ref<Object> toggle);
  void onVerbalPraiseClick(Ref<Object> toggle) { store(toggle, "isVerbalPraise", "0", "1"); }
  void onShowHintEveryTimeBtnON(Ref<Object> toggle) { store(toggle, "IsHintShowEverytime", "1", "0"); }
  void onReportGenerateClick(Ref<Object> toggle) { store(toggle, "isReportGenerate", "0", "1"); }
  void onCharacterIntroClick(Ref<Object> toggle);
  void onNumbesrRangeOptionsClick(Ref<Object> option);

  // Ways to other screens
  void onAddChildClick(Ref<Object> button);
  void onSelectLanguageClick(Ref<Object> button) { openFrom(button, "SelectLanguagePopup"); }
  void onReportCardClick(Ref<Object> button) { openFrom(button, "ReportCard"); }
  void onVisibleModeClick(Ref<Object> button) { openFrom(button, "VisibleMode"); }
  void spawnHideMainScreenButtonPopUp(Ref<Object> button) { openFrom(button, "HideScreenButtons"); }
  void spawnGrownUPScreenModifyPopUp(Ref<Object> button) { openFrom(button, "ModifyGrownUpScreen"); }
  void onReportTranslationErrorClick(Ref<Object> button);
  void OnVideoButtonPressed(Ref<Object> button);
  void onReviewClick(Ref<Object> button);
  /// By the program after which the button is named.
  void onShareClick(Ref<Object> button);

 protected:
  void onCreate() override { takeInstance(*this); }
  void onActive() override;
  void onInactive() override;

 private:
  void showWays();
  /// What the child's file says, or the device.
  void OnSetDefaultSettings();
  void SetLanguageTexts(Locale);
  /// The switch was touched, not set by this page.
  bool isTouched();
  void store(const Ref<Object>& toggle, const char* key, const char* on, const char* off);
  void showOption(int number);
  void openFrom(const Ref<Object>& button, std::string screen);
  Sequence openChildren();
  Sequence openStars();
  Sequence shareLater(std::string app);
  Sequence greet();

  bool isEnableToClick = false;
  int clicknumberRangeOption = 1;
};
