/*
 * Keeps the open screens and popups in a stack whose last entry counts as the one in front, and
 * tells listeners by name what is shown. Opening reuses an object that exists already or makes one
 * from a template, then pushes it. Going back usually closes a popup at once, but a full screen
 * stays on the stack during the book animation until MainScreenEnable takes it off; leaving_ marks
 * it meanwhile. Apart from the stack, it opens the rating link and slides the menu's edge elements
 * in.
 */
#include "core/StackManager.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"
#include "core/GameUIController.h"
#include "core/InputController.h"
#include "engine/object/Log.h"
#include "engine/object/Template.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "gameplay/GamePlayUI.h"
#include "localisation/BackgroundMusicController.h"
#include "menu/MainScreen.h"
#include "parents/Setting_Panel_New.h"
#include "parents/ShopController.h"
#include "playareas/ZorbiRoomAnimations.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {
constexpr const char* onBoardingName = "OnBoardingHelpPopup";

/// The last part of a path.
std::string lastOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }
}  // namespace

void StackManager::onCreate() {
  // A missing count reads as 1 here and as 0 in onActive; both are below 2, so the help stays
  // until a stored count reaches 2.
  if (preferences().number("OnBoardingSpwnedCount", 1) >= 2) removeOnBoarding();
}

void StackManager::onActive() {
  InputController::OnBackButtonPressedEvent.add(this, &StackManager::OnBackButtonPressed);
  if (CharacterIntro) CharacterIntro->setActive(true);
  log::trace(preferences().number("OnBoardingSpwnedCount", 1), "  : pref start on boaridng");
  if (preferences().number("OnBoardingSpwnedCount", 0) >= 2) removeOnBoarding();
}

void StackManager::onInactive() {
  InputController::OnBackButtonPressedEvent.remove(this, &StackManager::OnBackButtonPressed);
}

void StackManager::removeOnBoarding() {
  if (!onBoardingScreen) onBoardingScreen = world().find(onBoardingName);
  if (onBoardingScreen) destroy(*onBoardingScreen);
}

// The stack

void StackManager::announce(bool isStatus, const Ref<Object>& screen) {
  if (screen) OnScreenStatusUpdatedEvent.raise(isStatus, screen->name());
}

// A screen that is held already keeps its place and isn't moved to the top, yet it is announced
// again.
void StackManager::PushScreen(Object& PushObject) {
  const Ref<Object> screen = PushObject;
  if (std::find(GameWindowStack.begin(), GameWindowStack.end(), screen) == GameWindowStack.end())
    GameWindowStack.push_back(screen);
  announce(true, screen);
}

// Only takes the entry off; hiding or destroying the object is left to the caller.
Ref<Object> StackManager::PopScreeen() {
  if (GameWindowStack.empty()) return nullptr;
  const Ref<Object> top = GameWindowStack.back();
  GameWindowStack.pop_back();
  return top;
}

Ref<Object> StackManager::PeekScreen() const {
  return GameWindowStack.empty() ? nullptr : GameWindowStack.back();
}

std::string StackManager::GetPeekScreenName() const {
  const Ref<Object> top = PeekScreen();
  return top ? top->name() : std::string();
}

// The result points into prespawedScreens, so it holds only while that list is unchanged. None
// means that the screen was made from a template or is the help.
const PrespawedScreen* StackManager::GetPrespawnedScreenData(const Ref<Object>& screenObject) const {
  for (const PrespawedScreen& screen : prespawedScreens)
    if (screenObject && screen.screenObject == screenObject) return &screen;
  return nullptr;
}

void StackManager::EventFireForScreenChange(bool isFromDropDown) {
  if (isFromDropDown)
    OnScreenStatusUpdatedEvent.raise(true, "Dropdown List");
  else
    announce(true, PeekScreen());
}

// Opening

Ref<Object> StackManager::SpawnUIScreen(const std::string& _screenName, bool, bool, bool NormalCanvas) {
  // The help comes first because it has its own way of opening; without its object the name is
  // looked up like any other.
  if (_screenName == onBoardingName && onBoardingScreen) return openOnBoarding();
  const auto known =
      std::find_if(prespawedScreens.begin(), prespawedScreens.end(), [&](const PrespawedScreen& screen) {
        return screen.screenObject && screen.screenName() == _screenName;
      });
  if (known == prespawedScreens.end()) return openTemplate(_screenName, NormalCanvas);

  if (_screenName == "GamePlay") ReleaseAllMemeory();
  const Ref<Object> screen = known->screenObject;
  const bool isHeld =
      std::find(GameWindowStack.begin(), GameWindowStack.end(), screen) != GameWindowStack.end();
  screen->setActive(true);
  // Must run before the push, or the top would be the new screen itself. Only a full screen hides
  // what was in front; a popup leaves it visible. One that is held already hides nothing.
  if (const Ref<Object> top = PeekScreen(); known->isScreen && !isHeld && top) top->setActive(false);
  PushScreen(*screen);
  return screen;
}

