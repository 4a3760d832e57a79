#include "gameplay/pages/EquationPage.h"

#include <algorithm>

#include "core/effects/ParticleSpawner.h"
#include "core/motion/CommonAnimationController.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "gameplay/DropZone.h"
#include "gameplay/LineUp.h"
#include "gameplay/Round.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;

namespace {

constexpr Colour solvedTone = Colour::hex(0x5C5C5C);
/// Between the parts of a row, and the longest that a row may be.
constexpr float spacing = 15, room = 350;

Ref<Graphic> textOf(const Ref<Object>& part) { return part->get<Text>(); }
Ref<Graphic> imageOf(const Ref<Object>& part) { return part->get<Image>(); }

/// What is seen of a row, as it is read. The gap stands in the place of the missing number.
std::vector<Ref<Object>> partsOf(const Object& row) {
  std::vector<Ref<Object>> parts;
  for (const char* name : {"First_Number", "Multiple_Sign", "Second_Number", "Equal_Sign", "Result_Number"}) {
    const Ref<Object> part = row.child(name);
    parts.push_back(part->activeSelf() ? part : row.child("Result"));
  }
  return parts;
}

}  // namespace

Round& EquationPage::round() const { return *object().getAbove<Round>(); }

// Writing

void EquationPage::write(std::vector<Question> questions) {
  questions_ = std::move(questions);
  for (const Ref<Object>& row : rows()) {
    const Ref<Object> gap = row->child("Result");
    const Question& question = questionOf(*gap);
    Round::showNumber(*row->child("First_Number"), question.FirstNumber);
    Round::showNumber(*row->child("Second_Number"), question.SecondNumber);
    Round::showNumber(*row->child("Result_Number"), question.Answer);
    gap->get<DropZone>()->finalResultValue = question.DisplayQuestionAnswer;
    gap->child("SubResult/txt-answer")->get<Text>()->setString(ArabicLanguageController::questionMark());
    missingPart(*row)->setActive(false);
    closeUp(*row, 0);
  }
}

Ref<Object> EquationPage::missingPart(Object& row) const {
  const int missing = questions_[static_cast<std::size_t>(row.siblingIndex())].DisplayQuestion;
  return row.child(missing == 1 ? "First_Number" : missing == 2 ? "Second_Number" : "Result_Number");
}

void EquationPage::closeUp(Object& row, double seconds) const {
  const float width = lineUp(partsOf(row), spacing, seconds);
  row.placement().setScale(std::min(1.f, room / width));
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
  CommonAnimationController& animations = *CommonAnimationController::Instance();
  for (const Ref<Object>& part : partsOf(row)) {
    const Ref<Object> mark = part->child("SubResult/txt-answer");
    animations.Text_Object_Scale_Fading_Animation(mark ? *mark : *part, false);
  }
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

// Wiping

Sequence EquationPage::wipe() {
  constexpr float reach = 110;
  const Wait stroke = seconds(0.45);
  float side = -1;
  EraserBoard->placement().setAnchoredPosition(rows().front()->placement().localPosition().xy() +
                                               Vec2{reach * side, 0});
  EraserBoard->setActive(true);
  round().play(EraserBoardClip);
  for (const Ref<Object>& row : rows()) {
    side = -side;
    const Vec2 middle = row->placement().localPosition().xy();
    tweenPosition(EraserBoard, middle + Vec2{reach * side, 0}, 0.45).ease(Ease::InOutSine);
    tweenRotation(EraserBoard, -12 * side, 0.45);
    tweenAlpha(row->get<CanvasGroup>(), 0, 0.5);
    if (const Ref<Object> dust = ParticleSpawner::ParticlePool->spawn("board_dust", object()))
      dust->placement().setAnchoredPosition(middle);
    co_await stroke;
  }
  tweenScale(EraserBoard, 0, 0.3);
}
