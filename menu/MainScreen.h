#pragma once

#include "core/LiveInstance.h"
#include "core/language/Locale.h"
#include "core/screens/ScreenManners.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "localisation/sound/PlayOnce.h"

/// The main menu, at the bottom of the screen stack: the jungle school with a card for every mode that the
/// active child may play. A card closes the book and opens the round behind it, or asks first what to
/// practise.
class MainScreen : public Component, public LiveInstance<MainScreen>, public ScreenManners {
 public:
  // Of the template; each may be none
  Ref<Object> WhyItsFreeBtn, MoreAppButton, buttonSettings, btn_showCase, btnLanguage, UserNameLogo;
  /// Leaves on the wind, which stay away from a round.
  Ref<Object> WindLeafs;
  /// On the button of Zorbi's room: it can be fetched, is on its way, or has just come.
  Ref<Object> DownloadIconZorbiRoom, ProgressIconZorbiRoom, AlertIConZorbiRoom;
  /// Shown while a child is being picked.
  Ref<Object> userNameBlackBg;
  Ref<engine::Canvas> userChangePopup;
  Ref<engine::Raycaster> UserNameLogo_Raycaster;
  Ref<Object> SettingScreenHandClick;
  Ref<Object> Multiplication_NewTag, MultiplicationNegative_NewTag, FunMode_NewTag;
  Asset<engine::AudioClip> LogoAnimationSound;

  /// The cards, named after their modes, and the shelves that they stand on.
  std::vector<Ref<Object>> lstAllModeButtons;
  Ref<Object> Row_1, Row_2;
  /// The mode that was chosen last.
  std::string ModeName;

  // Cards
  void SelectGameMode(Ref<Object> button);
  void onExamModeSelect(Ref<Object> button) { openSetUp(button, "Exam_Mode"); }
  void onLearnTableModeSelect(Ref<Object> button) { openSetUp(button, "LearnTable_Mode"); }
  void onLearnTimeTableModeSelect(Ref<Object> button) { SelectGameMode(button); }
  void onPracticsModeSelect(Ref<Object> button) { openSetUp(button, "Practics_Mode"); }

  /// The way to what the child has won.
  void onShowCasePressed(Ref<Object> button);

  // Also for the list of fun modes, which asks the input gate first
  void pressCard(Object& card, float gateShutFor);
  /// The mode after which the card is named.
  void startMode(Object& card, float gateShutFor);

  /// Places the cards that are shown on the shelves; the caller runs it.
  Sequence SetModeDisplayByRows(float delay);
  void SetNewTagForFunMode();
  void ButtonClickParticles(Object& button);
  void MainButtonClickSound();
  Sequence PlayClip(Asset<engine::AudioClip> clip, float delay);

  /// False keeps the quit question away, since something else is open.
  bool OnBackButton();
  Back goBack() override { return OnBackButton() ? Back::Leaves : Back::Stays; }
  void SetBadgeAnimation();
  void setCharacterAnimationInMainScreen(Object& characterObject, std::string_view placeName);

  // Called by name
  void StartGame();
  void CallOtherSpineAnim();
  void openChosenSetUp();
  void wakeUp();
  void letNameBeTouched();

 protected:
  void onCreate() override;
  void onDestroy() override;
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;
  void onSizeChange() override { fitShelves(); }

 private:
  void press(Object& button);
  /// For a second, so that no second finger opens the list of children as well.
  void DisableUserNameLogo_Raycaster();
  Sequence onShowCase();
  void openSetUp(const Ref<Object>& button, const char* popup);
  std::vector<Ref<Object>> shownCards() const;
  /// Between Zorbi, the edge and the button for what the child has won; smaller where there is less room.
  void fitShelves();
  void onVisibleModeChange() { start(SetModeDisplayByRows(1)); }
  void OnLocaleChanged(Locale) { start(SetModeDisplayByRows(0)); }

  // While a round covers it
  void onGamePlayOpen(bool isOpen);
  void OnZorbiRoomRevampBundleDownload(bool downloaded);
  /// What stands at its edges slides in from below, or waits there.
  void moveEdges(bool in);

  /// From now on the characters greet each time the menu comes back.
  bool isStartCharacterIntro = false;
  std::string setUp_;
  /// Cards on the upper shelf and on the lower one.
  int above_ = 0, below_ = 0;
};