Ref<Object> StackManager::openOnBoarding() {
  onBoardingScreen->setActive(true);
  // Last among its siblings, so that it is drawn over them.
  onBoardingScreen->setSiblingIndex(onBoardingScreen->parent()->childCount());
  const bool isHeld =
      std::find(GameWindowStack.begin(), GameWindowStack.end(), onBoardingScreen) != GameWindowStack.end();
  if (!isHeld) PushScreen(*onBoardingScreen);
  return onBoardingScreen;
}

Ref<Object> StackManager::openTemplate(const std::string& name, bool normalCanvas) {
  log::error("SpawnUIScreen: ", name);
  const Asset<Template> screenTemplate = resources().load<Template>("Prefabs/UIScreens/" + name);
  // Thrown before anything is made or pushed, so the stack is unchanged by an unknown name.
  if (!screenTemplate) throw DataError("there is no screen \"" + name + "\"");
  const Ref<GameUIController> ui = GameUIController::Instance();
  // Made where it stands in no scene's canvas yet: who looks for one there has to look again later.
  const Ref<Object> screen = screenTemplate->make();
  // Going back compares names, and MainScreenEnable opens a screen anew by its name, so it has to
  // match the template's file.
  screen->setName(name);
  screen->setParent(&(normalCanvas ? ui->NormalCanvas : ui->UICanvas)->object());
  ExtentionMenthods::ResetRectTransform(*screen);
  screen->setActive(true);
  ExtentionMenthods::OnWindowSpawned(*screen);
  PushScreen(*screen);
  return screen;
}

Ref<Object> StackManager::SpawnPrefabFromResources(const std::string& path, bool setUIParent,
                                                   const Ref<Object>& localTransform, bool SpawnIfDuplicate) {
  // Duplicates are found by the last part of the path: "Effects/Star" looks for an object "Star",
  // and a path without a slash is taken whole.
  if (!SpawnIfDuplicate && world().find(lastOf(path))) return nullptr;
  log::trace("SpawnPrefabFromResources: ", path);
  const Asset<Template> prefab = resources().load<Template>(path);
  const Ref<Object> made = prefab->make();
  made->setName(prefab->prototype().name());
  // Without a parent it is returned as made, neither placed nor activated. Otherwise
  // localTransform must not be none.
  if (!setUIParent) return made;
  made->setParent(&*localTransform);
  ExtentionMenthods::ResetRectTransform(*made);
  made->setActive(true);
  return made;
}

// Pictures, sounds and templates that nobody uses are let go of by themselves.
void StackManager::ReleaseAllMemeory() {}

// Going back

bool StackManager::doAllowPerformBack(const Ref<Object>& window) {
  if (window->name() == "MainScreen")
    return !MainScreen::Instance() || MainScreen::Instance()->OnBackButton();
  if (window->name() == "GamePlay") return !GamePlayUI::Instance() || GamePlayUI::Instance()->OnBackButton();
  return true;
}

void StackManager::dropGoneScreens() {
  while (!GameWindowStack.empty() && !GameWindowStack.back()) GameWindowStack.pop_back();
}

void StackManager::OnBackButtonPressed(bool ignoreTouch) {
  // ignoreTouch lets code go back while input is locked, as the quit popup does.
  if (!InputController::canInput() && !ignoreTouch) return;
  const Ref<Object> top = PeekScreen();
  // A screen that is gone shows nothing, but must not block the way for ever.
  if (!top) return dropGoneScreens();
  // On its way back already.
  if (top == leaving_) return;
  const PrespawedScreen* known = GetPrespawnedScreenData(top);
  if (known && known->isScreen)
    backFromFullScreen(top);
  else
    backFromPopup(top);
}

void StackManager::backFromFullScreen(const Ref<Object>& top) {
  if (!doAllowPerformBack(top)) return;
  if (top->name() == "MainScreen") {
    SpawnUIScreen("QuitConfirmPopup");
  } else {
    // From here until MainScreenEnable, further steps back on this screen are ignored. The 1.7 s
    // input lock covers the 1.2 s wait and a little of the next screen.
    leaving_ = top;
    GameUIController::Instance()->ShowBookAnimation(false);
    InputController::Instance()->DisableInputForDelay(1.7f);
    // The string has to match the method's name.
    once(*this, "MainScreenEnable", 1.2);
  }
  announce(true, PeekScreen());
}

