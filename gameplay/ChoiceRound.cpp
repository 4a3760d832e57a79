#include "gameplay/ChoiceRound.h"

#include "core/ExtentionMenthods.h"
#include "core/keys/ExplicitKeyboardNavigation.h"
#include "core/screens/InputController.h"
#include "engine/animation/Animator.h"
#include "engine/time/Tween.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"

using namespace engine;

namespace {
constexpr std::string_view choiceName = "AnsBtnParent_";
}

void ChoiceRound::onInactive() {
  hideHelp();
  Round::onInactive();
}

void ChoiceRound::OnAnswerButtonClick(Ref<Object> button) {
  if (isAnswerSelected || !InputController::canInput()) return;
  Object& choice = *button->parent();
  CheckForHelp(true);
  stop("refuse");
  isAnswerSelected = valueOf(choice) == answer();
  isAnswerSelected ? onRight(choice) : onWrong(choice);
}

void ChoiceRound::onWrong(Object& choice) {
  play(WrongAnswer);
  move(choice, "Wrong");
  start(refuse(), "refuse");
}

Sequence ChoiceRound::refuse() {
  // The child hears first what it has tapped.
  co_await seconds(untilHeard());
  LionSpineAnimationController::Instance()->WrongAnimationCall();
}

// The choices

std::vector<Ref<Object>> ChoiceRound::choices() const {
  return object().child("ModeGameplay/Answer-Board")->children();
}

Sequence ChoiceRound::offer(std::vector<int> answers) {
  ExtentionMenthods::Shuffle(answers);
  return deal(std::move(answers));
}

Sequence ChoiceRound::deal(std::vector<int> answers) {
  const std::vector<Ref<Object>> row = choices();
  for (std::size_t i = 0; i < row.size(); ++i) {
    row[i]->setActive(i < answers.size());
    if (i >= answers.size()) continue;
    row[i]->setName(std::string(choiceName) + std::to_string(answers[i]));
    showNumber(*row[i]->child("Button/Ans_Text"), answers[i]);
  }
  const Wait beat = seconds(0.1);
  for (std::size_t i = 0; i < answers.size(); ++i) {
    move(*row[i], "Entry");
    play(NumberButtonEntry);
    co_await beat;
    letKeysIn(true);
  }
}

void ChoiceRound::letKeysIn(bool on) {
  if (const Ref<ExplicitKeyboardNavigation> keys = object().getAbove<ExplicitKeyboardNavigation>())
    keys->IsListLoaded = on;
}

void ChoiceRound::withdraw(const Object* but) {
  for (const Ref<Object>& choice : choices())
    if (choice.get() != but && choice->child("Button")->placement().scale().x > 0)
      move(*choice, "Exit_Right");
}

int ChoiceRound::valueOf(const Object& choice) {
  return ExtentionMenthods::TryParseInt(choice.name().substr(choiceName.size()), 0);
}

Ref<Object> ChoiceRound::rightChoice() const {
  if (isAnswerSelected) return nullptr;
  for (const Ref<Object>& choice : choices())
    if (choice->activeSelf() && valueOf(*choice) == answer()) return choice;
  return nullptr;
}

void ChoiceRound::move(const Object& choice, std::string_view trigger) {
  choice.child("Button")->get<Animator>()->setTrigger(trigger);
}

// The hand

void ChoiceRound::showHelp() {
  if (const Ref<Object> right = rightChoice()) tapAt(*right, {18, -26});
}
