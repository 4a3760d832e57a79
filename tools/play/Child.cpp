#include "tools/play/Child.h"

#include <stdexcept>

#include "core/CurrentMode.h"
#include "core/GameUIController.h"
#include "core/Modes.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "core/startup/GameAssetManager.h"
#include "engine/object/Resources.h"
#include "engine/object/World.h"
#include "engine/platform/Packs.h"
#include "engine/ui/Button.h"
#include "gameplay/GamePlayBackground.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/Round.h"
#include "profiles/MultiUserController.h"
#include "tools/play/Answers.h"
#include "tools/play/ChildMaths.h"

using namespace engine;

bool Child::waitForMenu() {
  return driver_.waitUntil([&] { return driver_.find("MainScreen") && InputController::canInput(); }, 30);
}

const Bundle& Child::fetch(const std::string& pack) {
  const Packs::Request request = packs().retrieveBundle(pack);
  driver_.waitForArrival([&request] { return request->done(); });
  if (!request->bundle()) throw std::runtime_error("the pack " + pack + " can't be fetched");
  return *world().first<GameAssetManager>()->AssetBundles().emplace(pack, request->bundle()).first->second;
}

bool Child::choose(const std::string& mode) {
  if (const std::string_view pack = modeNamed(mode).pack; !pack.empty()) fetch(std::string(pack));
  driver_.waitUntil([] { return InputController::canInput(); });
  if (const auto& open = answersOf(mode).open)
    open(driver_);
  else
    driver_.tap("Cards/" + mode);
  return waitForQuestion();
}

bool Child::waitForQuestion() {
  return driver_.waitUntil(
             [] {
               const Ref<GamePlayUI>& host = GamePlayUI::Instance();
               return host && host->currentGameMode && InputController::canInput() && !host->isDragObject;
             },
             30) &&
         believesBoard();
}

bool Child::believesBoard() {
  std::string wrong;
  // What has just been answered may still be changing.
  const auto isTrue = [&] {
    wrong.clear();
    for (const std::string& equation : equationsOnBoard())
      if (!*maths::holds(equation)) wrong = equation;
    return wrong.empty();
  };
  if (!driver_.waitUntil(isTrue, 2)) throw std::runtime_error("the board says " + wrong);
  return true;
}

void Child::answer(bool right) { answersOf(CurrentMode::Instance()->gameModeName).give(driver_, right); }

bool Child::solve() {
  constexpr int longest = 150;
  if (!waitForQuestion()) return false;
  const int asked = answersOf(CurrentMode::Instance()->gameModeName).asked;
  const auto isSolved = [] { return GamePlayUI::Instance()->currentGameMode->get<Round>()->isSolved(); };
  for (int answered = 0; asked == Answers::untilSolved ? !isSolved() : answered < asked; ++answered) {
    if (!waitForQuestion()) return false;
    if (answered == longest) throw std::runtime_error("right answers don't count");
    answer(true);
  }
  return true;
}

bool Child::waitForNext() {
  return driver_.waitUntil(
             [&] {
               const Ref<Object> next = driver_.find("Next/NextButton");
               return next && InputController::canInput() && next->get<Button>()->interactable();
             },
             30) &&
         believesBoard();
}

bool Child::next() {
  if (!waitForNext()) return false;
  driver_.tap("Next/NextButton");
  if (!waitForQuestion()) return false;
  if (GamePlayUI::Instance()->isGameInBackground()) return true;
  takeReward();
  return next();
}

void Child::takeReward() {
  if (driver_.find("CollectSticker")) {
    driver_.wait(2);  // until the row of stickers has come
    driver_.drag("StickerParent/" + driver_.get("StickerParent").child(0)->name(), "ParentObject");
  } else if (driver_.find("StampCollection")) {
    driver_.tap("MainPanel1");
  }
}

bool Child::leave() {
  bool wasIn = false;
  const auto isIn = [](const char* screen) {
    return StackManager::Instance()->GetPeekScreenName() == screen;
  };
  for (int i = 0; i < 40 && !(wasIn && isIn("MainScreen")); ++i) {
    driver_.key(Key::Escape);
    driver_.wait(0.4);
    wasIn |= isIn("GamePlay");
  }
  return waitForMenu();
}

bool Child::earn(const std::string& reward) {
  if (!solve() || !waitForNext()) return false;
  const Ref<GamePlayBackground> way = world().first<GamePlayBackground>();
  for (way->GameplayCount = 1; way->isNextStartGamePlay() || way->NextScreenName != reward;)
    if (++way->GameplayCount > 12) return false;
  driver_.tap("Next/NextButton");
  return driver_.waitUntil([&] { return bool(driver_.find(reward)); });
}

void Child::hasWon(int count) {
  MultiUserController& store = *MultiUserController::Instance();
  for (int i = 1; i <= count; ++i) {
    const std::string name = std::to_string(i);
    if (i <= 45) store.OnWriteGiftData(name);
    if (i <= 33) store.OnWriteStampData(name, "");
    if (i <= 91) store.OnWriteStickersData(name, "");
  }
}
