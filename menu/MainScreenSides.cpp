#include "content/AssetDeliveryGoogleController.h"
#include "core/Constants.h"
#include "core/GameUIController.h"
#include "core/language/LanguageFeatures.h"
#include "core/motion/Squash.h"
#include "core/screens/GrownUpGate.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/ParentsRoute.h"
#include "core/screens/Parting.h"
#include "core/screens/PressedButton.h"
#include "core/screens/ScreenPreparation.h"
#include "core/screens/StackManager.h"
#include "core/screens/WebPage.h"
#include "engine/object/Template.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "menu/MainScreen.h"
#include "profiles/MenuButton.h"

// What stands around the cards: the ways to the child's treasures, to Zorbi's room and to the shop, the
// buttons for grown-ups, their badges, and the choice of digits.

using namespace engine;

namespace {

using Content = AssetDeliveryGoogleController;

constexpr const char *shopStarts = "ZorbiFriendBtnShopIconLaunchCount",
                     *shopVisited = "ZorbiFriendBtnShopIconEverClicked";

void show(const Ref<Object>& thing, bool shown) {
  if (thing) thing->setActive(shown);
}

/// Between the fifth start and the fifteenth, every other one.
bool isShopNewToday() {
  const int starts = preferences().number(shopStarts, 0);
  return starts >= 5 && starts <= 15 && starts % 2 == 1;
}

}  // namespace

bool MainScreen::isOnTop() const { return StackManager::Instance()->PeekScreen() == &object(); }

void MainScreen::showSides() {
  show(ZorbiRoomBtn, MenuButton::room.isShown());
  show(btnVideo, !ParentsRoute::youTubeURL().empty());
  onMoreAppData();
  showRoomState();
  fitShelves();
}

// For grown-ups

void MainScreen::pointAtSettings() {
  const int start = preferences().number("CurrentLaunchCountForInitalHelp", 0);
  // Whoever was asked for stars a while ago may be asked anew.
  if (start >= preferences().number("ShowEnjoyingGamePopupInSettingScreen", 2) &&
      preferences().number("DisLikeCounter", 0) <= 1 && Constants::IsRatingPossible())
    for (const char* key : {"isDislikeHandRateUs", "IsRateUsHandShow", "ShowRateUsPopupInSettingScreen"})
      preferences().set(key, 0);
  const auto isZero = [](const char* key) { return preferences().number(key, 0) == 0; };
  const bool isNew = isZero("DisLikeCounter") && isZero("RateUsDone") && isZero("IsSettingScreenOpenAnyTime");
  if (isNew && start % 2 == 0) show(SettingScreenHandClick, true);
}

void MainScreen::askGrownUp(const Ref<Object>& button, GrownUpGate::Place place, float gateShutFor) {
  if (!pressed(button, gateShutFor)) return;
  show(SettingScreenHandClick, false);
  DisableUserNameLogo_Raycaster();
  start(after(0.4f, [place] { GrownUpGate::open(place); }));
}

Sequence MainScreen::after(float delay, std::function<void()> open) {
  co_await seconds(delay);
  // Something else may have come up since the press.
  if (isOnTop()) open();
}

void MainScreen::onGrownUp(GrownUpGate::Place place) {
  using Place = GrownUpGate::Place;
  switch (place) {
    case Place::WhyItsFree:
      UpdateResolution();
      break;
    case Place::worksheet:
      ShowWorksheetScreen();
      break;
    case Place::HomeYoutube:
      OpenShop(ParentsRoute::youTubeURL());
      break;
    case Place::ShopScreen:
    case Place::ShopStoreBook:
      OpenShop(ParentsRoute::Instance()->ShopUrlToRedirect);
      break;
    default:
      break;
  }
}

void MainScreen::onWhyItsFreePressed(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  DisableUserNameLogo_Raycaster();
  start(openStory());
}

Sequence MainScreen::openStory() {
  co_await prepareScreen("AboutUs_Popup", 0.4f);
  // Something else may have come up since the press.
  if (isOnTop()) UpdateResolution();
}

Ref<Object> MainScreen::UpdateResolution() {
  preferences().set("BadgeForWhyItsFree", 1);
  show(WhyItsFreeBadge, false);
  show(StackManager::Instance()->onBoardingScreen, false);
  return StackManager::Instance()->SpawnUIScreen("AboutUs_Popup");
}

