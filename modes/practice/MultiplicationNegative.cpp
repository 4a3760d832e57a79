#include "modes/practice/MultiplicationNegative.h"

#include <cmath>

#include "core/ExtentionMenthods.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"
#include "engine/object/Random.h"
#include "engine/ui/Button.h"
#include "gameplay/Draggable.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

/// With its sign, in the digits of the round; a factor stands in brackets.
void showSigned(Object& label, int number, bool isFactor) {
  Round::showNumber(label, std::abs(number));
  if (number >= 0) return;
  const Ref<Text> text = label.get<Text>();
  const std::string negative = "−" + text->string();
  text->setString(isFactor ? "(" + negative + ")" : negative);
}

}  // namespace

void MultiplicationNegative::chooseNumbers() {
  // The tens have easy questions at first, and take this as practice.
  MultiUserController& child = *MultiUserController::Instance();
  if (const int easy = child.GetCurrentChildLevel("First3EasyQuestions"); easy < 3)
    child.SetCurrentChildValue("First3EasyQuestions", std::to_string(easy + 1), true);
  const int count = child.GetCurrentChildLevel("MultiplicationNegativeLevelCount") + 1;
  child.SetCurrentChildValue("MultiplicationNegativeLevelCount", std::to_string(count), true);
  const int highest = count <= 5 ? 5 : 9;
  First_Number = engine::random().whole(1, highest + 1);
  do Second_Number = engine::random().whole(1, highest + 1);
  while (Second_Number == First_Number);
  const int which = engine::random().whole(0, 3);
  if (which != 1) First_Number = -First_Number;
  if (which != 0) Second_Number = -Second_Number;
  Final_Result = First_Number * Second_Number;
}

void MultiplicationNegative::showNumbers() {
  DragAnswerRound::showNumbers();
  showSigned(*TopPanel->child("First_Number/Text"), First_Number, true);
  showSigned(*TopPanel->child("Second_Number/Text"), Second_Number, true);
  showSigned(*TopPanel->child("Result_Number/Text"), Final_Result, false);
  closeRanks();
}

void MultiplicationNegative::chooseOptions() {
  const int farthest = std::abs(Final_Result) + 20;
  int other = 0;
  do other = engine::random().whole(-farthest, farthest);
  while (std::abs(other) == std::abs(Final_Result));
  lstRandomNumberOption = {Final_Result, -Final_Result, other};
}

void MultiplicationNegative::orderOptions() { ExtentionMenthods::Shuffle(lstRandomNumberOption); }

void MultiplicationNegative::prepareExtras() {
  for (const Ref<Object>& tile : tiles())
    showSigned(*tile->child("Ans_Button/Text"), tile->get<Draggable>()->optionValue, false);
}

Sequence MultiplicationNegative::introduce() {
  if (CurrentLanguage::code() == "EN") co_await say("Lets learn negative multiplication");
}

void MultiplicationNegative::onSolved() { HintBUtton->get<Button>()->setInteractable(false); }

Sequence MultiplicationNegative::speakEquation() { co_return; }

void MultiplicationNegative::OnHIntButtonClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) StackManager::Instance()->SpawnUIScreen("MultiplicationNegativeHint");
}
