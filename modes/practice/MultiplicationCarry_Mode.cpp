#include "modes/practice/MultiplicationCarry_Mode.h"

#include <numeric>

#include "core/Constants.h"
#include "core/ExtentionMenthods.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"
#include "engine/object/Random.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutGroup.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* levelKey = "MultiplicationCarryModeLevelCount";
constexpr int questionsOfLevel = 3, carried = -1;

}  // namespace

int MultiplicationCarry_Mode::level() {
  return MultiUserController::Instance()->GetCurrentChildLevel(levelKey);
}

EquationData MultiplicationCarry_Mode::question(int level, int number) {
  constexpr std::pair<int, int> first[] = {{25, 3}, {13, 4}, {35, 6}};
  if (level == 0) {
    const auto [a, b] = first[number - 1];
    return EquationData::of(a, b);
  }
  for (int tries = 0; tries < 49; ++tries) {
    const EquationData drawn = EquationData::of(engine::random().whole(10, 99), engine::random().whole(2, 9));
    if (level >= 5 || drawn.Result < 100) return drawn;
  }
  return EquationData::of(10, 2);
}

std::vector<MultiplicationCarry_Mode::Step> MultiplicationCarry_Mode::stepsOf(const EquationData& question) {
  std::vector<Step> steps{{question.Result % 10, 0}};
  if (question.Carry != 0) steps.push_back({question.Carry, carried});
  if (question.Result >= 100) steps.push_back({question.Result / 100, 2});
  steps.push_back({question.Result / 10 % 10, 1});
  return steps;
}

void MultiplicationCarry_Mode::OnGameStart() {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  if (std::exchange(Constants::isMultiplicationCarryFirstSession, false))
    start(CurrentLanguage::code() == "EN" ? lion->MultiplicationCarryModeInstructionAnimation()
                                          : lion->ShowingAlphabats(1));
  setUp();
}

void MultiplicationCarry_Mode::onInactive() {
  // Whoever has solved one question knows how it goes.
  if (level() == 0 && CurrentLevelQuestionNumber > 1)
    MultiUserController::Instance()->SetCurrentChildValue(levelKey, "1", true);
  ChoiceRound::onInactive();
}

void MultiplicationCarry_Mode::OnNextButtonClicked() {
  Round::OnNextButtonClicked();
  BackgroundMusicController::Instance()->startGamePlayMusic();
  LionSpineAnimationController::Instance()->Idle();
  if (!LevelCompleted) setUp();
}

// The board

void MultiplicationCarry_Mode::setUp() {
  isGuided_ = level() == 0;
  question_ = EquationData::current = question(level(), CurrentLevelQuestionNumber);
  steps_ = stepsOf(question_);
  step_ = 0;
  LevelCompleted = false;
  const auto write = [this](const char* place, int digit) {
    showNumber(*MainEquationPanel->child(place), digit);
  };
  write("Tens", question_.FirstNumber / 10);
  write("Ones", question_.FirstNumber % 10);
  write("Second", question_.SecondNumber);
  for (const Ref<Object>& slot : answerTexts) slot->child("Text")->get<Text>()->setString("");
  for (const Ref<Object>& slot : answerTexts) slot->child("Right")->setActive(false);
  Carry->setActive(false);
  Carry->child("Text")->get<Text>()->setString("");
  unmark();
  for (const Ref<Object>& row : {equation_1, equation_2})
    for (const Ref<Object>& element : row->children()) destroyNow(*element);
  SolutionPanel->setActive(isGuided_);
  hintButton->setActive(!isGuided_);
  hintButton->get<Button>()->setInteractable(true);
  MainEquationPanel->placement().setAnchoredPosition({isGuided_ ? -170.f : 0.f, 0});
  for (int i = 1; i <= questionsOfLevel; ++i)
    BottomPanel->child("Dot" + std::to_string(i) + "/Now")->setActive(i == CurrentLevelQuestionNumber);
  start(begin());
}

Sequence MultiplicationCarry_Mode::begin() {
  letChoose(false);
  std::vector<int> digits(10);
  std::iota(digits.begin(), digits.end(), 0);
  co_await deal(std::move(digits));
  GamePlayUI::Instance()->EnableCloseButton();
  if (isGuided_) {
    co_await seconds(1);  // until Zorbi has said what this is about
    co_await writeRow(equation_1, question_.unitsRow());
  }
  co_await ask();
  GamePlayUI::Instance()->isDragObject = false;
}

// The places for digits

void MultiplicationCarry_Mode::unmark() {
  highlightObject->setActive(false);
  highlightObjectExtended->setActive(false);
}

void MultiplicationCarry_Mode::mark() {
  const int slot = steps_[step_].slot;
  // A number of three digits: hundreds and tens are found together.
  const Ref<Object> frame = slot == 2 ? highlightObjectExtended : highlightObject;
  const Ref<Object> place = slot == carried ? Carry : answerTexts[static_cast<std::size_t>(slot)];
  Carry->setActive(Carry->activeSelf() || slot == carried);
  unmark();
  frame->placement().setAnchoredPosition(place->placement().anchoredPosition() +
                                         (slot == 2 ? Vec2{50, 0} : Vec2{0, 0}));
  frame->placement().setScale(slot == carried ? 0.82f : 1);
  // Where the digit itself flies in, no question mark stands in its way.
  frame->child("Text")->setActive(!isGuided_);
  frame->setActive(true);
}

