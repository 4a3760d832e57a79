/*
 * Runs a puzzle in which pieces bearing multiplications cover a picture and the child drags
 * products onto them from a scrolling column. InitializeLevel deals the questions and shuffles
 * their products over the tiles, tidy puts the board at rest, and begin slides the column in and
 * sets isReady_, which opens the board to drops and help. A drop goes through onDrop to
 * HandleWrongAnswer or HandleCorrectAnswer; the latter uncovers part of the picture and, when no
 * piece is left showing, runs complete. The Next button then leads through startOver to another
 * level. The completion flags in pieces_ are the lasting state: after an interruption onActive
 * rebuilds the board from them and plays begin or complete again.
 */
#include "modes/fun/MultiplicationPuzzle_mode.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"
#include "core/language/CurrentLanguage.h"
#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "gameplay/GamePlayClose.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/questions/Choices.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "modes/fun/PuzzleDraggable.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* playCountKey = "MultiplicationPuzzle_PlayCount";
// Kept for the current child through child(), whereas the play count above goes through
// preferences().
constexpr const char* helpKey = "MultiplicationPuzzleModeHelpCompleteStatus";
constexpr int WRONG_ATTEMPTS_FOR_HELP = 3;
constexpr int INITIAL_HELP_COUNT = 2;
constexpr float IDLE_HELP_DELAY = 15;
// The size of a tile in the column. tidy restores it, HandleCorrectAnswer shrinks its height to
// nothing, and isInSight measures against it, so it has to match the tiles as laid out.
constexpr Vec2 tileRoom{124, 112};
/// The column stands here, or beyond the edge of the widest screen.
constexpr float columnShown = 442, columnHidden = 862;

MultiUserController& child() { return *MultiUserController::Instance(); }

}  // namespace

void MultiplicationPuzzle_mode::onActive() {
  Round::onActive();
  PuzzleDraggable::OnPuzzleDraggableTouchStart.add(this, &MultiplicationPuzzle_mode::onTouch);
  PuzzleDraggable::OnPuzzleTaken.add(this, &MultiplicationPuzzle_mode::onTake);
  PuzzleDraggable::OnPuzzleDropped.add(this, &MultiplicationPuzzle_mode::onDrop);
  column().changed.add(this, &MultiplicationPuzzle_mode::onScroll);
  // On the first activation there are no pieces yet; onFirstFrame deals them and OnGameStart
  // begins.
  if (pieces_.empty()) return;
  // Shown again: what was on its way has arrived.
  const Ref<Object> board = mainBG->parent();
  // The board may have been hidden while pulsing in complete or shrinking in startOver, so the
  // tween goes first and the scale is put back after it.
  killTweens(board);
  board->placement().setScale(1);
  tidy();
  start(isSolved() ? complete() : begin());
}

void MultiplicationPuzzle_mode::onInactive() {
  PuzzleDraggable::OnPuzzleDraggableTouchStart.remove(this, &MultiplicationPuzzle_mode::onTouch);
  PuzzleDraggable::OnPuzzleTaken.remove(this, &MultiplicationPuzzle_mode::onTake);
  PuzzleDraggable::OnPuzzleDropped.remove(this, &MultiplicationPuzzle_mode::onDrop);
  column().changed.remove(this, &MultiplicationPuzzle_mode::onScroll);
  CheckForHelp(true);
  // Drops, scrolling and help are ignored from here until begin has run again.
  isReady_ = false;
  Round::onInactive();
}

// The puzzle

std::vector<MultiplicationPuzzle_mode::PuzzlePieceData> MultiplicationPuzzle_mode::GenerateQuestionsForLevel(
    int level) {
  // The products have to differ, because answerFor finds a piece's tile by its product alone. The
  // flag passed on turns true from level index 5.
  std::vector<PuzzlePieceData> pieces;
  for (const auto& [first, second] : factorsOfDifferentProducts(TOTAL_PIECES, level > 4))
    pieces.push_back({first, second});
  return pieces;
}

