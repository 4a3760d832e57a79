#include "gameplay/DragAnswerRound.h"

#include <algorithm>

#include "core/CurrentMode.h"
#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "core/storage/ChildLists.h"
#include "engine/animation/Animator.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LineUp.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

Ref<Graphic> textOf(const Ref<Object>& element) { return element->get<Text>(); }
Ref<Graphic> imageOf(const Ref<Object>& element) { return element->get<Image>(); }
const Ref<GamePlaySounds>& sounds() { return GamePlaySounds::Instance(); }

}  // namespace

void DragAnswerRound::onActive() {
  board = object().child("ModeGameplay/Main-Board");
  TopPanel = board->child("Top-Panel");
  QuestionPanel = TopPanel->child("Result/SubResult/txt-answer");
  Answer_Board = object().child("ModeGameplay/Answer-Board");
  TileMode::onActive();
}

void DragAnswerRound::onInactive() {
  TileMode::onInactive();
  eventSystem().setMultiTouch(true);
}

void DragAnswerRound::onFirstFrame() {
  // Until the board is ready.
  InputController::Instance()->DisableInput();
  isHelpLevel =
      !keys().help.empty() && MultiUserController::Instance()->GetCurrentChildValueInt(keys().help) == 0;
  GamePlayUI::Instance()->isHelpLevel = isHelpLevel;
}

// The question

int DragAnswerRound::drawNumber(int low, int high) {
  const int drawn = engine::random().whole(low, high + 1);
  const bool isStale = drawn == preferences().number("Mode_First_Number", 0) ||
                       drawn == preferences().number("Mode_Second_Number", 0);
  return isStale ? engine::random().whole(low, high + 1) : drawn;
}

void DragAnswerRound::choosePair(std::pair<int, int> help, int highestFirst, int highestSecond) {
  isCallFromFixEquation = false;
  First_Number = drawNumber(1, highestFirst);
  Second_Number = drawNumber(1, highestSecond);
  const GamePlayUI& host = *GamePlayUI::Instance();
  if (isHelpLevel) {
    std::tie(First_Number, Second_Number) = help;
  } else if (!keys().fixEquations.empty()) {
    const auto solved = ChildLists::StringToListConvert(
        MultiUserController::Instance()->GetCurrentChildValueString(keys().fixEquations), ';', '0');
    if (static_cast<int>(solved.size()) < host.totalDisplayFixEquation) {
      std::vector<std::string> left = host.lstFixEquation;
      for (const std::string& equation : solved) std::erase(left, equation);
      const std::string& pair =
          left[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(left.size())))];
      First_Number = std::stoi(pair);
      Second_Number = std::stoi(pair.substr(pair.find('_') + 1));
      isCallFromFixEquation = true;
    }
  }
  preferences().set("Mode_First_Number", First_Number);
  preferences().set("Mode_Second_Number", Second_Number);
  Final_Result = First_Number * Second_Number;
}

void DragAnswerRound::showNumbers() {
  slotToFill()->get<DropZone>()->finalResultValue = missingNumber();
  QuestionPanel->get<Text>()->setString(ArabicLanguageController::questionMark());
  showNumber(*TopPanel->child("First_Number/Text"), First_Number);
  showNumber(*TopPanel->child("Second_Number/Text"), Second_Number);
  showNumber(*TopPanel->child("Result_Number/Text"), Final_Result);
  closeRanks();
}

void DragAnswerRound::closeRanks(double seconds) {
  constexpr float margin = 10;  // in which a finger hits the text, too
  for (const Ref<Object>& text : equationTexts()) {
    Placement& part = text->parent()->placement();
    // Some scripts have such high lines that the text would shrink.
    part.setSizeDelta(text->get<Text>()->preferredSize() + Vec2{2 * margin, 0});
  }
  std::vector<Ref<Object>> parts = TopPanel->children();
  std::erase(parts, isSolved() ? slotToFill() : missingPart());
  const float width = lineUp(parts, spacing - 2 * margin, seconds);
  tweenScale(TopPanel, std::min(1.f, TopPanel->placement().size().x / width), seconds);
  if (!isSolved())
    missingPart()->placement().setAnchoredPosition(slotToFill()->placement().anchoredPosition());
}

// The tiles

void DragAnswerRound::chooseOptions() {
  const int count = isHelpLevel ? 3 : CurrentMode::Instance()->displayAnswerInMode;
  const int spread = count == 4 ? 5 : count == 5 ? 8 : count;
  lstRandomNumberOption = answersAround(missingNumber(), count, spread, Other_Result_Max);
}

