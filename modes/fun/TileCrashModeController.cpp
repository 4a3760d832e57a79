/*
 * Runs the play on one board after another: it fills the grid, picks a wanted product, turns drags
 * into answers, lets tiles fall and moves on when no line is left. The board holds the truth and
 * the grid's views follow it, so changes to tokens are followed by a sync or go with an animation.
 * target_ is the line that hints point at, and being empty it means a finished board. The long
 * steps are sequences, and isLocked_ keeps fingers and the idle clock out while they run. Whoever
 * locks must see that the end of its sequence unlocks again, or hands over to the next board.
 */
#include "modes/fun/TileCrashModeController.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "core/language/CurrentLanguage.h"
#include "core/screens/InputController.h"
#include "engine/object/Log.h"
#include "engine/object/Random.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Timeline.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/LionSpineAnimationController.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char *TileCrashLevelKey = "TileCrashModeCurrentLevel",
                     *TileCrashHelpCompleteKey = "TileCrashModeHelpCompleteStatus";
/// Between a right answer and the moment when it breaks.
constexpr float admired = 0.25f;
/// After the last touch, until the next board comes by itself.
constexpr float untilNextBoard = 5;
/// What lies in the tin when all is done.
constexpr std::array<std::string_view, 5> heart = {".o.o.", "ooooo", "ooooo", ".ooo.", "..o.."};

MultiUserController& store() { return *MultiUserController::Instance(); }
LionSpineAnimationController& lion() { return *LionSpineAnimationController::Instance(); }

}  // namespace

// Boards

void TileCrashModeController::onActive() {
  // On the very first activation board_ is still empty, so nothing is resumed and onFirstFrame
  // does the setting up.
  Round::onActive();
  if (board_) resume();
}

void TileCrashModeController::onInactive() {
  hideHelp();
  // The finished board can't be left by the next button after this. On return, resume finds
  // target_ empty and begins a new set instead.
  isAwaitingNext_ = false;
  Round::onInactive();
}

void TileCrashModeController::onFirstFrame() {
  if (!gridRoot || !gridRoot->tileTemplate) return log::error("TileCrashModeController references missing.");
  if (!config) config = std::make_shared<TileCrashConfig>();
  board_.emplace(config);
  GamePlayUI::Instance()->isHelpLevel = store().GetCurrentChildValueInt(TileCrashHelpCompleteKey) == 0;
  // Without a grid board_ is emptied again, so a later onActive has nothing to resume. The lock is
  // still on from the start, which keeps onFrame idle too.
  if (!gridRoot->BuildGrid(*config, *board_)) return board_.reset();
  for (const Ref<TileCrashTileView>& tile : gridRoot->tiles())
    tile->SetHandlers(bind([this](PointerEvent& event) { OnTilePointerDown(event); }),
                      bind([this](PointerEvent& event) { OnTileDrag(event); }),
                      bind([this](PointerEvent& event) { OnTilePointerUp(event); }));
  readLevel();
  StartNewSet();
}

void TileCrashModeController::readLevel() {
  board_->level = store().GetCurrentChildLevel(TileCrashLevelKey, 1);
}

void TileCrashModeController::OnGameStart() {
  isGameStarted_ = true;
  targetParent->slide(true);
}

void TileCrashModeController::StartNewSet() {
  stopAll();
  cancel(*this, "AutoMoveAfterDelay");
  clearSelection();
  isAwaitingNext_ = false;
  killTweens(gridRoot->object());
  gridRoot->placement().setScale(1);
  if (isGameStarted_)
    targetParent->slide(true);
  else
    targetParent->hide();
  newBoard();
  start(PlayIntroAnimation());
}

void TileCrashModeController::newBoard() {
  // The lock comes first because ResetIdleTracking below refreshes the tiles: unlocked, that would
  // begin to scale the shrunken tiles back to 1 before their pop animation.
  setLocked(true);
  hideHelp();
  GamePlayUI::Instance()->DisableNextAndReplayButton();
  confittiLeftRightBlast->setActive(false);
  mistakeCount_ = 0;
  if (randomizeValuesOnStart)
    board_->FillGridWithRandomTokens();
  else
    board_->RestoreInitialGridTokens();
  board_->StampGuaranteedSolution();
  // Breaking up runs of numbers may change the line that was just stamped, so a search follows. If
  // it finds nothing, the line is stamped once more, this time with no such pass between stamp and
  // search.
  board_->EnsureNoThreeNumbersInRow();
  if (!EnsureTargetHasValidSolution()) {
    board_->StampGuaranteedSolution();
    EnsureTargetHasValidSolution();
  }
  targetParent->show(currentTarget_);
  gridRoot->settle();
  gridRoot->shrinkTiles();
  gridRoot->SyncTileViewsFromGrid(*board_);
  ResetIdleTracking();
  GamePlayUI::Instance()->EnableCloseButton();
  lion().ResetIdleLoop();
  lion().allowmotivation = true;
}