void MultiplicationPuzzle_mode::onFirstFrame() {
  // Each visit begins with another picture.
  const int count = preferences().number(playCountKey) + 1;
  preferences().set(playCountKey, count);
  // The number stored before this visit picks the first picture. With 6 stored, 7 is saved and
  // nextImage_ is 6; of ten pictures this visit then shows 6, 9 and, as 12 wraps round, 2, while
  // the next visit starts at 7.
  nextImage_ = count - 1;
  InitializeLevel();
}

void MultiplicationPuzzle_mode::LoadPuzzleImageForLevel() {
  mainBG->get<Image>()->setPicture(puzzleImages[static_cast<std::size_t>(nextImage_) % puzzleImages.size()]);
  // Not those in between, with which the next visits begin.
  nextImage_ += 3;
}

void MultiplicationPuzzle_mode::InitializeLevel() {
  LoadPuzzleImageForLevel();
  pieces_ = GenerateQuestionsForLevel(currentLevelIndex);
  std::vector<int> answers;
  for (int i = 0; i < TOTAL_PIECES; ++i) {
    const PuzzlePieceData& data = pieces_[static_cast<std::size_t>(i)];
    answers.push_back(data.correctAnswer());
    piece(i)
        ->child("QuestionText")
        ->get<Text>()
        ->setString(written(data.firstNumber) + " × " + written(data.secondNumber));
  }
  ExtentionMenthods::Shuffle(answers);
  const std::vector<Ref<Object>> tiles = sideBoardContent->children();
  // Each tile takes one product, so the column must hold exactly TOTAL_PIECES tiles: more would
  // read past the answers, fewer would leave a piece for which answerFor returns null.
  for (std::size_t i = 0; i < tiles.size(); ++i) {
    tiles[i]->get<PuzzleDraggable>()->optionValue = answers[i];
    showNumber(*tiles[i]->child("AnswerBoxImage/answertext"), answers[i]);
  }
  // Only now, since tidy looks up tiles by the optionValue just assigned.
  tidy();
}

// Brings the board to rest from whatever point an animation had reached, using isCompleted alone
// to decide what shows. onDrop sets that flag before the animation starts, so a piece interrupted
// while fading ends up hidden, not open again. The column is left out of view for begin or
// complete.
void MultiplicationPuzzle_mode::tidy() {
  for (const Ref<Object>& carried : sideBoard->children())
    if (carried->get<PuzzleDraggable>()) destroy(*carried);
  for (int i = 0; i < TOTAL_PIECES; ++i) {
    const Ref<Object> shown = piece(i), tile = answerFor(i);
    killTweens(shown);
    killTweens(shown->get<CanvasGroup>());
    shown->child("Border")->setActive(false);
    shown->child("QuestionText")->setActive(true);
    shown->get<CanvasGroup>()->setAlpha(1);
    shown->placement().setScale(1);
    tile->get<CanvasGroup>()->setAlpha(1);
    tile->get<LayoutElement>()->setPreferred(tileRoom);
    const bool isOpen = !pieces_[static_cast<std::size_t>(i)].isCompleted;
    shown->setActive(isOpen);
    tile->setActive(isOpen);
  }
  killTweens(sideBoard);
  sideBoard->placement().setAnchoredPosition({columnHidden, sideBoard->placement().anchoredPosition().y});
}

void MultiplicationPuzzle_mode::OnGameStart() { start(begin()); }