void StackManager::backFromPopup(const Ref<Object>& top) {
  if (!doAllowPerformBack(top)) return;
  const Ref<ZorbiRoomAnimations> room = ZorbiRoomAnimations::Instance();
  const Ref<Setting_Panel_New> settings = Setting_Panel_New::Instance();
  // Inside one of the room's other states, or on a page of the settings other than Home, going
  // back leads one level up within the popup, and the stack stays as it is.
  if (top->name() == "ZorbiRoomRewamp" && room &&
      ZorbiRoomAnimations::ZorbiState != ZorbiRoomAnimations::ZorbiRoom) {
    room->OnCloseButtonPressed(nullptr);
  } else if (top->name() == "Setting_Panel" && settings &&
             settings->currentActiveScreen != Setting_Panel_New::Home) {
    settings->DeviceBackCall();
  } else {
    PopScreeen();
    // Noted before the object is destroyed, since its name is needed afterwards.
    const bool isRoom = top->name() == "ZorbiRoomRewamp";
    destroy(*top);
    if (isRoom) announce(false, PeekScreen());
  }
  const Ref<Object> next = PeekScreen();
  if (next && next->name() == onBoardingName) {
    next->setActive(true);
    InputController::Instance()->IsIntialHelpEnable = true;
  }
  announce(true, next);
}

void StackManager::MainScreenEnable() {
  // Taking leaving_ and clearing it in one step lets going back work again.
  const Ref<Object> left = leaving_ ? std::exchange(leaving_, nullptr) : PeekScreen();
  // Erased by value, not popped: a popup may have been pushed on top during the wait and must
  // stay.
  std::erase(GameWindowStack, left);
  // Only hidden, because a full screen in the list of existing ones is shown again later.
  if (left) left->setActive(false);
  dropGoneScreens();
  const Ref<Object> next = PeekScreen();
  if (!next) return;
  // A copy, since the object may be destroyed before the name is used.
  const std::string name = next->name();
  if (!GetPrespawnedScreenData(next) && next != onBoardingScreen) {
    // It is made anew, and its old copy must not stay below it.
    PopScreeen();
    destroy(*next);
  }
  // With MainScreen below GamePlay, both existing objects, GamePlay is gone from the stack by now;
  // MainScreen is still held, so this activates and announces it without a second entry.
  SpawnUIScreen(name);
  for (const char* menu :
       {"MainScreen", "ModeSelection_Beads", "ModeSelection_LearnNumber", "LetterSelection"})
    if (name == menu) start(BackgroundMusicController::Instance()->MainMenuBackgroundMusic());
}

// Rating, and the menu's corners

void StackManager::OpenRateUS() {
  if (!MultiUserController::Instance()->IsRateUsFlowEnable()) return;
  Preferences& stored = preferences();
  stored.set("RateUsDone", 1);
  const std::string link = GameUIController::Instance()->RateUsURL;
  ShopController::OpenExternalURL(link);
  log::error("RateUsURL:: ", link);
  // Set as soon as the link has been handed over; nothing here learns whether a rating was given.
  stored.set("ShouldShowNativeReview", 0);
  stored.set("IsReviewFlowCompleted", 1);
  stored.set("IsNativeReviewRequested", 0);
}

namespace {

/// An element at the menu's edge, and where it rests; it comes from below the screen.
struct Corner {
  Ref<Object> element;
  Vec2 rest;
  // The slide in keeps the element's current x and uses only the y of rest.
  bool keepsX = false;
};

// Read afresh on each call, since the menu may not exist; then the list is empty and both
// animations do nothing.
std::vector<Corner> corners() {
  const Ref<MainScreen> menu = MainScreen::Instance();
  if (!menu) return {};
  const Ref<Object> whyFree = menu->WhyItsFreeBtn ? menu->WhyItsFreeBtn->parent() : nullptr;
  return {{whyFree, {0, -100}, true},       {menu->MoreAppButton, {0, 0}, true},
          {menu->buttonSettings, {-5, 3}},  {menu->btn_showCase, {-112, 3}},
          {menu->btnLanguage, {-391, 103}}, {menu->UserNameLogo, {0, 0}, true}};
}

}  // namespace

void StackManager::MainScreenButtonsAnimtionOnEnable() {
  for (const Corner& corner : corners()) {
    if (!corner.element) continue;
    const Vec2 rest{corner.keepsX ? corner.element->placement().anchoredPosition().x : corner.rest.x,
                    corner.rest.y};
    // The element is captured by value because the list of corners is gone when the tween ends.
    tweenPosition(corner.element, rest, 0.4).ease(Ease::Linear).onComplete(bind([element = corner.element] {
      GameUIController::Instance()->Object_Scale_Animation(element, 0);
    }));
  }
}

void StackManager::MainScreenButtonsAnimtionOnDisable() {
  // Buttons are put at their resting x, so buttonSettings waits at (-5, -500) and later rises
  // straight to (-5, 3).
  for (const Corner& corner : corners())
    if (corner.element) corner.element->placement().setAnchoredPosition({corner.rest.x, -500});
}
