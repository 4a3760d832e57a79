#include "core/screens/StackManager.h"

#include <algorithm>
#include <limits>

#include "core/Constants.h"
#include "core/ExtentionMenthods.h"
#include "core/GameUIController.h"
#include "core/effects/ParticleSpawner.h"
#include "core/screens/InputController.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/ParentsRoute.h"
#include "core/screens/Parting.h"
#include "core/screens/ScreenManners.h"
#include "core/screens/WebPage.h"
#include "engine/object/Log.h"
#include "engine/object/Template.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Storey.h"

using namespace engine;

namespace {
constexpr const char* onBoardingName = "OnBoardingHelpPopup";
/// Of all siblings.
constexpr int last = std::numeric_limits<int>::max();

/// The last part of a path.
std::string lastOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }

Asset<Template> templateAt(const std::string& path) {
  Asset<Template> found = resources().load<Template>(path);
  if (!found) throw DataError("there is no template \"" + path + "\"");
  return found;
}

/// A screen's component may stand on its root or below it.
Ref<ScreenManners> mannersOf(const Ref<Object>& screen) { return screen->getBelow<ScreenManners>(); }

/// What the back key does to a screen.
ScreenManners::Back goBackIn(const Ref<Object>& screen) {
  const Ref<ScreenManners> manners = mannersOf(screen);
  return manners ? manners->goBack() : ScreenManners::Back::Leaves;
}
}  // namespace

void StackManager::onCreate() {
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
  if (onBoardingScreen)
    log::trace("Onboarding not null");
  else
    onBoardingScreen = world().find(onBoardingName);
  if (onBoardingScreen) destroy(*onBoardingScreen);
}

// The stack

void StackManager::announce(bool isStatus, const Ref<Object>& screen) {
  if (screen) OnScreenStatusUpdatedEvent.raise(isStatus, screen->name());
}

bool StackManager::holds(const Ref<Object>& screen) const {
  return std::find(GameWindowStack.begin(), GameWindowStack.end(), screen) != GameWindowStack.end();
}

void StackManager::PushScreen(Object& PushObject) {
  const Ref<Object> screen = PushObject;
  if (!holds(screen)) GameWindowStack.push_back(screen);
  announce(true, screen);
}

Ref<Object> StackManager::PopScreeen() {
  if (GameWindowStack.empty()) return nullptr;
  const Ref<Object> top = GameWindowStack.back();
  GameWindowStack.pop_back();
  return top;
}

void StackManager::RemoveScreen(Object& screen) {
  const bool wasOnTop = PeekScreen() == &screen;
  std::erase(GameWindowStack, Ref<Object>(screen));
  destroy(screen);
  if (wasOnTop) announce(true, PeekScreen());
}

Ref<Object> StackManager::PeekScreen() const {
  return GameWindowStack.empty() ? nullptr : GameWindowStack.back();
}

std::string StackManager::GetPeekScreenName() const {
  const Ref<Object> top = PeekScreen();
  return top ? top->name() : std::string();
}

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
  if (_screenName == onBoardingName && onBoardingScreen) return openOnBoarding();
  const auto known =
      std::find_if(prespawedScreens.begin(), prespawedScreens.end(), [&](const PrespawedScreen& screen) {
        return screen.screenObject && screen.screenName() == _screenName;
      });
  if (known == prespawedScreens.end()) return openTemplate(_screenName, NormalCanvas);

  if (_screenName == "GamePlay") ReleaseAllMemeory();
  const Ref<Object> screen = known->screenObject;
  const bool isFull = known->isScreen;
  // It may put itself on the stack in this step.
  screen->setActive(true);
  if (const Ref<Object> top = PeekScreen(); isFull && top && !holds(screen)) top->setActive(false);
  PushScreen(*screen);
  return screen;
}

bool StackManager::hasScreen(const std::string& name) { return PlaceOfScreen(name).isThere(); }

Ref<Object> StackManager::openOnBoarding() {
  if (!holds(onBoardingScreen)) liftAboveOthers(*onBoardingScreen);
  onBoardingScreen->setActive(true);
  onBoardingScreen->setSiblingIndex(last);
  if (const Ref<ScreenManners> pages = mannersOf(onBoardingScreen)) pages->opened();
  if (!holds(onBoardingScreen)) PushScreen(*onBoardingScreen);
  return onBoardingScreen;
}

Ref<Object> StackManager::openTemplate(const std::string& name, bool normalCanvas) {
  log::trace("SpawnUIScreen: ", name);
  const Asset<Template> pattern = PlaceOfScreen(name).load();
  if (!pattern) throw DataError("there is no screen \"" + name + "\"");
  const Ref<GameUIController> ui = GameUIController::Instance();
  Object& canvas = (normalCanvas ? ui->NormalCanvas : ui->UICanvas)->object();
  const Ref<Object> screen = pattern->make(&canvas);
  screen->setName(name);
  ExtentionMenthods::ResetRectTransform(*screen);
  liftAboveOthers(*screen);
  screen->setActive(true);
  ExtentionMenthods::OnWindowSpawned(*screen);
  PushScreen(*screen);
  return screen;
}

