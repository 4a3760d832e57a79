#include "gameplay/AnswerSizes.h"

#include "core/CurrentMode.h"
#include "engine/ui/Text.h"
#include "gameplay/GamePlayUI.h"

namespace {

/// The size for the number of answers that are shown, or `otherwise`.
template <class Sizes>
auto sizeFor(const Sizes& sizes, bool isHelp, decltype(sizes.fontSizeDisplay3Answer) otherwise) {
  const int answers = CurrentMode::Instance()->displayAnswerInMode;
  if (answers == 3 || isHelp) return sizes.fontSizeDisplay3Answer;
  if (answers == 4) return sizes.fontSizeDisplay4Answer;
  if (answers == 5) return sizes.fontSizeDisplay5Answer;
  return otherwise;
}

bool isHelpLevel() { return GamePlayUI::Instance() && GamePlayUI::Instance()->isHelpLevel; }

}  // namespace

void setAnswerFontSize::onFirstFrame() {
  const Ref<engine::Text> text = object().get<engine::Text>();
  text->setSize(static_cast<float>(sizeFor(*this, isHelpLevel(), static_cast<int>(text->size()))));
}

void setAnswerSizeDelta::IncreaseSize() {
  const bool isHelp = isHelpLevel() && CurrentMode::Instance()->gameModeName != "MathMunchies";
  placement().setSizeDelta(sizeFor(*this, isHelp, placement().sizeDelta()));
}