void MainScreen::ShowWorksheetScreen() { StackManager::Instance()->SpawnUIScreen("workSheetPopup"); }

void MainScreen::OpenShop(const std::string& URL) {
  if (URL.empty()) return;
  ShopURL = URL;
  once(*this, "openShopLink", 0.5);
}

void MainScreen::openShopLink() { openPage(ShopURL); }

// What the child has won

void MainScreen::onShowCasePressed(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  DisableUserNameLogo_Raycaster();
  start(onShowCase());
}

Sequence MainScreen::onShowCase() {
  co_await prepareScreen("StickerScreen", 0.4f);
  // Something else may have come up since the press.
  if (!isOnTop()) co_return;
  // Once the stickers have been seen, they aren't new any more.
  if (preferences().number("IsNewStickers", 0) == 0) preferences().set("IsNewStickers", 1);
  show(_badgeShowCase, false);
  StackManager::Instance()->SpawnUIScreen("StickerScreen");
}

// The shop

bool MainScreen::IsIconNewActiveForCurrentSession() {
  const bool wasNew = Instance() && Instance()->_moreAppsKeepIconNewForRestOfSession;
  return isShopNewToday() && (preferences().number(shopVisited, 0) == 0 || wasNew);
}

void MainScreen::countStartForShop() {
  preferences().set(shopStarts, preferences().number(shopStarts, 0) + 1);
  ShopButtonSelection();
}

void MainScreen::ShopButtonSelection() {
  if (!MoreAppButton) return;
  show(MoreAppButton->child("Icon_New"), IsIconNewActiveForCurrentSession());
}

void MainScreen::onZorbiFriendsBtnPressed(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  _moreAppsKeepIconNewForRestOfSession = IsIconNewActiveForCurrentSession();
  preferences().set(shopVisited, 1);
  start(openZorbiFriends());
}

Sequence MainScreen::openZorbiFriends() {
  co_await prepareScreen("ShopPopUp", 0.35f);
  // Something else may have come up since the press.
  if (isOnTop()) StackManager::Instance()->SpawnUIScreen("ShopPopUp");
}

void MainScreen::onMoreAppData() {
  const bool hasShop = MenuButton::shop.isShown();
  show(MoreAppButton, hasShop);
  UpdateLayoutGroup();
  SetBadgeAnimation();
  if (!WhyItsFreeBtn) return;
  Placement& row = WhyItsFreeBtn->parent()->parent()->placement();
  row.setAnchoredPosition({hasShop ? 418.f : 205.f, row.anchoredPosition().y});
}

void MainScreen::UpdateLayoutGroup() { show(WhyItsFreeBtn, MenuButton::story.isShown()); }

void MainScreen::SetBadgeAnimation() {
  const auto isUnseen = [](const char* key) { return preferences().number(key, 0) == 0; };
  show(WhyItsFreeBadge, isUnseen("BadgeForWhyItsFree"));
  // Its sign says it already.
  show(MoreAppBadge, isUnseen("BadgeForMoreAppChild") && !IsIconNewActiveForCurrentSession());
  if (isUnseen("IsNewStickers")) show(_badgeShowCase, true);
}

// Zorbi's room

void MainScreen::OnZorbiRoomButtonClick(Ref<Object> button) {
  if (pressed(button, 0.9f)) start(openRoom());
}

Sequence MainScreen::openRoom() {
  constexpr float untilSquashed = 0.75f;
  if (StackManager::hasScreen(roomScreen)) {
    co_await prepareScreen(roomScreen, untilSquashed);
    Content::Instance()->dropDamaged(Content::zorbiRoom());
  } else {
    co_await seconds(untilSquashed);
  }
  if (!StackManager::hasScreen(roomScreen)) {
    // It may have been cleared away since it came.
    preferences().set("isNewZorbiRoomAvilable", 0);
    Content::Instance()->bring(Content::zorbiRoom());
    roomWantedAt = engine::clock().now();
    showRoomState();
    co_return;
  }
  if (!isOnTop()) co_return;
  preferences().set("isnewZorbiRoomOpened", 1);
  showRoomState();
  fadeFromHere();
  StackManager::Instance()->SpawnUIScreen(roomScreen);
}

