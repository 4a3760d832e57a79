/*
 * Runs a round page by page. SetGamePlay writes a page, lays the tiles and opens play; each right
 * answer goes through OnResultSuccessfully, which updates the counts at once and leaves the slow
 * part to OnResultSuccessfullyAnimation. That one lays new tiles, changes the page or celebrates.
 * The sequences share page_, lstDisplayAnswer and solvedPages, so the counts must be right before
 * a sequence is started.
 */
#include "gameplay/pages/PageRound.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"
#include "core/screens/InputController.h"
#include "engine/time/Tween.h"
#include "gameplay/Draggable.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "gameplay/choosing/NumberSelection_Gameplay.h"

using namespace engine;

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
  // Must come before layTiles, since chooseQuestions also supplies the answers in lstDisplayAnswer
  // that the tiles are made from.
  page_->write(chooseQuestions());
}

void PageRound::layTiles() {
  // Six answers get one other number. After a right answer one number has left the list, so again
  // a single new one is drawn and the wrong ones from before stay.
  addOthers(lstDisplayAnswer, 7, [this] { return drawOther(); });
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
  slideTilesIn();
  co_await page_->reveal();
  if (isFirstPage && GamePlayUI::Instance()->GameModeScreenCount == 1) co_await say(introduction(), 0.2f);
  co_await dealTiles();
  co_await seconds(0.5);
  isClickObjectSound = true;
  GamePlayUI::Instance()->EnableCloseButton();
  invite();
  // On a later page the number selector isn't asked at all. On the first page help starts here
  // only if the selector answers 0.
  if (!isFirstPage || NumberSelection_Gameplay::over(object()).CheckForHelp_NumberSelector() == 0)
    CheckForHelp(false);
}

void PageRound::invite() {
  page_->invite(isInOrder());
  letPlay();
}

Sequence PageRound::changePage(double before, double after) {
  InputController::Instance()->DisableInput();
  CheckForHelp(true);
  // The board may still be sliding in; without this two tweens would pull it to different heights.
  killTweens(Answer_Board);
  tweenLocalY(Answer_Board, -800, 0.3);
  co_await seconds(before);
  co_await page_->wipe(0.45);
  co_await seconds(after);
  co_await SetGamePlay();
}

void PageRound::AgainResetDataForNextDisplay() {
  // With 0 solved pages SetGamePlay treats the next page as a first one.
  solvedPages = 0;
  start(changePage(0.2, 0));
}

// Answers

void PageRound::onResultWrong(Ref<Object> target) {
  ++page_->questionOf(*target).WrongAnswerCount;
  GapRound::onResultWrong(target);
}

void PageRound::OnResultSuccessfully(Ref<Object> tile) {
  const Ref<Object> gap = tile->get<Draggable>()->parentToReturnTo;
  EquationPage::Question& question = page_->questionOf(*gap);
  // Marked before the page is asked for isSolved and solved below, so that this answer can count.
  question.IsCompleted = true;
  // The answer must be in the list, as erase can't take the end. Of equal answers only one goes,
  // so the other gap keeps its tile.
  lstDisplayAnswer.erase(
      std::find(lstDisplayAnswer.begin(), lstDisplayAnswer.end(), question.DisplayQuestionAnswer));
  isHelpLevel = GamePlayUI::Instance()->isHelpLevel = false;
  report(question.FirstNumber, question.SecondNumber, question.Answer, question.WrongAnswerCount);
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
  // This is the round, not the page: with pages() at 2, the first solved page makes solvedPages 1
  // and play goes on.
  if (!isSolved()) return;
  NumberSelection_Gameplay::over(object()).HideButton();
  onSolved();
}

Sequence PageRound::OnResultSuccessfullyAnimation(Ref<Object> gap, Ref<Object> tile) {
  const Ref<Rabbit_Gameplay> rabbit = Rabbit_Gameplay::Instance();
  // Read once, so that the rabbit's steps for 1, 3 and 5 solved questions all go by the same
  // count.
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
    // With this wait 0.1 + 1 + 0.2 + 0.3 = 1.6 seconds have passed when changePage disables input,
    // within the 2 seconds for which it was already shut.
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
  invite();
}