void DragAnswerRound::orderOptions() {
  if (isHelpLevel) return std::swap(lstRandomNumberOption[0], lstRandomNumberOption[1]);
  mix(lstRandomNumberOption);
}

std::vector<Ref<Object>> DragAnswerRound::equationTexts() const {
  std::vector<Ref<Object>> texts;
  for (const Ref<Object>& element : TopPanel->children())
    if (element->activeSelf() && element->name() != "Result") texts.push_back(element->child(0));
  return texts;
}

// From the start to the first touch

void DragAnswerRound::slideTiles(bool in) { tweenLocalY(Answer_Board, in ? -200 : -800, in ? 0.5 : 1.3); }

void DragAnswerRound::dealTiles() {
  showNumbers();
  chooseOptions();
  orderOptions();
  makeTiles(lstRandomNumberOption);
  tweenAlpha(imageOf(TopPanel->child("Result/SubResult/ans-gray")), 1, 0.6);
}

Sequence DragAnswerRound::popInTiles() {
  for (const Ref<Object>& tile : tiles()) {
    popIn(*tile);
    play(sounds()->ObjShowSound);
    co_await seconds(0.1);
  }
  co_await seconds(0.2);
}

void DragAnswerRound::letChildBegin() {
  isClickObjectSound = true;
  InputController::Instance()->DisableInputForDelay(0.5f);
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  shakeQuestionFromNowOn();
  onBegin();
}

Sequence DragAnswerRound::OnLoadData() {
  solved_ = false;
  WrongAnswer = 0;
  chooseNumbers();
  dealTiles();
  prepareExtras();
  co_await nextFrame();
  // The tiles keep the places that they were given.
  if (const Ref<LayoutGroup> row = Answer_Board->get<LayoutGroup>()) row->setEnabled(false);
  co_await OnTopPanel_Highlight_Animation();
  eventSystem().setMultiTouch(false);
  slideTiles(true);
  co_await showExtras();

  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->ShowingAlphabats(0));
  lion->isObjectiveMove = true;
  if (GamePlayUI::Instance()->GameModeScreenCount == 1) {
    co_await introduce();
    lion->isObjectiveMove = false;
  } else if (!isHelpLevel) {
    co_await seconds(breath);
  }
  // Last of all: who sees them wants to take them.
  co_await popInTiles();
  onReady();
  CheckForHelp(false);
  letChildBegin();
}

Sequence DragAnswerRound::OnTopPanel_Highlight_Animation() {
  for (const Ref<Object>& element : TopPanel->children()) {
    if (!element->activeSelf() || element == missingPart()) continue;
    const Ref<Object> text = element->name() == "Result" ? QuestionPanel : element->child(0);
    CommonAnimationController::Instance()->Text_Object_Scale_Fading_Animation(*text, false);
    play(sounds()->ObjShowSound);
    co_await seconds(partsApart);
  }
}

Sequence DragAnswerRound::showExtras() { co_return; }
Sequence DragAnswerRound::introduce() { co_return; }

Sequence DragAnswerRound::OnTopPanel_Shake_Animation() {
  std::vector<Ref<Object>> question = equationTexts();
  std::erase(question, missingPart()->child(0));
  co_await speakAll(std::move(question));
  isClickObjectSound = true;
}

Sequence DragAnswerRound::dealAnew() {
  tweenLocalY(Answer_Board, -800, 0.3);
  for (const Ref<Object>& element : TopPanel->children()) {
    if (!element->activeSelf()) continue;
    const bool isSlot = element->name() == "Result";
    const Ref<Object> text = isSlot ? QuestionPanel : element->child(0);
    if (isSlot) tweenAlpha(imageOf(element->child("SubResult/ans-gray")), 0, 0.3);
    tweenAlpha(textOf(text), 0, 0.3);
    tweenScale(text, 0, 0.3);
    co_await seconds(0.2);
  }
  for (const Ref<Object>& tile : tiles()) destroy(*tile);
  co_await OnLoadData();
}

// Answers

void DragAnswerRound::onResultWrong(Ref<Object> target) {
  ++WrongAnswer;
  TileMode::onResultWrong(target);
}

void DragAnswerRound::recordAnswer() {
  solved_ = true;
  GamePlayUI::Instance()->isHelpLevel = false;
  MultiUserController& child = *MultiUserController::Instance();
  if (!keys().help.empty()) child.SetCurrentChildValue(keys().help, "1", true);
  if (isCallFromFixEquation)
    child.SetCurrentChildValue(keys().fixEquations,
                               child.GetCurrentChildValueString(keys().fixEquations) +
                                   std::to_string(First_Number) + "_" + std::to_string(Second_Number) + ";",
                               true);
  report(First_Number, Second_Number, Final_Result, WrongAnswer);
}