void MainScreen::OnZorbiRoomRevampBundleDownload(bool downloaded) {
  log::trace("Zorbi's room ", downloaded ? "is here" : "didn't arrive");
  if (downloaded) preferences().set("isNewZorbiRoomAvilable", 1);
  showSides();
  // Who has just tapped it is still waiting in front of it.
  constexpr double patience = 10;
  const bool isAwaited = engine::clock().now() - std::exchange(roomWantedAt, -patience) < patience;
  if (downloaded && isAwaited && isOnTop()) start(openRoom());
}

Sequence MainScreen::lookForRoom() {
  // The list of packs may still be on its way, above all during the first run.
  for (double pause = 1; !MenuButton::room.isThere(); pause *= 2) {
    co_await seconds(pause);
    if (MenuButton::room.isThere()) showSides();
  }
}

void MainScreen::showRoomState() {
  const bool isHere = preferences().number("isNewZorbiRoomAvilable", 0) == 1;
  const bool isComing = !isHere && Content::zorbiRoom().isRequested;
  show(ProgressIconZorbiRoom, isComing);
  show(DownloadIconZorbiRoom, !isHere && !isComing);
  show(AlertIConZorbiRoom, isHere && preferences().number("isnewZorbiRoomOpened", 0) == 0);
}

void MainScreen::showRoomArriving() {
  if (!ProgressIconZorbiRoom || !Content::zorbiRoom().isRequested) return;
  // The start of the game asks for it, too.
  if (!ProgressIconZorbiRoom->activeSelf()) showRoomState();
  // From the first moment on there is something to see.
  constexpr float begin = 0.1f;
  const float arrived = Content::Instance()->progressOf(Content::zorbiRoom());
  ProgressIconZorbiRoom->child("Ring")->get<Image>()->setFillAmount(begin + (1 - begin) * arrived);
}

// Digits

void MainScreen::UpdatenumberlocalizationText() {
  LocaleManager& languages = *LocaleManager::Instance();
  if (txtLogoText) {
    txtLogoText->setString(languages.currentLocale.languageTitle);
    languages.ChangeFontForText(*txtLogoText);
  }
  if (!mainPanel) return;
  mainPanel->setActive(AudioManager::Instance()->IsNewLocalizationLanguage());
  if (!mainPanel->activeSelf()) return;
  const std::string sample = text1->get<Text>()->string();
  for (const Ref<Object>& own : {btn_num2->child("Text"), text2}) {
    Text& label = *own->get<Text>();
    label.setString(sample);
    ArabicLanguageController::Instance()->SetTablenamelocalization(label, true);
    languages.ChangeFontForText(label);
  }
  OnNumberLocalizationButtonClick();
}

void MainScreen::OnNumberLocalizationButtonClick() {
  if (!mainPanel) return;
  const bool isOwn = LanguageFeatures::isGameplayLocalize();
  btn_num1->setActive(!isOwn);
  text1->setActive(isOwn);
  btn_num2->setActive(isOwn);
  text2->setActive(!isOwn);
}

void MainScreen::OnNumberButtonClick() {
  if (!isOnTop() || !InputController::canInput()) return;
  AudioManager::Instance()->PlayButtonClickSound();
  ShowLocalizationHelp();
}

void MainScreen::ShowLocalizationHelp() {
  if (isOnTop()) StackManager::Instance()->SpawnUIScreen("SelectNumber_locale");
}

// While something else needs the place

void MainScreen::moveEdges(bool in) {
  if (edges_.empty())
    for (const Ref<Object>& element :
         {WhyItsFreeBtn ? WhyItsFreeBtn->parent()->parent() : nullptr, MoreAppButton, ZorbiRoomBtn,
          buttonSettings, btn_showCase, btnLanguage, mainPanel, UserNameLogo})
      if (element) edges_.push_back({element, element->placement().anchoredPosition().y});
  for (const auto& [element, rest] : edges_) {
    if (!element) continue;
    killTweens(*element);  // it may still be coming in
    if (in) {
      tweenY(element, rest, 0.4).ease(Ease::Linear).onComplete(bind([element = element] {
        squashRound(element);
      }));
      continue;
    }
    Placement& place = element->placement();
    const float toLowerEdge = place.anchorMin().y * element->parent()->placement().size().y;
    const bool isAbove = place.anchorMin().y > 0.5f;
    place.setAnchoredPosition({place.anchoredPosition().x, isAbove ? 200 : -500 - toLowerEdge});
  }
}
