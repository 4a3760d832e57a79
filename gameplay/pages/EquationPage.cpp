#include "gameplay/pages/EquationPage.h"

#include <algorithm>

#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "gameplay/Round.h"
#include "gameplay/pages/EquationGap.h"

using namespace engine;

namespace {
constexpr Colour solvedTone = Colour::hex(0x5C5C5C);
}  // namespace

// Writing

void EquationPage::write(std::vector<Question> questions) {
  questions_ = std::move(questions);
  for (const Ref<Object>& row : rows()) {
    const Ref<Object> gap = row->child("Result");
    const Question& question = questionOf(*gap);
    gap->get<EquationGap>()->ask(question.DisplayQuestionAnswer);
    missingPart(*row)->setActive(false);
    writeRow(*row, question.FirstNumber, question.SecondNumber, question.Answer);
  }
}

Ref<Object> EquationPage::missingPart(Object& row) const {
  const int missing = questions_[static_cast<std::size_t>(row.siblingIndex())].DisplayQuestion;
  return row.child(missing == 1 ? "First_Number" : missing == 2 ? "Second_Number" : "Result_Number");
}

Sequence EquationPage::reveal() {
  const std::vector<Ref<Object>> all = rows();
  const std::size_t half = all.size() / 2;
  for (std::size_t line = 0; line < half; ++line) {
    showRow(*all[line]);
    showRow(*all[line + half]);
    round().play(GamePlaySounds::Instance()->ObjShowSound);
    co_await seconds(0.2);
  }
}

// Answers

int EquationPage::solved() const {
  return static_cast<int>(std::count_if(questions_.begin(), questions_.end(),
                                        [](const Question& question) { return question.IsCompleted; }));
}

EquationPage::Question& EquationPage::questionOf(const Object& gap) {
  return questions_[static_cast<std::size_t>(gap.parent()->siblingIndex())];
}

Ref<Object> EquationPage::gapToFill() const {
  const auto next = std::find_if(questions_.begin(), questions_.end(),
                                 [](const Question& question) { return !question.IsCompleted; });
  if (next == questions_.end()) return nullptr;
  return rows()[static_cast<std::size_t>(next - questions_.begin())]->child("Result");
}

void EquationPage::invite(bool othersWait) {
  const Ref<Object> next = gapToFill();
  for (const Ref<Object>& row : rows()) {
    const Ref<Object> gap = row->child("Result");
    if (!questionOf(*gap).IsCompleted)
      gap->child("Reach")->get<Image>()->setTakesTouches(gap == next || !othersWait);
  }
  if (next) next->get<EquationGap>()->lightUp(next->parent()->child("Multiple_Sign")->get<Text>()->colour());
}

void EquationPage::fill(Ref<Object> gap, Ref<Object> tile) {
  const Ref<Object> row = gap->parent();
  gap->get<EquationGap>()->fill(tile, missingPart(*row), bind([this, row] {
                                  closeUp(*row, 0.3);
                                  // It steps back behind those that are still to be solved.
                                  for (const Ref<Object>& part : partsOf(*row))
                                    tweenColour(part->get<Text>(), solvedTone, 0.2).after(1.6);
                                }));
}

void EquationPage::onTopPanelObjectClick(Ref<Object> element) { round().onTopPanelObjectClick(element); }