// Needs the tiles shrunken by newBoard: the empty grid grows first, then the tiles pop up in it.
// Touches count from the end of the pop, and the first help comes after that.
Sequence TileCrashModeController::PlayIntroAnimation() {
  gridRoot->placement().setScale(0);
  co_await tweenScale(gridRoot, 1, introGridScaleDuration).ease(Ease::OutCubic).end();
  const bool isEnglish = CurrentLanguage::isOneOf({"EN"});
  lion().start(isEnglish ? lion().TileCrashModeInstructionAnimation(instructionSound)
                         : lion().ShowingAlphabats(1));
  co_await gridRoot->PlayTilePopAnimationOnly(Ease::OutBack);
  setLocked(false);
  TryShowInitialHelp();
}

// The lock and the two flags that go with it change together here. Setting isLocked_ alone would
// leave the click sound and isDragObject telling something else.
void TileCrashModeController::setLocked(bool on) {
  isLocked_ = on;
  isClickObjectSound = !on;
  GamePlayUI::Instance()->isDragObject = on;
}

void TileCrashModeController::resume() {
  // No target means that the board was done. completeBoard has already saved the next level, so
  // reading it again moves on without adding 1 here.
  if (!target_) {
    readLevel();
    return StartNewSet();
  }
  // Tiles may have been breaking or falling.
  board_->ApplyGravityNoRefillToGrid();
  board_->EnsureNoThreeNumbersInRow();
  clearSelection();
  gridRoot->settle();
  gridRoot->placement().setScale(1);
  gridRoot->SyncTileViewsFromGrid(*board_);
  const std::vector<PathCandidate> lines = board_->CollectValidPathCandidates();
  // The number on the sign is kept if some line still gives it. The line is looked up anew even
  // then, since the cells in target_ may have changed their tokens in a fall.
  const auto same = std::find_if(lines.begin(), lines.end(), [this](const PathCandidate& line) {
    return line.Product == currentTarget_;
  });
  if (same != lines.end())
    target_ = *same;
  else if (!EnsureTargetHasValidSolution())
    return completeBoard();
  targetParent->show(currentTarget_);
  if (isGameStarted_) targetParent->slide(true);
  ResetIdleTracking();
  setLocked(false);
}

// Picks a random line whose product differs from the last one, if there is such a line. With 12
// wanted last and products 12, 12 and 20, the 12s are dropped and 20 is next; with 12 and 12
// alone, 12 is wanted again. With no line at all target_ stays empty, while currentTarget_ keeps
// the old number.
bool TileCrashModeController::EnsureTargetHasValidSolution() {
  std::vector<PathCandidate> lines = board_->CollectValidPathCandidates();
  const auto isSame = [this](const PathCandidate& line) { return line.Product == currentTarget_; };
  if (!std::all_of(lines.begin(), lines.end(), isSame)) std::erase_if(lines, isSame);
  target_.reset();
  if (lines.empty()) return false;
  target_ = lines[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(lines.size())))];
  currentTarget_ = target_->Product;
  return true;
}

void TileCrashModeController::OnTargetClick(Ref<Object>) { onTopPanelObjectClick(targetParent->number()); }

// The finger

void TileCrashModeController::OnTilePointerDown(PointerEvent& event) {
  // This has to be asked before the lock, which is still on while the heart lies there.
  if (isAwaitingNext_) return eat(event.receiver->get<TileCrashTileView>()->cell());
  if (isLocked_ || finger_) return;
  // A clearing left over from the last touch would also forget the new finger and its path, if
  // this press comes within the 0.1 seconds of that delay.
  stop("ClearSelectionAfterDelay");
  finger_ = event.pointer;
  path_.clear();
  RefreshAllTileVisuals();
  // The path may stay empty here, when a sign was pressed. finger_ is held all the same, so the
  // path can still begin at the first number that the finger is dragged to.
  path_.begin(*board_, gridRoot->toTiles(event.position));
  if (!path_.cells().empty()) return tileTaken();
  // Nothing begins with a sign: it shakes its head.
  const Ref<Object> sign = event.receiver;
  // Quick taps would otherwise start a shake from a half-turned sign and leave it crooked.
  killTweens(sign);
  sign->placement().setScale(1);
  sign->placement().setRotation(0);
  punchRotation(sign, {0, 0, 12}, 0.35, 6, 0.5f);
}

