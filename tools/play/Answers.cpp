#include "tools/play/Answers.h"

#include <algorithm>
#include <stdexcept>

#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"

using namespace engine;

std::string tile(bool right) {
  const Ref<Object> mode = GamePlayUI::Instance()->currentGameMode;
  const int answer = mode->getBelow<DropZone>()->finalResultValue;
  for (const Ref<Draggable>& one : mode->getAllBelow<Draggable>())
    if ((one->optionValue == answer) == right) return "Answer-Board/" + one->object().name();
  return "";
}

namespace {
void dragTile(Driver& driver, bool right) { driver.drag(tile(right), "Top-Panel/Result"); }
}  // namespace

const std::vector<Answers>& allAnswers() {
  static const std::vector<Answers> all = {
      {"Multiplication", dragTile},
  };
  return all;
}

const Answers& answersOf(std::string_view mode) {
  const auto found = std::find_if(allAnswers().begin(), allAnswers().end(),
                                  [&](const Answers& answers) { return answers.mode == mode; });
  if (found == allAnswers().end()) throw std::runtime_error("nobody knows how to play " + std::string(mode));
  return *found;
}
