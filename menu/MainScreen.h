#pragma once

#include "core/LiveInstance.h"
#include "core/language/Locale.h"
#include "core/screens/GrownUpGate.h"
#include "core/screens/ScreenManners.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "localisation/sound/PlayOnce.h"

namespace engine {
class Canvas;
class Raycaster;
}  // namespace engine

/// The main menu, at the bottom of the screen stack: the jungle school with a card for every mode that the
/// active child may play. A card closes the book and opens the round behind it, or asks first what to
/// practise.
class MainScreen : public Component, public LiveInstance<MainScreen>, public ScreenManners {
 public:
  // Of the template; each may be none
  Ref<Object> WhyItsFreeBtn, MoreAppButton, ZorbiRoomBtn, buttonSettings, btn_showCase, btnLanguage,
      btnWorksheet, btnVideo, UserNameLogo;
  /// On those that hold something new.
  Ref<Object> WhyItsFreeBadge, MoreAppBadge, _badgeShowCase;
  /// The digits that numbers are written in, where the language has its own: each kind as the one in use and
  /// as the other one.
  Ref<Object> mainPanel, btn_num1, btn_num2, text1, text2;
  /// Names the language.
  Ref<engine::Text> txtLogoText;
  /// Leaves on the wind, which stay away from a round.
  Ref<Object> WindLeafs;
  /// On the button of Zorbi's room: it can be fetched, is on its way, or has just come.
  Ref<Object> DownloadIconZorbiRoom, ProgressIconZorbiRoom, AlertIConZorbiRoom;
  /// Shown while a child is being picked.
  Ref<Object> userNameBlackBg;
  Ref<engine::Canvas> userChangePopup;
  Ref<engine::Raycaster> UserNameLogo_Raycaster;
  Ref<Object> SettingScreenHandClick;
  Ref<Object> FunMode_NewTag;
  Asset<engine::AudioClip> LogoAnimationSound;

  /// The cards, named after their modes, and the shelves that they stand on.
  std::vector<Ref<Object>> lstAllModeButtons;
  Ref<Object> Row_1, Row_2;
  /// On which the shelves hang.
  Ref<Object> Ropes;
  /// The mode that was chosen last.
  std::string ModeName;

  // Cards
  void SelectGameMode(Ref<Object> button);
  void onExamModeSelect(Ref<Object> button) { openSetUp(button, "Exam_Mode"); }
  void onLearnTableModeSelect(Ref<Object> button) { openSetUp(button, "LearnTable_Mode"); }
  void onLearnTimeTableModeSelect(Ref<Object> button) { SelectGameMode(button); }
  void onPracticsModeSelect(Ref<Object> button) { openSetUp(button, "Practics_Mode"); }

  // Buttons at the sides; those for grown-ups ask for one first
  void onSettingPressed(Ref<Object> button) { askGrownUp(button, GrownUpGate::Place::Home, 0.5f); }
  void onbtnLanguagePressed(Ref<Object> button) {
    askGrownUp(button, GrownUpGate::Place::SelectLangugage, 1);
  }
  void onYoutubePressed(Ref<Object> button) { askGrownUp(button, GrownUpGate::Place::HomeYoutube, 0.5f); }
  void OnWorksheetButtonClick(Ref<Object> button) { askGrownUp(button, GrownUpGate::Place::worksheet, 0.5f); }
  /// The way to what the child has won.
  void onShowCasePressed(Ref<Object> button);
  void onWhyItsFreePressed(Ref<Object> button);
  void onZorbiFriendsBtnPressed(Ref<Object> button);
  void OnZorbiRoomButtonClick(Ref<Object> button);
  void OnNumberButtonClick();

  /// Opens the page that says why the game is free.
  Ref<Object> UpdateResolution();
  /// The same, once its pictures are there, unless something else has come up.
  Sequence openStory();
  void ShowWorksheetScreen();
  /// Outside the game; an empty address does nothing.
  void OpenShop(const std::string& URL);
  /// The shop can be hidden for a child.
  void onMoreAppData();
  void UpdateLayoutGroup();
  /// Asks which digits it shall be, while the menu is in front.
  void ShowLocalizationHelp();
  void OnNumberLocalizationButtonClick();
  void UpdatenumberlocalizationText();

  /// The shop's sign says NEW on some of the first starts, until the child has been there and the game has
  /// been started again.
  static bool IsIconNewActiveForCurrentSession();
  static bool EvaluateMoreAppsShopGraphicUseShopNonAmazon() { return !IsIconNewActiveForCurrentSession(); }

  // Also for the list of fun modes, which asks the input gate first
  void pressCard(Object& card, float gateShutFor);
  /// The mode after which the card is named.
  void startMode(Object& card, float gateShutFor);

  /// Places the cards that are shown on the shelves, and shows the buttons that are wanted.
  void SetModeDisplayByRows();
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
  void openShopLink();

 protected:
  void onCreate() override;
  void onDestroy() override;
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;
  void onFrame() override { showRoomArriving(); }
  void onSizeChange() override { fitShelves(); }

 private:
  void press(Object& button);
  /// For a second, so that no second finger opens the list of children as well.
  void DisableUserNameLogo_Raycaster();
  Sequence onShowCase();
  Sequence openZorbiFriends();
  bool isOnTop() const;
  /// Shows the buttons at the sides that lead anywhere and aren't hidden for the child.
  void showSides();
  /// A hand shows parents their corner on some of the starts, until they have been there.
  void pointAtSettings();
  /// Pressed, and a grown-up is asked for.
  void askGrownUp(const Ref<Object>& button, GrownUpGate::Place place, float gateShutFor);
  Sequence after(float delay, std::function<void()> open);
  /// A grown-up has answered.
  void onGrownUp(GrownUpGate::Place place);
  void countStartForShop();
  void ShopButtonSelection();
  Sequence openRoom();
  /// When it was tapped and wasn't there yet.
  double roomWantedAt = -100;
  Sequence lookForRoom();
  void showRoomState();
  /// The ring on its button closes meanwhile.
  void showRoomArriving();
  void openSetUp(const Ref<Object>& button, const char* popup);
  std::vector<Ref<Object>> shownCards() const;
  /// Between Zorbi, the edge and the button for what the child has won; smaller where there is less room.
  void fitShelves();
  /// How far it is from that height, seen from the middle, down to the grown-ups' buttons, or to the edge.
  float roomAboveButtons(float from) const;
  /// On the ropes of the game's sign; a short shelf hangs by its ends.
  void hangShelves(float width, float zoom);
  void OnLocaleChanged(Locale);

  // While a round covers it
  void onGamePlayOpen(bool isOpen);
  /// Its landscape stays, behind what covers the rest.
  void onCovered(bool isCovered);
  void OnZorbiRoomRevampBundleDownload(bool downloaded);
  /// What stands at its edges slides in from beyond the nearest one, or waits there.
  void moveEdges(bool in);

  /// What stands at the menu's edges, and how high it rests.
  struct Edge {
    Ref<Object> element;
    float rest;
  };
  std::vector<Edge> edges_;
  /// From now on the characters greet each time the menu comes back.
  bool isStartCharacterIntro = false;
  std::string setUp_, ShopURL;
  /// The child has been to the shop in this run, while its sign said NEW.
  bool _moreAppsKeepIconNewForRestOfSession = false;
  /// Cards on the upper shelf and on the lower one.
  int above_ = 0, below_ = 0;
};