void TileCrashModeController::OnTileDrag(PointerEvent& event) {
  // A quick finger was down before the last tile had fallen: its path begins where it is now.
  if (!isLocked_ && !finger_) OnTilePointerDown(event);
  // A second finger is ignored until the first is lifted, as there is one path_ for both.
  if (isLocked_ || finger_ != event.pointer) return;
  if (!path_.follow(*board_, gridRoot->toTiles(event.position))) return;
  tileTaken();
  if (path_.cells().size() > 1) lineDrawn();
}

// Runs when the second tile joins the path and again for the third; the exchange lets the help
// status be saved once.
void TileCrashModeController::lineDrawn() {
  ResetIdleTracking();
  if (!std::exchange(isShownHow_, false)) return;
  store().SetCurrentChildValue(TileCrashHelpCompleteKey, "1", true);
  GamePlayUI::Instance()->isHelpLevel = false;
}

void TileCrashModeController::tileTaken() {
  if (!tileDragSounds.empty()) {
    const int sound = engine::random().whole(0, static_cast<int>(tileDragSounds.size()));
    play(tileDragSounds[static_cast<std::size_t>(sound)]);
  }
  RefreshAllTileVisuals();
}

void TileCrashModeController::OnTilePointerUp(PointerEvent& event) {
  if (isLocked_ || finger_ != event.pointer) return;
  finger_.reset();
  // A touch that was lost never counts as an answer, even with three tiles in the path. It is
  // cleared like an unfinished one, without a mistake.
  if (path_.isWhole() && !event.lost)
    EvaluateSelection();
  else
    start(ClearSelectionAfterDelay(0.1f), "ClearSelectionAfterDelay");
}

Sequence TileCrashModeController::ClearSelectionAfterDelay(float delay) {
  co_await seconds(delay);
  clearSelection();
  RefreshAllTileVisuals();
}

void TileCrashModeController::clearSelection() {
  path_.clear();
  finger_.reset();
}

// Answers

void TileCrashModeController::EvaluateSelection() {
  const std::vector<TileCell>& cells = path_.cells();
  const int product = board_->at(cells.front())->Number * board_->at(cells.back())->Number;
  setLocked(true);
  hideHelp();
  start(product == currentTarget_ ? HandleCorrectSelection() : HandleWrongSelection());
}

Sequence TileCrashModeController::HandleCorrectSelection() {
  lion().NewLionCorrectAnimation();
  for (const TileCell cell : path_.cells()) gridRoot->tileAt(cell).SetHighlight(tileCorrectColor);
  co_await seconds(admired);
  play(Correct_match_Tile_BreakSound);
  for (const TileCell cell : path_.cells()) gridRoot->crumble(*board_, cell);
  // The rest of the delay, counted from the answer: with correctDelaySeconds at 0.6, the tiles
  // break after 0.25 and fall 0.35 seconds later.
  co_await seconds(config->correctDelaySeconds - admired);
  co_await RemoveSelectionAndCascadeAnimated();
  // Not earlier, since the cascade takes the cells to empty from path_.
  clearSelection();
  if (!EnsureTargetHasValidSolution()) {
    completeBoard();
    co_return;
  }
  // The change of number isn't waited for, so the child can go on at once.
  targetParent->start(targetParent->AnimateTargetNumberChange(currentTarget_));
  setLocked(false);
  ResetIdleTracking();
}

Sequence TileCrashModeController::RemoveSelectionAndCascadeAnimated() {
  const float row = config->gravityFallDurationSeconds;
  // The tokens leave the board before gravity is asked for, as the gaps are what the others fall
  // into.
  for (const TileCell cell : path_.cells()) board_->SetCellToken(cell, {});
  std::vector<CascadeMove> moves = board_->ApplyGravityNoRefillToGrid();
  co_await gridRoot->AnimateCascadeMoves(moves, row);
  gridRoot->SyncTileViewsFromGrid(*board_);
  const std::vector<TileCell> stranded = board_->StrandedOperators(moves);
  // Signs that the fall has left stranded break as well, and what lies above them falls in a
  // second round.
  if (!stranded.empty()) {
    for (const TileCell cell : stranded) {
      gridRoot->crumble(*board_, cell);
      board_->SetCellToken(cell, {});
    }
    co_await gridRoot->AnimateCascadeMoves(board_->ApplyGravityNoRefillToGrid(), row);
  }
  // This may change tokens, so the views are synced once more. It also has to come before the
  // caller looks for the next target, or that could be a line that no longer exists.
  board_->EnsureNoThreeNumbersInRow();
  gridRoot->SyncTileViewsFromGrid(*board_);
}

