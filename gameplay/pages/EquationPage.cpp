#include "gameplay/pages/EquationPage.h"

#include <algorithm>

#include "core/effects/ParticleSpawner.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "gameplay/DropZone.h"
#include "gameplay/LineUp.h"
#include "gameplay/Round.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;

namespace {

constexpr Colour solvedTone = Colour::hex(0x5C5C5C);

Ref<Graphic> textOf(const Ref<Object>& part) { return part->get<Text>(); }
Ref<Graphic> imageOf(const Ref<Object>& part) { return part->get<Image>(); }

}  // namespace

// Writing

void EquationPage::write(std::vector<Question> questions) {
  questions_ = std::move(questions);
  for (const Ref<Object>& row : rows()) {
    const Ref<Object> gap = row->child("Result");
    const Question& question = questionOf(*gap);
    gap->get<DropZone>()->finalResultValue = question.DisplayQuestionAnswer;
    gap->child("SubResult/txt-answer")->get<Text>()->setString(ArabicLanguageController::questionMark());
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
    show(*all[line]);
    show(*all[line + half]);
    round().play(GamePlaySounds::Instance()->ObjShowSound);
    co_await seconds(0.2);
  }
}

void EquationPage::show(Object& row) const {
  showRow(row);
  tweenAlpha(imageOf(row.child("Result/SubResult/ans-gray")), 1, 0.6);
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
  if (!next) return;
  tweenAlpha(imageOf(next->child("SubResult/Now")), 1, 0.3);
  tweenColour(textOf(next->child("SubResult/txt-answer")),
              next->parent()->child("Multiple_Sign")->get<Text>()->colour(), 0.3);
}

void EquationPage::fill(Ref<Object> gap, Ref<Object> tile) {
  destroy(*gap->get<DropZone>());
  destroy(*gap->child("SubResult"));
  ParticleSpawner::ParticlePool->spawn("font_back_effect", *gap->child("Light"));
  punchScale(tile, {0.3f, 0.3f, 0}, 0.2, 3, 0.2f).onComplete(bind([this, gap, tile] {
    showNumber(gap, tile);
  }));
}

void EquationPage::showNumber(const Ref<Object>& gap, const Ref<Object>& tile) const {
  const Ref<Object> row = gap->parent(), number = missingPart(*row), button = tile->child("Ans_Button");
  number->setActive(true);
  number->placement().setAnchoredPosition(gap->placement().anchoredPosition());
  number->placement().setScale(0);
  tweenScale(number, 1, 0.3);
  tweenAlpha(textOf(number), 1, 0.4);
  closeUp(*row, 0.3);

  tweenScale(tile, 0.5, 0.3);
  tweenAlpha(textOf(button->child("Text")), 0, 0.2);
  tweenAlpha(imageOf(button), 0, 0.3).onComplete(unowned([gap] { gap->setActive(false); }));
  // It steps back behind those that are still to be solved.
  for (const Ref<Object>& part : partsOf(*row)) tweenColour(textOf(part), solvedTone, 0.2).after(1.6);
}

void EquationPage::onTopPanelObjectClick(Ref<Object> element) { round().onTopPanelObjectClick(element); }
