#include "modes/puzzle/GameController.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"
#include "core/language/CurrentLanguage.h"
#include "core/motion/ClickHint.h"
#include "core/motion/CommonAnimationController.h"
#include "core/screens/PressedButton.h"
#include "engine/object/Random.h"
#include "engine/platform/Device.h"
#include "engine/platform/Input.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/questions/Choices.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* helpKey = "MultiplySquareHintHelpCompleteStatus";
const Colour given = Colour::hex(0x0055CA), found = Colour::hex(0x008B26), wrong = Colour::hex(0xFF1700),
             asked = Colour::hex(0xFFC73C);
/// The beds; the others show products.
constexpr std::array factors = {0, 1, 3, 4};

MultiUserController& child() { return *MultiUserController::Instance(); }

int started() { return child().GetCurrentChildLevel("GamePlayStarted"); }

/// A new child sees the answers; but its second square shows that any bed may be tapped.
bool isNumberHintDue() { return child().GetCurrentChildValueInt(helpKey) == 0 && started() != 2; }

}  // namespace

void GameController::onActive() {
  ChoiceRound::onActive();
  child().SetCurrentChildValue("GamePlayStarted", std::to_string(started() + 1), true);
  preferences().set("MultiplicationSqauresHint", 1);
}

void GameController::onInactive() {
  child().SetCurrentChildValue(helpKey, "1", true);
  ChoiceRound::onInactive();
}

void GameController::onFirstFrame() {
  letKeysIn(false);
  GenerateNewPuzzle();
}

void GameController::OnGameStart() {
  isStarted_ = true;
  select(emptyBoxIndices[0]);
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  if (preferences().number("MultiplySquareOpenForFirst") == 1 && CurrentLanguage::code() == "EN") {
    preferences().set("MultiplySquareOpenForFirst", 0);
    start(LionSpineAnimationController::Instance()->SolveThePuzzle(), "instruction");
  }
  if (started() == 2 && child().GetCurrentChildValueInt(helpKey) == 1)
    showClickHint(*box(emptyBoxIndices[1]), {-20, 16});
}

void GameController::onFrame() {
  if (!isStarted_ || isSolved() || !engine::device::hasKeyboard()) return;
  if (input().wentDown(Key::R)) GenerateNewPuzzle();
  if (input().wentDown(Key::H)) RevealAnswers();
}

// The puzzle

void GameController::GenerateNewPuzzle() {
  // What still answers the old one would empty a bed of this.
  stopAll();
  const auto draw = [] { return engine::random().whole(2, 10); };
  const int a = draw(), b = draw(), c = draw(), d = draw();
  correctAnswers = {a, b, a * b, c, d, c * d, a * c, b * d};
  isFilled.fill(true);
  correctAnswerCount = 0;
  isAnswerSelected = false;

  std::vector<int> order(factors.begin(), factors.end());
  ExtentionMenthods::Shuffle(order);
  const int known = order.back();
  // The one across from it can't be worked out before another one is known.
  constexpr int sumOfOpposites = 4;
  std::swap(*std::ranges::find(order, sumOfOpposites - known), order[blanks - 1]);
  std::copy_n(order.begin(), blanks, emptyBoxIndices.begin());
  for (const int index : emptyBoxIndices) isFilled[static_cast<std::size_t>(index)] = false;

  for (int i = 0; i < static_cast<int>(correctAnswers.size()); ++i)
    if (isOpen(i))
      showBlank(i);
    else if (i == known)
      showNumber(i, correctAnswers[static_cast<std::size_t>(i)], given);
    else
      Round::showNumber(*box(i)->child("Text"), correctAnswers[static_cast<std::size_t>(i)]);
  if (isStarted_) select(emptyBoxIndices[0]);
}

void GameController::RevealAnswers() {
  for (const int index : emptyBoxIndices)
    Round::showNumber(*box(index)->child("Text"), correctAnswers[static_cast<std::size_t>(index)]);
}

int GameController::answer() const {
  return currentActiveBoxIndex < 0 ? -1 : correctAnswers[static_cast<std::size_t>(currentActiveBoxIndex)];
}

// The beds

bool GameController::isOpen(int index) const { return !isFilled[static_cast<std::size_t>(index)]; }

void GameController::show(int index, const Asset<Picture>& look, const std::string& text, Colour colour) {
  const Ref<Object> bed = box(index);
  bed->get<Image>()->setPicture(look);
  bed->child("Text")->get<Text>()->setString(text);
  bed->child("Text")->get<Text>()->setColour(colour);
  bed->get<Button>()->setInteractable(isOpen(index));
}