void DragAnswerRound::OnResultSuccessfully(Ref<Object> tile) {
  recordAnswer();
  InputController::Instance()->DisableInputForDelay(1.5f);
  cancel(*this, "EnableClickObjectSound");
  isClickObjectSound = false;
  hush();
  cancel(*this, "QuestionAnimRandom");
  onSolved();
  LionSpineAnimationController::Instance()->isObjectiveMove = false;
  rejoice();
  placedTile_ = tile;
  settle(*tile);
  start(OnResultSuccessfullyAnimation(), "OnResultSuccessfullyAnimation");
  CheckForHelp(true);
}

void DragAnswerRound::rejoice() {
  react(true);
  play(sounds()->ObjPickRightPlace, 0.1f);
}

void DragAnswerRound::turnIntoAnswer(const Ref<Object>& tile) {
  const Ref<Object> slot = slotToFill(), answer = missingPart(), button = tile->child("Ans_Button");
  if (const Ref<LayoutElement> element = tile->get<LayoutElement>()) destroy(*element);
  tile->placement().setAnchoredPosition({0, 0});
  dropGlow(*tile);
  button->get<Canvas>()->setOrder(1);
  answer->placement().setScale(1);
  // It left with the others when this question took another one's place.
  answer->child("Text")->placement().setScale(1);
  effect("font_back_effect", *answer, {0, 7}, true);
  punchScale(slot, {0.15f, 0.15f, 0}, 0.2, 3, 0.2f);
  punchScale(button, {-0.3f, -0.3f, 0}, 0.2, 3, 0.2f).onComplete(bind([this, slot, answer, button] {
    QuestionPanel->setActive(false);
    tweenScale(slot, 0, 0.1).after(0.3);
    tweenAlpha(imageOf(button), 0, 0.3);
    tweenAlpha(textOf(button->child("Text")), 0, 0.3);
    tweenAlpha(textOf(answer->child("Text")), 1, 0.4);
  }));
}

Sequence DragAnswerRound::OnResultSuccessfullyAnimation() {
  co_await seconds(0.1);
  eventSystem().setMultiTouch(true);
  if (solvedEffect) {
    effect(solvedEffect, *board, {0, 0}, true);
    play(sounds()->TaskCompleteboardsurrounding);
  }
  GamePlayUI::Instance()->PlaySoundTaskOverCondition();
  turnIntoAnswer(placedTile_);
  co_await clearBoard();
  co_await celebrate();
}

Sequence DragAnswerRound::clearBoard() {
  for (const Ref<Object>& tile : tiles()) vanish(*tile);
  co_await seconds(0.2);
  slideTiles(false);
  co_await seconds(0.5);
  if (const Ref<Rabbit_Gameplay> rabbit = Rabbit_Gameplay::Instance()) start(rabbit->RabbitEntry(0));
  co_await seconds(0.5);
  co_await clearExtras();
}

Sequence DragAnswerRound::celebrate() {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  if (readsEquation) lion->start(lion->ShowingAlphabats(0.3f));
  co_await seconds(0.5);
  // The answer is narrower than its place was.
  closeRanks(0.3);
  destroy(*slotToFill());
  destroy(*Answer_Board);
  if (!readsBeforeNext) GamePlayUI::Instance()->OnNextAndReplayButtonEnable();

  if (readsEquation) co_await speakEquation();
  if (const Ref<Rabbit_Gameplay> rabbit = Rabbit_Gameplay::Instance()) rabbit->OnRightMatch();
  co_await confettiAndMusic();
  start(OncompleteWave(), "OncompleteWave");
  if (readsBeforeNext) GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
}

Sequence DragAnswerRound::clearExtras() { co_return; }

Sequence DragAnswerRound::speakEquation() { return speakAll(equationTexts()); }

Sequence DragAnswerRound::OncompleteWave() {
  const Wait rest = seconds(3);
  while (true) {
    co_await wave();
    co_await rest;
  }
}

Sequence DragAnswerRound::wave() {
  const Wait beat = seconds(0.15);
  co_await seconds(0.2);
  for (const Ref<Object>& text : equationTexts()) {
    tweenScale(text, {1.05f, 1.05f, 1}, 0.15).ease(Ease::Linear).loops(2, Loop::ThereAndBack);
    co_await beat;
  }
}

void DragAnswerRound::OnNextButtonClicked() {
  if (const Ref<Rabbit_Gameplay> rabbit = Rabbit_Gameplay::Instance(); rabbit && rabbit->IsRabbitInScreen)
    rabbit->OnRightMatch();
  stop("OnResultSuccessfullyAnimation");
  stop("OncompleteWave");
}
