#include "gameplay/pages/PageRound.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"
#include "core/screens/InputController.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/LayoutGroup.h"
#include "gameplay/Draggable.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "gameplay/choosing/NumberSelection_Gameplay.h"
#include "localisation/sound/BackgroundMusicController.h"

using namespace engine;

void PageRound::onActive() {
  board = object().child("ModeGameplay/Main-Board");
  Answer_Board = object().child("ModeGameplay/Answer-Board");
  TileMode::onActive();
}

void PageRound::onInactive() {
  TileMode::onInactive();
  eventSystem().setMultiTouch(true);
}

// Until the first page is ready.
void PageRound::onFirstFrame() { InputController::Instance()->DisableInput(); }

void PageRound::OnGameStart() {
  NumberSelection_Gameplay::over(object());
  start(SetGamePlay());
}

// Pages

void PageRound::newPage() {
  if (page_) destroy(page_->object());
  const Ref<Object> page = copy(*object().child("Patterns/Page"), &*board);
  page->setName("Top-Panel");
  page->setActive(true);
  page_ = page->get<EquationPage>();
  page_->write(chooseQuestions());
}

void PageRound::layTiles() {
  constexpr std::size_t count = 7;
  while (lstDisplayAnswer.size() < count) {
    const int other = drawOther();
    if (std::find(lstDisplayAnswer.begin(), lstDisplayAnswer.end(), other) == lstDisplayAnswer.end())
      lstDisplayAnswer.push_back(other);
  }
  if (!isHelpLevel) ExtentionMenthods::Shuffle(lstDisplayAnswer);
  for (const Ref<Object>& tile : tiles()) destroy(*tile);
  makeTiles(lstDisplayAnswer);
}

Sequence PageRound::SetGamePlay() {
  const bool isFirstPage = solvedPages == 0;
  InputController::Instance()->DisableInput();
  co_await nextFrame();
  newPage();
  tweenScale(board->child("Line"), 1, 0.3);
  co_await seconds(0.3);
  layTiles();
  eventSystem().setMultiTouch(false);
  tweenLocalY(Answer_Board, -220, 0.5);
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->ShowingAlphabats(1));
  co_await page_->reveal();
  if (isFirstPage && GamePlayUI::Instance()->GameModeScreenCount == 1) co_await say(introduction(), 0.2f);
  for (const Ref<Object>& tile : tiles()) {
    popIn(*tile);
    play(GamePlaySounds::Instance()->ObjShowSound);
    co_await seconds(0.05);
  }
  co_await seconds(0.5);
  isClickObjectSound = true;
  GamePlayUI::Instance()->EnableCloseButton();
  letPlay();
  if (!isFirstPage || NumberSelection_Gameplay::over(object()).CheckForHelp_NumberSelector() == 0)
    CheckForHelp(false);
}

void PageRound::letPlay() {
  // The tiles keep their places when one is taken.
  Answer_Board->get<LayoutGroup>()->setEnabled(false);
  page_->invite(isInOrder());
  InputController::Instance()->EnableInput();
  GamePlayUI::Instance()->isDragObject = false;
}

Sequence PageRound::changePage(double before, double after) {
  InputController::Instance()->DisableInput();
  CheckForHelp(true);
  killTweens(Answer_Board);
  tweenLocalY(Answer_Board, -800, 0.3);
  co_await seconds(before);
  co_await page_->wipe(0.45);
  co_await seconds(after);
  co_await SetGamePlay();
}

void PageRound::AgainResetDataForNextDisplay() {
  solvedPages = 0;
  start(changePage(0.2, 0));
}

// Answers

Ref<Object> PageRound::questionMark() const {
  return tried_ ? tried_->child("SubResult/txt-answer") : nullptr;
}

void PageRound::onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully) {
  TileMode::onObjectTouchEndEventFunction(tile, isObjectDragSuccessfully);
  // Six question marks needn't ask for attention.
  cancel(*this, "QuestionAnimRandom");
}

void PageRound::onResultWrong(Ref<Object> target) {
  tried_ = target;
  ++page_->questionOf(*target).WrongAnswerCount;
  TileMode::onResultWrong(target);
}

void PageRound::OnResultSuccessfully(Ref<Object> tile) {
  const Ref<Object> gap = tile->get<Draggable>()->parentToReturnTo;
  EquationPage::Question& question = page_->questionOf(*gap);
  question.IsCompleted = true;
  lstDisplayAnswer.erase(
      std::find(lstDisplayAnswer.begin(), lstDisplayAnswer.end(), question.DisplayQuestionAnswer));
  isHelpLevel = GamePlayUI::Instance()->isHelpLevel = false;
  report(question.FirstNumber, question.SecondNumber, question.Answer, reportId(), question.WrongAnswerCount);
  // After the last answer the next page shuts the gate again; it mustn't open in between.
  InputController::Instance()->DisableInputForDelay(page_->isSolved() ? 2.f : 1.5f);
  hush();
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->isObjectiveMove = false;
  if (page_->isSolved()) {
    ++solvedPages;
    lion->HappyJump(false);
  } else {
    lion->MotivateAnimation(page_->solved());
  }
  play(GamePlaySounds::Instance()->ObjPickRightPlace, 0.1f);
  settle(*tile);
  start(OnResultSuccessfullyAnimation(gap, tile));
  CheckForHelp(false);
  if (!isSolved()) return;
  NumberSelection_Gameplay::over(object()).HideButton();
  onSolved();
}

Sequence PageRound::OnResultSuccessfullyAnimation(Ref<Object> gap, Ref<Object> tile) {
  const Ref<Rabbit_Gameplay> rabbit = Rabbit_Gameplay::Instance();
  const int solved = page_->solved();
  co_await seconds(0.1);
  GamePlayUI::Instance()->isDragObject = true;
  dropGlow(*tile);
  page_->fill(gap, tile);
  co_await seconds(1);
  for (const Ref<Object>& other : tiles()) vanish(*other);
  if (solved == 1) start(rabbit->RabbitEntry(0));
  co_await seconds(0.2);
  if (page_->isSolved()) {
    co_await seconds(0.3);
    if (isSolved())
      co_await celebrate();
    else
      co_await changePage(1, 0.8);
    co_return;
  }
  layTiles();
  for (const Ref<Object>& other : tiles()) popIn(*other);
  co_await seconds(0.3);
  if (solved == 1) {
    rabbit->OnRightMatch();
    co_await seconds(0.5);
  }
  if (solved == 3) rabbit->HappyJumpRabbit();
  if (solved == 5) rabbit->RabbitEnterWithBoard();
  letPlay();
}

Sequence PageRound::celebrate() {
  eventSystem().setMultiTouch(true);
  tweenLocalY(Answer_Board, -800, 1);
  effect("Board_Particles_2", *board, {0, 0}, true);
  play(GamePlaySounds::Instance()->TaskCompleteboardsurrounding);
  GamePlayUI::Instance()->PlaySoundTaskOverCondition();
  co_await completeLevel();
}
