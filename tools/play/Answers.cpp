#include "tools/play/Answers.h"

#include <algorithm>
#include <stdexcept>

#include "core/GameUIController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"
#include "modes/learning/Learning_Mode.h"

using namespace engine;

std::string tile(bool right) {
  const Ref<Object> mode = GamePlayUI::Instance()->currentGameMode;
  const int answer = mode->getBelow<DropZone>()->finalResultValue;
  for (const Ref<Draggable>& one : mode->getAllBelow<Draggable>())
    if ((one->optionValue == answer) == right) return "Answer-Board/" + one->object().name();
  return "";
}

void countThings(Driver& driver, int upTo) {
  const GamePlayUI& host = *GamePlayUI::Instance();
  const int inGroup = host.currentGameMode->get<Learning_Mode>()->Second_Number;
  for (int counted = host.tapObjectCount; counted < upTo; ++counted) {
    const std::string next = "Object_" + std::to_string(counted / inGroup + 1) + "/Grey_Body/Object_" +
                             std::to_string(counted % inGroup + 1);
    driver.waitUntil([&] { return driver.get(next).get<Image>()->takesTouches(); });
    // A group comes to the middle first, and after a tap the next one counts only when half a second is over.
    driver.wait(0.52);
    driver.tap(next);
  }
}

namespace {

void dragTile(Driver& driver, bool right) { driver.drag(tile(right), "Top-Panel/Result"); }

/// In a help round the tiles can be taken once all is counted.
void countAndDrag(Driver& driver, bool right) {
  const auto isFree = [&] {
    return driver.get(tile(right)).get<CanvasGroup>()->blocksTouches() && InputController::canInput();
  };
  if (!isFree()) countThings(driver, GamePlayUI::Instance()->totalObjectCount);
  driver.waitUntil(isFree);
  dragTile(driver, right);
}

/// Into the first gap of a page.
void dragToPage(Driver& driver, bool right) {
  // The list of tables may be explaining itself.
  if (driver.find("NumberSelection_Gameplay/Shade")) driver.tap("NumberSelection_Gameplay/Shade");
  const Object& gap = GamePlayUI::Instance()->currentGameMode->getBelow<DropZone>()->object();
  driver.drag(tile(right), gap.parent()->name() + "/Result");
}

/// Without the popup that asks how hard it shall be.
std::function<void(Driver&)> opens(const char* mode) {
  return [mode](Driver&) {
    GameUIController::Instance()->setGameModeAndName(mode);
    StackManager::Instance()->SpawnUIScreen("GamePlay");
  };
}

}  // namespace

const std::vector<Answers>& allAnswers() {
  static const std::vector<Answers> all = {
      {"Multiplication", dragTile},
      {"Learning", countAndDrag},
      {"LearnTable_1", dragToPage, opens("LearnTable_1"), 12},
      {"LearnTable_2", dragToPage, opens("LearnTable_2"), 12},
      {"LearnTable_3", dragToPage, opens("LearnTable_3"), 12},
  };
  return all;
}

const Answers& answersOf(std::string_view mode) {
  const auto found = std::find_if(allAnswers().begin(), allAnswers().end(),
                                  [&](const Answers& answers) { return answers.mode == mode; });
  if (found == allAnswers().end()) throw std::runtime_error("nobody knows how to play " + std::string(mode));
  return *found;
}
