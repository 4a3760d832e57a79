#include "tools/play/Answers.h"

#include <algorithm>
#include <stdexcept>

#include "core/GameUIController.h"
#include "core/screens/StackManager.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"

using namespace engine;

namespace {
Ref<DropZone> gapToFill() {
  for (const Ref<DropZone>& gap : GamePlayUI::Instance()->currentGameMode->getAllBelow<DropZone>())
    if (gap->enabled()) return gap;
  return nullptr;
}
}  // namespace

std::string tile(bool right) {
  const Ref<Object> mode = GamePlayUI::Instance()->currentGameMode;
  const int answer = gapToFill()->finalResultValue;
  for (const Ref<Draggable>& one : mode->getAllBelow<Draggable>())
    if ((one->optionValue == answer) == right) return "Answer-Board/" + one->object().name();
  return "";
}

namespace {

void dragTile(Driver& driver, bool right) { driver.drag(tile(right), "Top-Panel/Result"); }

void dragToLeaf(Driver& driver, bool right) {
  // The list of tables may be explaining itself.
  if (driver.find("NumberSelection_Gameplay/Shade")) driver.tap("NumberSelection_Gameplay/Shade");
  driver.drag(tile(right), gapToFill()->object().parent()->name() + "/Result");
}

/// Without the list of modes that leads there.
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
      {"CountBy", dragToLeaf, opens("CountBy"), Answers::asManyAsGaps},
  };
  return all;
}

const Answers& answersOf(std::string_view mode) {
  const auto found = std::find_if(allAnswers().begin(), allAnswers().end(),
                                  [&](const Answers& answers) { return answers.mode == mode; });
  if (found == allAnswers().end()) throw std::runtime_error("nobody knows how to play " + std::string(mode));
  return *found;
}
