#include "modes/puzzle/MultiplyPyramid.h"

#include <numeric>

#include "core/Constants.h"
#include "core/ThisRun.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/InputController.h"
#include "engine/animation/Animator.h"
#include "engine/object/Random.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/ShuffledBag.h"
#include "gameplay/questions/Choices.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* levelKey = "MultiplyPyramidModeLevelCount";
constexpr int lastLevel = 20, top = 5;

/// What is multiplied to get a stone, and what shows it.
struct Step {
  int stone;
  /// Given numbers that are written only now.
  std::vector<int> given;
  const char* sign;
  Vec2 frame;
};
const Step steps[] = {{3, {0, 1}, "Multiply_1", {-76, -106}},
                      {4, {2}, "Multiply_2", {77, -106}},
                      {top, {}, "Multiply_3", {0, -3}}};

struct Colours {
  BagOf<std::size_t> bag;
};

}  // namespace

void MultiplyPyramid::onActive() {
  ChoiceRound::onActive();
  levelCount = MultiUserController::Instance()->GetCurrentChildLevel(levelKey);
}

void MultiplyPyramid::onInactive() {
  cancel(*this, "nudge");
  ChoiceRound::onInactive();
}

// The numbers

std::array<int, 6> MultiplyPyramid::GeneratePyramidValues(int levelCount) {
  const int end = levelCount < 4 ? 6 : 10;
  const bool isLeftLarge = engine::random().coin();
  const auto isSmall = [](int product) { return product <= 9; };
  const auto isLarge = [](int product) { return product >= 10 && product <= 20; };
  std::vector<std::array<int, 3>> rows;
  for (int a = 2; a < end; ++a)
    for (int b = 2; b < end; ++b)
      for (int c = 2; c < end; ++c)
        if (isLeftLarge ? isLarge(a * b) && isSmall(b * c) : isSmall(a * b) && isLarge(b * c))
          rows.push_back({a, b, c});
  const auto [a, b, c] =
      rows[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(rows.size())))];
  return {a, b, c, a * b, b * c, a * b * b * c};
}

// The stones

Ref<Object> MultiplyPyramid::stone(int number) const {
  return pyramidContainer->child("Box" + std::to_string(number));
}

void MultiplyPyramid::move(int number, std::string_view trigger) {
  stone(number)->child("Question_Mark_Parent")->get<Animator>()->setTrigger(trigger);
}

void MultiplyPyramid::write(int number, int value) {
  showNumber(*stone(number)->child("Question_Mark_Parent/CorrectAns"), value);
}

void MultiplyPyramid::OnGameStart() {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  InputController::Instance()->DisableInput();
  if (std::exchange(Constants::isMultiplyPyramidFirstSession, false))
    start(CurrentLanguage::code() == "EN" ? lion->PyramidModeInstructionAnimation()
                                          : lion->ShowingAlphabats(1));
  if (levelCount == 0) MultiUserController::Instance()->SetCurrentChildValue(levelKey, "1", true);
  values_ = GeneratePyramidValues(levelCount);
  colour();
  start(build());
  GamePlayUI::Instance()->EnableCloseButton();
}

void MultiplyPyramid::colour() {
  auto& colours = thisChild<Colours>().bag;
  if (colours.empty()) {
    std::vector<std::size_t> all(PyramidColorSprites.size());
    std::iota(all.begin(), all.end(), 0);
    colours = BagOf(std::move(all));
  }
  const std::size_t set = colours.draw();
  for (int i = 0; i <= top; ++i) {
    stone(i)->get<Image>()->setPicture(PyramidColorSprites[set]);
    stone(i)->child("Question_Mark_Parent/CorrectAns")->get<Text>()->setColour(OutLineColors[set]);
    write(i, values_[static_cast<std::size_t>(i)]);
    if (i > 2)
      stone(i)
          ->child("Question_Mark_Parent/Question")
          ->get<Text>()
          ->setString(ArabicLanguageController::questionMark());
  }
  for (const Step& step : steps)
    pyramidContainer->child(step.sign)->get<Image>()->setPicture(MultiplySignSprites[set]);
}

