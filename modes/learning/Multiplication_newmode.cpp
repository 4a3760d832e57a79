/*
 * Asks for products of round numbers whose answer is one digit followed by zeros. chooseNumbers
 * settles the number of digits and GenarateNumbers draws until the product fits; it also leaves
 * place_ behind, which chooseOptions needs to build the other answers. A lamp button opens a hint
 * from the moment the child may begin until the question is solved.
 */
#include "modes/learning/Multiplication_newmode.h"

#include <algorithm>

#include "core/CurrentMode.h"
#include "core/ThisRun.h"
#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"
#include "engine/object/Random.h"
#include "engine/time/Tween.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/questions/Choices.h"
#include "profiles/MultiUserController.h"

using namespace engine;

// The question

void Multiplication_newmode::chooseNumbers() {
  const int placeholder = engine::random().whole(0, 2);
  int NoofDigitsinAnswer = engine::random().whole(2, 5);
  // A child's first ones are small.
  MultiUserController& child = *MultiUserController::Instance();
  // The count goes up when a question is chosen, not when it is answered, so one that is skipped
  // also uses up an easy turn.
  if (const int easy = child.GetCurrentChildLevel("First3EasyQuestions"); easy < 3) {
    child.SetCurrentChildValue("First3EasyQuestions", std::to_string(easy + 1), true);
    NoofDigitsinAnswer = 2;
  }
  // 3 × 20 and 20 × 3 are the same question.
  struct Asked {
    int first = 0, second = 0;
  };
  // A reference into what is kept for this child, so the assignment below is remembered for the
  // next question. At first it holds 0 and 0, which no drawn pair can equal.
  Asked& last = thisChild<Asked>();
  do GenarateNumbers(NoofDigitsinAnswer, placeholder);
  while (std::minmax(First_Number, Second_Number) == std::minmax(last.first, last.second));
  last = {First_Number, Second_Number};
}

void Multiplication_newmode::GenarateNumbers(int NoofDigitsinAnswer, int placeholder) {
  // For three digits the unit is 10 and place_ is 100: 30 × 20 = 600 is kept, while 40 × 30 = 1200
  // reaches 1000 and is drawn again. The product is thus a single digit times place_.
  const int unit = NoofDigitsinAnswer == 2 ? 1 : NoofDigitsinAnswer == 3 ? 10 : 100;
  place_ = 10 * unit;
  do {
    First_Number = unit * engine::random().whole(1, 10);
    Second_Number = 10 * engine::random().whole(1, 11);
    Final_Result = First_Number * Second_Number;
  } while (Final_Result >= 10 * place_);
  // Swapped after the loop, since the product stays the same: 3 × 20 becomes 20 × 3.
  if (placeholder == 0) std::swap(First_Number, Second_Number);
}

void Multiplication_newmode::showNumbers() {
  const float letters = Final_Result < 1000 ? 118 : 100;
  for (const Ref<Object>& text : equationTexts()) {
    const Ref<Text> label = text->get<Text>();
    label->setSize(letters);
    label->setLargest(letters);
  }
  DragAnswerRound::showNumbers();
}

void Multiplication_newmode::chooseOptions() {
  // They differ in their first digit only.
  lstRandomNumberOption =
      answersBetween(1, 9, Final_Result / place_, CurrentMode::Instance()->displayAnswerInMode);
  // For 3 × 20 = 60 the choice was made around 60 / 10 = 6, so 4, 6 and 9 would become 40, 60 and
  // 90.
  for (int& option : lstRandomNumberOption) option *= place_;
}

void Multiplication_newmode::AgainResetDataForNextDisplay() {
  if (isSolved()) return;
  // What is still running for the old question has to end before new numbers are dealt.
  stopBoard();
  start(dealAnew(), "OnLoadData");
}

// From the start to the answer

Sequence Multiplication_newmode::showExtras() { co_await seconds(0.6); }
Sequence Multiplication_newmode::introduce() { co_await say("Let's practice multiplication"); }

void Multiplication_newmode::onReady() {
  // He looks on and cheers until a tile is taken.
  LionSpineAnimationController::Instance()->isObjectiveMove = false;
  HintBUtton->object().setActive(true);
  tweenScale(HintBUtton->object(), 1, 0.3).ease(Ease::OutBack);
}

void Multiplication_newmode::onSolved() {
  // Switched off at once, as it can still be seen while it shrinks.
  HintBUtton->setInteractable(false);
  tweenScale(HintBUtton->object(), 0, 0.3);
}

void Multiplication_newmode::speakElement(Object& label) {
  DragAnswerRound::speakElement(label);
  play(GamePlaySounds::Instance()->ObjShowSound);
}

void Multiplication_newmode::OnHIntButtonClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) StackManager::Instance()->SpawnUIScreen("MultiplicationHint");
}