Sequence TileCrashModeController::HandleWrongSelection() {
  ++mistakeCount_;
  lion().WrongAnimationCall();
  play(Wrong_matchSound);
  for (const TileCell cell : path_.cells()) {
    TileCrashTileView& tile = gridRoot->tileAt(cell);
    tile.SetHighlight(tileWrongColor);
    tile.SetBorderWrong();
    killTweens(tile.object());
    // With the usual values this takes 0.1 + 0.4 + 0.1 = 0.6 seconds. The lock keeps
    // RefreshAllTileVisuals from touching the scale meanwhile.
    timeline()
        .append(tweenScale(tile, wrongShakeScaleAmount, wrongShakeDuration / 4))
        .append(punchRotation(tile, {0, 0, wrongShakeStrength}, wrongShakeDuration, 12, 0.8f))
        .append(tweenScale(tile, 1, 0.1));
  }
  co_await seconds(config->wrongDelaySeconds);
  clearSelection();
  setLocked(false);
  if (hintStage_ == 1 && mistakeCount_ >= config->mistakesBeforeSecondHint) hintStage_ = 2;
  RefreshAllTileVisuals();
  // Mistakes are counted for the whole board and right answers don't take them back. With a limit
  // of 3, the hand comes at the third mistake and at each one after it.
  if (mistakeCount_ >= config->mistakesBeforeHandHelp) StartHandHelpPath(true);
}

// The end of a board

void TileCrashModeController::completeBoard() {
  setLocked(true);
  store().SetCurrentChildValue(TileCrashHelpCompleteKey, "1", false);
  // The next level is saved at once, so that it isn't lost if the child leaves during the
  // celebration. board_->level itself stays: from level 4, 5 is saved here, and
  // AdvanceToNextLevelInPlace later raises the board to 5 and saves the same number.
  store().SetCurrentChildValue(TileCrashLevelKey, std::to_string(board_->level + 1), true);
  start(HandleLevelCompleteSequence());
}

Sequence TileCrashModeController::HandleLevelCompleteSequence() {
  targetParent->showNone();
  targetParent->slide(false);
  if (BurstAllRemainingTiles()) co_await seconds(0.08);
  lion().LionWhistle();
  BackgroundMusicController::Instance()->start(BackgroundMusicController::Instance()->LevelCompletedMusic());
  co_await seconds(0.6);
  bakeHeart();
  co_await seconds(0.4);
  // Not before the heart is there: until now the lock turns touches away, and from here on they
  // eat biscuits.
  isAwaitingNext_ = true;
  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
  goOnAfter(untilNextBoard);
}

// Expects a board that has been emptied, since cells outside the heart are left as they are. On a
// grid larger than 5 × 5 the heart lies in rows and columns 0 to 4.
void TileCrashModeController::bakeHeart() {
  gridRoot->settle();
  gridRoot->shrinkTiles();
  for (const Ref<TileCrashTileView>& tile : gridRoot->tiles()) {
    const auto row = static_cast<std::size_t>(tile->cell().row),
               column = static_cast<std::size_t>(tile->cell().column);
    if (std::max(row, column) < heart.size() && heart[row][column] == 'o')
      board_->SetCellToken(tile->cell(), TileCrashBoard::Token({true, 0}));
  }
  gridRoot->SyncTileViewsFromGrid(*board_);
  // After the sync, which works from the tokens and would show a label on each biscuit.
  for (const Ref<TileCrashTileView>& tile : gridRoot->tiles()) tile->tileLabel->object().setActive(false);
  start(gridRoot->PlayTilePopAnimationOnly(Ease::OutBack), "bakeHeart");
}

void TileCrashModeController::eat(TileCell cell) {
  // Touching an empty cell neither makes a sound nor puts off the next board.
  if (!board_->at(cell)) return;
  play(Correct_match_Tile_BreakSound);
  gridRoot->crumble(*board_, cell);
  board_->SetCellToken(cell, {});
  goOnAfter(untilNextBoard);
}

bool TileCrashModeController::BurstAllRemainingTiles() {
  bool isAny = false;
  for (const Ref<TileCrashTileView>& tile : gridRoot->tiles()) {
    if (!board_->at(tile->cell())) continue;
    gridRoot->crumble(*board_, tile->cell());
    board_->SetCellToken(tile->cell(), {});
    isAny = true;
  }
  if (!isAny) return false;
  play(Correct_match_Tile_BreakSound);
  // Off and on again, so that the blast starts afresh even if it was still active.
  confittiLeftRightBlast->setActive(false);
  confittiLeftRightBlast->setActive(true);
  play(confittiLeftRightBlastSound);
  play(confittiCheerSound);
  return true;
}