Sequence MultiplicationPuzzle_mode::begin() {
  puzzleGridLayout->placement().setScale(0.95f);
  tweenScale(puzzleGridLayout, 1, 0.3).ease(Ease::OutBack);
  play(answer_panel_whoosh_audio);
  tweenX(sideBoard, columnShown, 0.6).ease(Ease::OutQuad);
  // A list that can be scrolled says so.
  column().setVerticalPosition(0.5f);
  tweenVerticalScroll(column(), 1, 0.9).ease(Ease::InOutSine);
  // As long as the longest tween above, the scroll from the middle to the top. Until then isReady_
  // is false, so onScroll ignores that movement.
  co_await seconds(0.9);
  isReady_ = true;
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  InputController::Instance()->EnableInput();
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  const bool isEnglish = CurrentLanguage::code() == "EN";
  if (currentLevelIndex == 0)
    lion->start(isEnglish ? lion->MultiplicationPuzzleModeInstructionAnimation(instrution_sound)
                          : lion->ShowingAlphabats(1));
  // A child without the saved mark is led through two pieces; HandleCorrectAnswer counts them down
  // and saves the mark.
  guidedPieces_ = child().GetCurrentChildValueInt(helpKey) == 0 ? INITIAL_HELP_COUNT : 0;
  awaitHelp();
}

// The hand

int MultiplicationPuzzle_mode::openPiece() const {
  // The first piece still to be solved, or -1 when there is none.
  for (int i = 0; i < static_cast<int>(pieces_.size()); ++i)
    if (!pieces_[static_cast<std::size_t>(i)].isCompleted) return i;
  return -1;
}

Ref<Object> MultiplicationPuzzle_mode::answerFor(int piece) const {
  const int product = pieces_[static_cast<std::size_t>(piece)].correctAnswer();
  for (const Ref<Object>& tile : sideBoardContent->children())
    if (tile->get<PuzzleDraggable>()->optionValue == product) return tile;
  return nullptr;
}

std::pair<Ref<Object>, Ref<Object>> MultiplicationPuzzle_mode::nextPair() const {
  const int next = openPiece();
  if (!isReady_ || next < 0) return {};
  return {piece(next), answerFor(next)};
}

// Starts the wait for the hand afresh: 1.5 seconds while the child is being guided or a piece has
// proved hard, otherwise 15.
void MultiplicationPuzzle_mode::awaitHelp() {
  if (guidedPieces_ > 0 || hardPiece_ >= 0)
    pointAfter(1.5f);
  else
    pointIfWanted(IDLE_HELP_DELAY);
}

ScrollView& MultiplicationPuzzle_mode::column() const { return *sideBoardContent->getAbove<ScrollView>(); }

void MultiplicationPuzzle_mode::onScroll(Vec2) {
  // Scrolling by the child puts the hand off. Once the tile it fetched is in view, further
  // movement leaves it alone.
  if (isReady_ && !(fetched_ && isInSight(*fetched_))) awaitHelp();
}

void MultiplicationPuzzle_mode::hideHelp() {
  Round::hideHelp();
  fetched_ = nullptr;
}

bool MultiplicationPuzzle_mode::isInSight(const Object& tile) const {
  const Placement& view = sideBoardContent->parent()->placement();
  // Measured in the viewport's own coordinates with one unit of tolerance: of a tile 112 high more
  // than 111 must be visible, so 111.5 counts and a half-hidden tile does not.
  return common(tile.placement().boundsIn(view), view.rect()).height > tileRoom.y - 1;
}

void MultiplicationPuzzle_mode::showHelp() {
  if (!isReady_) return;
  // Nobody is shown what he is just doing.
  if (GamePlayClose::isDragObject) return awaitHelp();
  // The hard piece comes first, then the first open piece whose tile is in view, which spares a
  // scroll, and last the first open piece.
  int shown = hardPiece_;
  for (int i = 0; i < TOTAL_PIECES && shown < 0; ++i)
    if (!pieces_[static_cast<std::size_t>(i)].isCompleted && isInSight(*answerFor(i))) shown = i;
  if (shown < 0) shown = openPiece();
  // Set before the column moves, because onScroll checks this tile to tell whether the hand should
  // stay.
  fetched_ = answerFor(shown);
  if (!isInSight(*fetched_)) column().centre(*fetched_);
  hand().ShowHelp(fetched_, piece(shown)->child("QuestionText"));
}

