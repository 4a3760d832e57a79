#include "tools/play/Child.h"

#include "core/InputController.h"
#include "engine/ui/Button.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"

using namespace engine;

bool Child::waitForMenu() {
  return driver_.waitUntil([&] { return driver_.find("MainScreen") && InputController::canInput(); }, 30);
}

bool Child::choose(const std::string& mode) {
  driver_.tap("Cards/" + mode);
  return waitForQuestion();
}

bool Child::waitForQuestion() {
  return driver_.waitUntil(
      [] {
        const Ref<GamePlayUI>& host = GamePlayUI::Instance();
        return host && host->currentGameMode && InputController::canInput() && !host->isDragObject;
      },
      30);
}

std::string Child::tile(bool right) {
  const Ref<Object> mode = GamePlayUI::Instance()->currentGameMode;
  const int answer = mode->getBelow<DropZone>()->finalResultValue;
  for (const Ref<Draggable>& one : mode->getAllBelow<Draggable>())
    if ((one->optionValue == answer) == right) return "Answer-Board/" + one->object().name();
  return "";
}

void Child::answer(bool right) { driver_.drag(tile(right), "Top-Panel/Result"); }

bool Child::waitForNext() {
  return driver_.waitUntil(
      [&] {
        const Ref<Object> next = driver_.find("Next/NextButton");
        return next && InputController::canInput() && next->get<Button>()->interactable();
      },
      30);
}

bool Child::next() {
  if (!waitForNext()) return false;
  driver_.tap("Next/NextButton");
  return waitForQuestion();
}