void MultiplicationCarry_Mode::writeDigit(const Step& step) {
  if (step.slot == carried) {
    showNumber(*Carry->child("Text"), step.digit);
    // The bird brings it over from the units.
    const float home = bird->placement().anchoredPosition().x;
    tweenX(bird, home - 70, 0.35).ease(Ease::OutQuad).onComplete(bind([this, home] {
      tweenX(bird, home, 0.6).ease(Ease::InOutSine);
    }));
    return;
  }
  const Ref<Object> slot = answerTexts[static_cast<std::size_t>(step.slot)];
  showNumber(*slot->child("Text"), step.digit);
  slot->child("Right")->setActive(true);
  effect("Board_Particles_1", *slot, {0, 0}, true);
}

Sequence MultiplicationCarry_Mode::ask() {
  mark();
  if (isGuided_) co_await guide();
  letChoose(true);
  pointAtDigit();
}

void MultiplicationCarry_Mode::letChoose(bool on) {
  isAnswerSelected = !on;
  on ? InputController::Instance()->EnableInput() : InputController::Instance()->DisableInput();
  tweenAlpha(object().child("ModeGameplay/Answer-Board")->get<CanvasGroup>(), on ? 1 : 0.65f, 0.3);
}

void MultiplicationCarry_Mode::pointAtDigit() { isGuided_ ? pointAfter(1) : pointIfWanted(10); }

// Working it out

Sequence MultiplicationCarry_Mode::writeRow(Ref<Object> row, std::vector<std::string> elements) {
  const bool isMirrored = ArabicLanguageController::Instance()->IsArabicLanguage;
  const Ref<HorizontalLayout> layout = row->get<HorizontalLayout>();
  layout->setReversed(isMirrored);
  layout->setAlignment(isMirrored ? Alignment::MiddleRight : Alignment::MiddleLeft);
  const Wait beat = seconds(0.85);
  for (const std::string& element : elements) {
    const Ref<Object> made = copy(*equationElement, &*row);
    const Ref<Text> text = made->get<Text>();
    made->setActive(true);
    if (const int number = ExtentionMenthods::TryParseInt(element, -1); number >= 0) {
      showNumber(*made, number);
    } else {
      text->setString(element);
      text->setColour(Colour::hex(0x9C5D30));
    }
    speak(*made);
    text->setAlpha(0);
    tweenAlpha(text, 1, 0.4);
    co_await beat;
  }
}

Sequence MultiplicationCarry_Mode::guide() {
  const Step step = steps_[step_];
  const Ref<Object> row = equation_2->childCount() > 0 ? equation_2 : equation_1;
  const Ref<Object> source = row->child(row->childCount() - 1);
  const Ref<Object> target = step.slot == carried ? Carry : answerTexts[static_cast<std::size_t>(step.slot)];
  guide_ = copy(*equationElement, &*MainEquationPanel);
  showNumber(*guide_, step.digit);
  guide_->setActive(true);
  guide_->placement().setScale(0);
  tweenWorldPosition(guide_, source->placement().worldPosition(), 0);
  co_await nextFrame();
  tweenScale(guide_, 1.3f, 0.25);
  tweenWorldPosition(guide_, target->placement().worldPosition(), 1.4).ease(Ease::InOutSine);
  co_await seconds(1.4);
  tweenAlpha(guide_->get<Text>(), 0.5f, 0.25);
}

void MultiplicationCarry_Mode::OnHintButtonClicked(Ref<Object> button) {
  if (pressed(button, 0.5f)) StackManager::Instance()->SpawnUIScreen("MultiplicationCarryHint");
}

// Answers

void MultiplicationCarry_Mode::onWrong(Object& choice) {
  InputController::Instance()->DisableInputForDelay(0.5f);
  ChoiceRound::onWrong(choice);
  pointAtDigit();
}

void MultiplicationCarry_Mode::onRight(Object& choice) {
  InputController::Instance()->DisableInputForDelay(0.5f);
  speak(*choice.child("Button/Ans_Text"));
  play(RightAnswer);
  move(choice, "Counts");
  if (guide_) destroy(*guide_);
  unmark();
  writeDigit(steps_[step_]);
  ++step_;
  start(goOn());
}

Sequence MultiplicationCarry_Mode::goOn() {
  co_await seconds(0.5);
  if (isSolved()) {
    co_await complete();
    co_return;
  }
  const bool beginsTens = steps_[step_].slot > 0 && equation_2->childCount() == 0;
  if (isGuided_) letChoose(false);
  if (isGuided_ && beginsTens) co_await writeRow(equation_2, question_.tensRow());
  co_await ask();
}

Sequence MultiplicationCarry_Mode::complete() {
  hintButton->get<Button>()->setInteractable(false);
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->HappyJump(false);
  co_await seconds(0.85);
  lion->NewLionCorrectAnimation();
  co_await seconds(2);
  withdraw();
  LevelCompleted = CurrentLevelQuestionNumber == questionsOfLevel;
  if (LevelCompleted)
    MultiUserController::Instance()->SetCurrentChildValue(levelKey, std::to_string(level() + 1), true);
  CurrentLevelQuestionNumber = LevelCompleted ? 1 : CurrentLevelQuestionNumber + 1;
  co_await completeLevel();
}
