#include "tools/play/Answers.h"

#include <algorithm>
#include <stdexcept>

#include "core/screens/InputController.h"
#include "engine/ui/ScrollView.h"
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

/// By its card in the list of fun modes.
std::function<void(Driver&)> fromFunList(const char* mode) {
  return [mode](Driver& driver) {
    driver.tap("Cards/FunModes");
    driver.waitUntil([&] { return driver.find("FunModeSelectionScreen") && InputController::canInput(); });
    // A long list shows first that there is more.
    driver.wait(1.5);
    Object& card = driver.get(mode);
    if (const Ref<ScrollView> list = card.getAbove<ScrollView>()) list->centre(card);
    driver.tap(mode);
  };
}

}  // namespace

const std::vector<Answers>& allAnswers() {
  static const std::vector<Answers> all = {
      {"Multiplication", dragTile},
      {"CountBy", dragToLeaf, fromFunList("CountBy"), Answers::asManyAsGaps},
  };
  return all;
}

const Answers& answersOf(std::string_view mode) {
  const auto found = std::find_if(allAnswers().begin(), allAnswers().end(),
                                  [&](const Answers& answers) { return answers.mode == mode; });
  if (found == allAnswers().end()) throw std::runtime_error("nobody knows how to play " + std::string(mode));
  return *found;
}