// Answers

void MultiplicationPuzzle_mode::onTouch(Ref<Object> tile) {
  play(BlockEntry);
  killTweens(tile);
  // A punch cut short would leave the tile at an odd size, and the next would start from there.
  tile->placement().setScale(1);
  punchScale(tile, {0.1f, 0.1f, 0}, 0.25, 2, 0.3f);
}

void MultiplicationPuzzle_mode::OnPieceTouched(PointerEvent& event) {
  if (!isReady_) return;
  play(BlockEntry);
  CommonAnimationController::Instance()->Object_Shake_Rotate_Animation(
      *event.receiver->child("QuestionText"));
}

// Picks the open piece whose question the carried tile covers most; on a tie the lower index wins,
// and -1 means that it touches none.
int MultiplicationPuzzle_mode::pieceUnder(const Object& carried) const {
  int best = -1;
  float most = 0;
  for (int i = 0; i < TOTAL_PIECES; ++i) {
    if (pieces_[static_cast<std::size_t>(i)].isCompleted) continue;
    const Placement& cell = piece(i)->child("QuestionText")->placement();
    const Rect covered = common(carried.placement().boundsIn(cell), cell.rect());
    // Without the limits a tile apart in both directions would count: -10 by -20 would give an
    // area of 200.
    const float area = std::max(0.f, covered.width) * std::max(0.f, covered.height);
    if (area > most) most = area, best = i;
  }
  return best;
}

void MultiplicationPuzzle_mode::onDrop(Ref<Object> tile) {
  const Ref<PuzzleDraggable> answer = tile->get<PuzzleDraggable>();
  const int under = isReady_ ? pieceUnder(*answer->carried) : -1;
  // A drop beside the pieces, or before the board is ready, is not counted as a wrong attempt.
  if (under < 0) return;
  if (answer->optionValue != pieces_[static_cast<std::size_t>(under)].correctAnswer())
    return HandleWrongAnswer(under);
  // Marked before the animation starts, so that pieceUnder, openPiece and tidy treat the piece as
  // done while it is still fading.
  pieces_[static_cast<std::size_t>(under)].isCompleted = true;
  start(HandleCorrectAnswer(under, tile));
}

void MultiplicationPuzzle_mode::HandleWrongAnswer(int index) {
  LionSpineAnimationController::Instance()->WrongAnimationCall();
  play(Wrong_Nmber);
  const Ref<Object> border = piece(index)->child("Border");
  border->setActive(true);
  // An earlier mistake has faded the border to nothing. It now stays for half a second and fades
  // over the next.
  border->get<Image>()->setAlpha(1);
  tweenAlpha(border->get<Image>(), 0, 0.5).after(0.5);
  // Attempts are counted per piece and stay counted. The third makes this the hard piece; a right
  // answer anywhere clears hardPiece_, but one more mistake here sets it again.
  if (++pieces_[static_cast<std::size_t>(index)].wrongAttemptCount >= WRONG_ATTEMPTS_FOR_HELP)
    hardPiece_ = index;
  awaitHelp();
}