Sequence MultiplyPyramid::build() {
  // From the bottom up, and in each row from the left.
  constexpr double delays[] = {0, 0.15, 0.3, 0.2, 0.35, 0.4};
  for (int i = 0; i <= top; ++i) delayedCalls().once(delays[i], bind([this, i] { drop(i); }));
  co_await seconds(1);
  play(AnswerPanelWhoosh);
  co_await nextStep();
  GamePlayUI::Instance()->isDragObject = false;
  pointIfWanted(levelCount == 0 ? 3 : 15);
}

void MultiplyPyramid::drop(int number) {
  constexpr float height = 100;
  const Ref<Object> falling = stone(number);
  const float y = falling->placement().localPosition().y;
  falling->get<CanvasGroup>()->setAlpha(0);
  tweenAlpha(falling->get<CanvasGroup>(), 1, 0.3);
  tweenLocalY(falling, y + height, 0);
  tweenLocalY(falling, y, 0.7).ease(Ease::OutBack);
  play(BlockEntry, 0.3f);
}

// What is asked

Sequence MultiplyPyramid::nextStep() {
  const int next = asked_ < 0 ? 0 : asked_ - 2;
  co_await ask(next);
}

Sequence MultiplyPyramid::ask(int number) {
  const Step& step = steps[number];
  const bool isFirst = asked_ < 0;
  asked_ = step.stone;
  for (const int given : step.given) move(given, "QuestionEntry");
  // First the pair, then the question.
  const Ref<Object> sign = pyramidContainer->child(step.sign);
  if (isFirst) co_await seconds(0.5);
  RedBox->placement().setAnchoredPosition(step.frame);
  RedBox->setActive(true);
  sign->placement().setScale(0);
  sign->setActive(true);
  tweenScale(sign, 1, 0.3).ease(Ease::OutBack);
  play(jointAudio, 0.3f);
  move(asked_, "QuestionMark_Entry");
  play(SelectBoxEntry);
  const int right = answer();
  const int count = static_cast<int>(choices().size());
  co_await offer(answersBetween(std::max(right - 50, 1), right + 50, right, count));
  nudgeLater();
  isAnswerSelected = false;
  InputController::Instance()->EnableInput();
}

void MultiplyPyramid::nudgeLater() {
  cancel(*this, "nudge");
  repeat(*this, "nudge", 5, 5);
}

void MultiplyPyramid::nudge() { move(asked_, "QuestionMark_Action"); }

// Answers

void MultiplyPyramid::onWrong(Object& choice) {
  InputController::Instance()->DisableInputForDelay(1.2f);
  LionSpineAnimationController::Instance()->NewLionWrongAnimation();
  play(WrongAnswer);
  ChoiceRound::move(choice, "Wrong");
  write(asked_, valueOf(choice));
  move(asked_, "QuestionMark_Wrong");
  start(restoreNumber(asked_));
  // It would wipe the wrong number away before it has been seen.
  nudgeLater();
  pointIfWanted(15);
}

Sequence MultiplyPyramid::restoreNumber(int number) {
  co_await seconds(1);
  write(number, values_[static_cast<std::size_t>(number)]);
}

void MultiplyPyramid::onRight(Object& choice) {
  InputController::Instance()->DisableInput();
  cancel(*this, "nudge");
  const float length = LionSpineAnimationController::Instance()->NewLionCorrectAnimation();
  play(RightAnswer);
  ChoiceRound::move(choice, "Right");
  move(asked_, "QuestionEntry");
  effect("Board_Particles_1", *stone(asked_), {0, 0}, true);
  start(goOn(length));
}

Sequence MultiplyPyramid::goOn(float lionLength) {
  co_await seconds(0.7);
  withdraw();
  if (asked_ == top) {
    co_await complete(lionLength);
    co_return;
  }
  co_await seconds(0.3);
  co_await nextStep();
  pointIfWanted(15);
}

Sequence MultiplyPyramid::complete(float lionLength) {
  isLevelComplete = true;
  RedBox->setActive(false);
  play(ConfettiBlast);
  play(ConfettiCheersAndClap);
  co_await seconds(std::max(0.f, lionLength - 0.7f));
  co_await completeLevel();
  InputController::Instance()->EnableInput();
  goOnAfter(5);
}

void MultiplyPyramid::OnNextButtonClicked() {
  Round::OnNextButtonClicked();
  cancel(*this, "nudge");
  if (levelCount < lastLevel)
    MultiUserController::Instance()->SetCurrentChildValue(levelKey, std::to_string(levelCount + 1), true);
}