void TileCrashModeController::OnNextButtonClicked() {
  Round::OnNextButtonClicked();
  // The exchange makes a second press do nothing, so that no level is skipped.
  if (std::exchange(isAwaitingNext_, false)) start(AdvanceToNextLevelInPlace());
}

Sequence TileCrashModeController::AdvanceToNextLevelInPlace() {
  // The heart may still be popping up, and would go on scaling tiles that newBoard has shrunk.
  stop("bakeHeart");
  BackgroundMusicController::Instance()->startGamePlayMusic();
  ++board_->level;
  store().SetCurrentChildValue(TileCrashLevelKey, std::to_string(board_->level), true);
  newBoard();
  targetParent->slide(true);
  co_await gridRoot->PlayTilePopAnimationOnly(Ease::InOutQuad);
  setLocked(false);
  InputController::Instance()->EnableInput();
}

// Help

void TileCrashModeController::onFrame() {
  if (isLocked_) return;
  // Counts on through both stages. With a delay of 8 seconds the first number lights up at 8 and
  // the rest of the line at 16, or sooner after enough mistakes.
  idleSeconds_ += engine::clock().frameLength();
  const float patience = config->idleHintDelaySeconds;
  if (hintStage_ == 0 && idleSeconds_ >= patience) {
    hintStage_ = 1;
    ApplyHintVisuals();
    StartHandHelpPath(false);
  } else if (hintStage_ == 1 &&
             (idleSeconds_ >= 2 * patience || mistakeCount_ >= config->mistakesBeforeSecondHint)) {
    hintStage_ = 2;
    ApplyHintVisuals();
  }
}

void TileCrashModeController::ResetIdleTracking() {
  idleSeconds_ = 0;
  // Before the refresh below, which would paint the old hint again.
  hintStage_ = 0;
  hideHelp();
  RefreshAllTileVisuals();
}

void TileCrashModeController::RefreshAllTileVisuals() {
  const std::vector<TileCell>& chosen = path_.cells();
  for (const Ref<TileCrashTileView>& tile : gridRoot->tiles()) {
    const bool isChosen = std::find(chosen.begin(), chosen.end(), tile->cell()) != chosen.end();
    tile->SetDefaultColor(isChosen ? tileSelectedColor : gridRoot->tileDefaultColor);
    if (isChosen)
      tile->SetBorderSelected();
    else
      tile->SetBorderDeselected();
    const float scale = isChosen ? dragScaleAmount : 1;
    // While locked, the scale belongs to the animations that are running. Otherwise a tile already
    // at its size is left alone, so repeated refreshes don't restart anything.
    if (isLocked_ || tile->placement().scale().x == scale) continue;
    killTweens(tile->object());
    tile->placement().setRotation(0);
    tweenScale(tile, scale, 0.08);
  }
  // Last, because the loop has just painted the default colours over the hints.
  ApplyHintVisuals();
}

// Above stage 0 target_ is read without asking, so whoever raises hintStage_ needs a line there.
void TileCrashModeController::ApplyHintVisuals() {
  if (hintStage_ > 0) gridRoot->tileAt(target_->Start).SetHighlight(tileHintColor);
  if (hintStage_ > 1)
    for (const TileCell cell : {target_->Operator, target_->End})
      gridRoot->tileAt(cell).SetHighlight(tileHintColor);
}

void TileCrashModeController::StartHandHelpPath(bool forceShow) {
  if (!target_) return;
  // Help that comes by itself is for the help level or for those who want hints; forced help skips
  // this question.
  if (!forceShow && !GamePlayUI::Instance()->isHelpLevel && !wantsHints()) return;
  hideHelp();
  // The line is seen under the hand.
  if (forceShow) hintStage_ = 2;
  ApplyHintVisuals();
  std::vector<Ref<Object>> way;
  for (const TileCell cell : {target_->Start, target_->Operator, target_->End})
    way.emplace_back(gridRoot->tileAt(cell).object());
  hand().ShowHelpLine(std::move(way));
}

void TileCrashModeController::TryShowInitialHelp() {
  // Remembered until a line is drawn, when lineDrawn saves that the help has done its work.
  isShownHow_ = store().GetCurrentChildValueInt(TileCrashHelpCompleteKey) == 0 && wantsHints();
  if (isShownHow_) StartHandHelpPath(true);
}