void StackManager::liftAboveOthers(Object& popup) const {
  // More than any screen needs for what lies over each other on it.
  constexpr int storey = 100;
  int highest = 0;
  for (const Ref<Object>& screen : GameWindowStack)
    if (const Ref<Storey> own = screen ? screen->get<Storey>() : nullptr)
      highest = std::max(highest, own->lift());
  popup.getOrAdd<Storey>().setLift(highest + storey);
  popup.getOrAdd<Canvas>().setOverridesSorting(true);
  popup.getOrAdd<Raycaster>();
}

Ref<Object> StackManager::SpawnPrefabFromResources(const std::string& path, bool setUIParent,
                                                   const Ref<Object>& localTransform, bool SpawnIfDuplicate) {
  if (!SpawnIfDuplicate && world().find(lastOf(path))) return nullptr;
  log::trace("SpawnPrefabFromResources: ", path);
  const Asset<Template> prefab = templateAt(path);
  const Ref<Object> made = prefab->make();
  made->setName(prefab->prototype().name());
  if (!setUIParent) return made;
  made->setParent(&*localTransform);
  ExtentionMenthods::ResetRectTransform(*made);
  made->setActive(true);
  return made;
}

void StackManager::ReleaseAllMemeory() { releaseUnused(); }

// Going back

void StackManager::dropGoneScreens() {
  while (!GameWindowStack.empty() && !GameWindowStack.back()) GameWindowStack.pop_back();
}

void StackManager::OnBackButtonPressed(bool ignoreTouch) {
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
  if (goBackIn(top) != ScreenManners::Back::Leaves) return;
  if (top->name() == "MainScreen") {
    SpawnUIScreen("QuitConfirmPopup");
  } else {
    leaving_ = top;
    cancel(*this, "MainScreenEnable");
    GameUIController::Instance()->ShowBookAnimation(false);
    InputController::Instance()->DisableInputForDelay(1.7f);
    once(*this, "MainScreenEnable", 1.2);
  }
  announce(true, PeekScreen());
}

void StackManager::backFromPopup(const Ref<Object>& top) {
  const ScreenManners::Back wanted = goBackIn(top);
  if (wanted == ScreenManners::Back::Stays) return;
  if (wanted == ScreenManners::Back::Leaves) {
    // A hasty hand clicks twice: the second click isn't meant for what lay beneath.
    if (InputController::canInput()) InputController::Instance()->DisableInputForDelay(0.5f);
    fadeFromHere();
    PopScreeen();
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
  dropGoneScreens();
  const Ref<Object> left = leaving_ ? std::exchange(leaving_, nullptr) : PeekScreen();
  if (!left) return;
  left->setActive(false);
  // What stood on it is gone after this frame.
  delayedCalls().once(0, bind([this] {
                        if (ParticleSpawner::ParticlePool) ParticleSpawner::ParticlePool->clear();
                        ReleaseAllMemeory();
                      }));
  if (left != PeekScreen()) return leaveBelow(left);
  PopScreeen();
  dropGoneScreens();
  const Ref<Object> next = PeekScreen();
  if (!next) return;
  const std::string name = next->name();
  if (!GetPrespawnedScreenData(next) && next != onBoardingScreen) {
    // It is made anew, and its old copy must not stay below it.
    PopScreeen();
    destroy(*next);
  }
  SpawnUIScreen(name);
  announceMenu(name);
}

void StackManager::leaveBelow(const Ref<Object>& left) {
  const auto place = std::find(GameWindowStack.begin(), GameWindowStack.end(), left);
  const Ref<Object> next = place == GameWindowStack.begin() ? nullptr : *std::prev(place);
  GameWindowStack.erase(place);
  if (!next) return;
  next->setActive(true);
  announceMenu(next->name());
}

void StackManager::announceMenu(const std::string& name) {
  if (ExtentionMenthods::isOneOf(
          name, {"MainScreen", "ModeSelection_Beads", "ModeSelection_LearnNumber", "LetterSelection"}))
    OnMenuReturnedEvent.raise(name);
}

// Rating

void StackManager::OpenRateUS() {
  if (!Constants::IsRatingPossible()) return;
  Preferences& stored = preferences();
  stored.set("RateUsDone", 1);
  const std::string link = ParentsRoute::Instance()->RateUsURL;
  openPage(link);
  log::trace("RateUsURL:: ", link);
  stored.set("ShouldShowNativeReview", 0);
  stored.set("IsReviewFlowCompleted", 1);
  stored.set("IsNativeReviewRequested", 0);
}
