#include "gameplay/GamePlayBackground.h"

#include "core/CurrentMode.h"
#include "core/screens/StackManager.h"
#include "engine/object/Log.h"
#include "engine/object/Template.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Preloading.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"

using namespace engine;

namespace {

constexpr int usualBackgrounds = 4;
const std::string folder = "Prefabs/GamePlayBackground/";

const Mode& mode() { return CurrentMode::Instance()->mode(); }

/// The one that follows the last in the usual order.
int nextUsual() {
  return std::max(preferences().number("LastDisplayGamePlayBG", 0), 0) % usualBackgrounds + 1;
}

std::string numbered(int number) { return "Background-" + std::to_string(number); }

/// The mode's own, or else the usual one whose turn it is.
int groundOr(int usual) { return mode().ground > 0 ? mode().ground : usual; }

/// What a visit begins with.
std::string firstName(int usual) {
  return numbered(mode().firstGround > 0 ? mode().firstGround : groundOr(usual));
}

std::string rewardAt(int turn) {
  switch (turn) {
    case 3:
      return "GoodJob";
    case 6:
      return "GiftBox";
    case 9:
      return "CollectSticker";
    case 0:
      return "StampCollection";
    default:
      return {};
  }
}

std::string pathOf(const std::string& reward) { return "Prefabs/GamePlayAnimation/" + reward; }

Asset<Template> templateOf(const std::string& name) { return resources().load<Template>(folder + name); }

/// Loads, bit by bit, what a background, a mode or a reward shows.
Sequence prepare(Asset<Template> scene) {
  if (!scene) co_return;
  // It waits out of sight until the round begins.
  const Ref<Object> board = scene->prototype().child("ModeGameplay/Main-Board");
  Preloading pictures(board ? *board : scene->prototype());
  co_await preload(std::move(pictures));
}

/// The pattern grows with the screen.
float widthOf(const Object& background) {
  const Placement& pattern = background.child("bg-Pattern")->placement();
  return pattern.size().x * pattern.scale().x;
}

void showIfThere(Object& background, std::initializer_list<const char*> names) {
  for (const char* name : names)
    if (const Ref<Object> part = background.child(std::string("bg-Pattern/") + name)) part->setActive(true);
}

}  // namespace

void GamePlayBackground::onActive() {
  GameplayCount = 1;
  chooseNumber();
  for (const Ref<Object>& child : object().children())
    if (child->activeSelf()) destroy(*child);
  Main_GamePlay_Background = show(firstName(GamePlayBG));
  start(prepareNext());
}

void GamePlayBackground::onInactive() {
  for (const Ref<Object>& child : object().children()) destroy(*child);
  prepared_ = preparedReward_ = nullptr;
  Main_GamePlay_Background = coming_ = nullptr;
}

void GamePlayBackground::chooseNumber() {
  GamePlayBG = nextUsual();
  preferences().set("LastDisplayGamePlayBG", GamePlayBG);
  GamePlayBG = groundOr(GamePlayBG);
}

Ref<Object> GamePlayBackground::show(const std::string& name) {
  const Ref<Object> made =
      StackManager::Instance()->SpawnPrefabFromResources(folder + name, false, nullptr, true);
  made->setParent(&object());
  ResetRectTransform(*made);
  return made;
}

Sequence GamePlayBackground::prepareFirst() {
  const Asset<Template> round = mode().pack.empty()
                                    ? resources().load<Template>(mode().templatePath())
                                    : GamePlayUI::modeInBundle(mode().pack, mode().packTemplate);
  co_await nextFrame();
  co_await prepare(round);
  const Asset<Template> first = templateOf(firstName(nextUsual()));
  co_await prepare(first);
  co_await seconds(5);  // and keeps it until it is shown
}

Sequence GamePlayBackground::prepareNext() {
  if (mode().staysInPlace()) co_return;
  co_await seconds(2);
  const std::string reward = rewardAt(GameplayCount % 12);
  const bool isReward = !reward.empty();
  prepared_ = templateOf(isReward ? "Background-GoodJob" : numbered(groundOr(nextUsual())));
  preparedReward_ = isReward ? resources().load<Template>(pathOf(reward)) : nullptr;
  co_await prepare(prepared_);
  co_await prepare(preparedReward_);
}

void GamePlayBackground::ResetRectTransform(Object& thisObject) {
  thisObject.placement().setAnchoredPosition({0, 0});
  thisObject.placement().setOffsets({0, 0}, {0, 0});
  thisObject.placement().setScale(1);
  thisObject.setActive(true);
}

bool GamePlayBackground::isNextStartGamePlay() {
  const int turn = GameplayCount % 12;
  log::trace("gameplaycount", turn);
  NextScreenName = rewardAt(turn);
  return NextScreenName.empty();
}

Ref<Object> GamePlayBackground::nextBackground(bool isRound) {
  if (!isRound) {
    if (mode().ground == 6 || mode().ground == 7) showIfThere(*Main_GamePlay_Background, {"Wall"});
    return show("Background-GoodJob");
  }
  const std::string name = numbered(GamePlayBG);
  if (mode().ground == 0 || Main_GamePlay_Background->name() == "Background-GoodJob") return show(name);
  // As it was, with all that has been shown on it.
  const Ref<Object> same = copy(*Main_GamePlay_Background, &object());
  same->setName(name + "_1");
  ResetRectTransform(*same);
  return same;
}

Sequence GamePlayBackground::MoveGamePlayBackground() {
  const Ref<GamePlayUI> host = GamePlayUI::Instance();
  const double time = LionSpineAnimationController::Instance()->LionTransationTime;
  const float way = widthOf(*Main_GamePlay_Background);
  host->XpositionMove = way;
  const bool isRound = isNextStartGamePlay();
  if (isRound) {
    chooseNumber();
    host->StartCurrentMode();
  } else {
    host->MoveCurrentMode(NextScreenName);
  }
  ++GameplayCount;
  co_await seconds(0.25);

  coming_ = nextBackground(isRound);
  placeSideBySide(0);
  co_await seconds(0.5);

  tweenNumber(0, 1, time, bind([this](float part) { placeSideBySide(part); })).ease(Ease::Linear);
  log::trace("Main_GamePlay_Background = ", Main_GamePlay_Background->name());
  once(*this, "SoundChangeEventFire", time * 0.5);
  co_await seconds(time + 0.5);

  destroy(*Main_GamePlay_Background);
  Main_GamePlay_Background = std::exchange(coming_, nullptr);
  start(prepareNext());
  co_await nextFrame();
  // The other rewards begin by themselves.
  if (isRound || NextScreenName == "GoodJob") host->StartGamePlay();
}

void GamePlayBackground::placeSideBySide(float part) {
  passed_ = part;
  if (!Main_GamePlay_Background || !coming_) return;
  const float width = widthOf(*Main_GamePlay_Background);
  Main_GamePlay_Background->placement().setAnchoredPosition({-width * part, 0});
  coming_->placement().setAnchoredPosition({width * (1 - part), 0});
}

void GamePlayBackground::onSizeChange() {
  if (!coming_) return;
  canvases().layOut();  // both grounds get their new width
  placeSideBySide(passed_);
}

void GamePlayBackground::SoundChangeEventFire() { GamePlayUI::Instance()->onMusicChangeCalled(); }

void GamePlayBackgroundDisable::onActive() {
  const int id = CurrentMode::Instance()->gameMode;
  if (id == 1 || id == 2 || id == 3 || id == 6 || id == 8)
    showIfThere(object(), {"RightBanches", "LefttBanches"});
  if (id == 1 || id == 2) showIfThere(object(), {"calender", "clock"});
}