Sequence MultiplicationPuzzle_mode::HandleCorrectAnswer(int index, Ref<Object> tile) {
  static const char* const praise[] = {"Good Job", "well done", "Superb", "Nice", "Great"};
  const Ref<Object> found = piece(index), carried = tile->get<PuzzleDraggable>()->carried;
  // From here this sequence holds the carried object and destroys it at its end.
  tile->get<PuzzleDraggable>()->carried = nullptr;
  hardPiece_ = -1;
  // The count runs 2, 1, 0, and the mark is saved on reaching 0. Once at 0 it is not lowered
  // again.
  if (guidedPieces_ > 0 && --guidedPieces_ == 0) child().SetCurrentChildValue(helpKey, "1", true);
  awaitHelp();
  // The column closes up.
  tweenNumber(tileRoom.y, 0, 0.3, bind([tile](float height) {
                tile->get<LayoutElement>()->setPreferred({tileRoom.x, height});
              }))
      .onComplete(bind([tile] { tile->setActive(false); }));
  // It drops into its piece, with a click.
  const Ref<Object> question = found->child("QuestionText");
  tweenScale(carried, 1, 0.14).ease(Ease::InQuad);
  co_await tweenWorldPosition(carried, question->placement().worldPosition(), 0.14).ease(Ease::InQuad).end();
  question->setActive(false);
  play(Right_Answer);
  LionSpineAnimationController::Instance()->MotivateAnimation(engine::random().whole(1, 11));
  BackgroundMusicController::Instance()->PlayAssetBundleSound(praise[engine::random().whole(0, 5)], 0.5f,
                                                              SoundType::motivational);
  punchScale(carried, {-0.12f, -0.12f, 0}, 0.25, 3, 0.4f);
  punchScale(found, {-0.05f, -0.05f, 0}, 0.25, 3, 0.4f);
  co_await seconds(0.3);
  // The ring is placed in the grid, so the question's offset within its piece is added to that of
  // the piece.
  effect("ring", *puzzleGridLayout,
         found->placement().anchoredPosition() + question->placement().anchoredPosition());
  tweenAlpha(carried->get<CanvasGroup>(), 0, 0.3);
  tweenAlpha(found->get<CanvasGroup>(), 0, 0.45);
  co_await tweenScale(found, 1.06f, 0.45).ease(Ease::OutQuad).end();
  destroy(*carried);
  // Must come before the check below, which looks at what still shows because isCompleted is
  // already true for pieces in flight. If the last two are dropped in quick succession, the first
  // sequence finds the other piece showing and ends, and the second goes on to complete.
  found->setActive(false);
  // The last one may be on its way still.
  for (int i = 0; i < TOTAL_PIECES; ++i)
    if (piece(i)->activeSelf()) co_return;
  isReady_ = false;
  co_await complete();
}

// The picture is whole

Sequence MultiplicationPuzzle_mode::complete() {
  // Also reached from onActive when a solved board is shown again, so it relies on nothing that
  // HandleCorrectAnswer leaves behind.
  CheckForHelp(true);
  play(confetti_blast_audio);
  play(answer_panel_whoosh_audio);
  // Next comes there.
  tweenX(sideBoard, columnHidden, 0.6).ease(Ease::InQuad);
  effect("confetti", *object().child("ModeGameplay/Main-Board"), {0, 70}, true);
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->HappyJump(false);
  co_await seconds(0.8);
  co_await seconds(lion->NewLionCorrectAnimation());
  lion->LionWhistle();
  BackgroundMusicController::Instance()->start(BackgroundMusicController::Instance()->LevelCompletedMusic());
  co_await seconds(3);
  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
  // Has no end of its own: onActive and startOver kill it before they scale the board.
  tweenScale(mainBG->parent(), 1.06f, 0.7).ease(Ease::InOutSine).endless();
  goOnAfter(5);
}

void MultiplicationPuzzle_mode::OnNextButtonClicked() {
  Round::OnNextButtonClicked();
  if (isSolved()) start(startOver());
}

Sequence MultiplicationPuzzle_mode::startOver() {
  BackgroundMusicController::Instance()->startGamePlayMusic();
  ++currentLevelIndex;
  const Ref<Object> board = mainBG->parent();
  // Otherwise the endless pulse from complete would work against the shrinking.
  killTweens(board);
  tweenScale(board, 0, 0.4).ease(Ease::InBack);
  // Slightly longer than the shrinking, so the picture and questions change while the board has no
  // size.
  co_await seconds(0.5);
  InitializeLevel();
  tweenScale(board, 1, 0.5).ease(Ease::OutBack);
  co_await seconds(0.5);
  co_await begin();
}