void GameController::showBlank(int index) { show(index, blankBox, "", asked); }

void GameController::showNumber(int index, int number, Colour colour) {
  show(index, boxWithNumber, "", colour);
  Round::showNumber(*box(index)->child("Text"), number);
}

void GameController::OnBoxClick(Ref<Object> bed) {
  const int index = ExtentionMenthods::TryParseInt(bed->name().substr(3), 1) - 1;
  if (isAnswerSelected || !isStarted_ || !isOpen(index) || !pressed(bed, 0)) return;
  play(SelectSound);
  if (index != currentActiveBoxIndex) select(index);
}

void GameController::select(int index) {
  if (currentActiveBoxIndex >= 0 && isOpen(currentActiveBoxIndex)) showBlank(currentActiveBoxIndex);
  currentActiveBoxIndex = index;
  show(index, imgSelected, ArabicLanguageController::questionMark(), asked);
  highlightedBox->placement().setAnchoredPosition(box(index)->placement().anchoredPosition());
  highlightedBox->setActive(true);
  setGlow(glow);
  offerChoices();
  help();
}

void GameController::setGlow(const Asset<Picture>& picture) {
  highlightedBox->get<Image>()->setPicture(picture);
}

void GameController::offerChoices() {
  stop("offer");
  const int right = answer();
  start(offer(answersBetween(std::max(1, right - 5), std::min(81, right + 5), right, 4)), "offer");
}

// Help

void GameController::help() {
  hideHint();
  if (isNumberHintDue()) {
    hintText->placement().setAnchoredPosition(highlightedBox->placement().anchoredPosition() + Vec2{0, 8});
    Round::showNumber(*hintText, answer());
    hintText->setActive(true);
    box(currentActiveBoxIndex)->child("Text")->get<Text>()->setString("");
  } else {
    pointIfWanted(15);
  }
}

void GameController::hideHint() {
  CheckForHelp(true);
  if (const Ref<Object> hand = boxes->descendant("Hand_ClickParent")) destroy(*hand);
  hintText->setActive(false);
}

// Answers

void GameController::onWrong(Object& choice) {
  isAnswerSelected = true;
  hideHint();
  speak(*choice.child("Button/Ans_Text"));
  ChoiceRound::onWrong(choice);
  const int index = currentActiveBoxIndex;
  show(index, WrongAttemptBg, "", wrong);
  Round::showNumber(*box(index)->child("Text"), valueOf(choice));
  setGlow(WrongAttemptGlow);
  CommonAnimationController::Instance()->Object_Shake_Rotate_Animation(*box(index)->child("Text"));
  start(takeBack());
}

Sequence GameController::takeBack() {
  co_await seconds(0.9);
  isAnswerSelected = false;
  show(currentActiveBoxIndex, imgSelected, ArabicLanguageController::questionMark(), asked);
  setGlow(glow);
  help();
}

void GameController::onRight(Object& choice) {
  // Who answers has understood, and is praised now.
  stop("instruction");
  hideHint();
  speak(*choice.child("Button/Ans_Text"));
  play(RightAnswer);
  move(choice, "Right");
  const int index = currentActiveBoxIndex;
  isFilled[static_cast<std::size_t>(index)] = true;
  ++correctAnswerCount;
  showNumber(index, correctAnswers[static_cast<std::size_t>(index)], found);
  effect("Board_Particles_1", *box(index), {0, 0}, true);
  const Ref<Object> number = box(index)->child("Text");
  tweenScale(number, 1.2f, 0.3).onComplete(bind([number] { tweenScale(number, 1, 0.3); }));
  highlightedBox->setActive(false);
  tweenRotation(can, 30, 0.3).onComplete(bind([this] { tweenRotation(can, 0, 0.4).after(0.4); }));
  start(goOn());
}

Sequence GameController::goOn() {
  co_await seconds(1);
  LionSpineAnimationController::Instance()->MotivateAnimation(engine::random().whole(1, 11));
  if (correctAnswerCount != 2)
    BackgroundMusicController::Instance()->PlayAssetBundleSound("Good Job", 0.2f, SoundType::motivational);
  isAnswerSelected = false;
  for (const int next : emptyBoxIndices)
    if (isOpen(next)) {
      select(next);
      co_return;
    }
  co_await complete();
}

Sequence GameController::complete() {
  currentActiveBoxIndex = -1;
  withdraw();
  child().SetCurrentChildValue(helpKey, "1", true);
  InputController::Instance()->DisableInputForDelay(0.5f);
  co_await completeLevel();
}
