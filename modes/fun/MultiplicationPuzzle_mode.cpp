#include "modes/fun/MultiplicationPuzzle_mode.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/InputController.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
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
constexpr const char* helpKey = "MultiplicationPuzzleModeHelpCompleteStatus";
constexpr int WRONG_ATTEMPTS_FOR_HELP = 3;
constexpr float IDLE_HELP_DELAY = 15;
constexpr Vec2 tileRoom{124, 112};

MultiUserController& child() { return *MultiUserController::Instance(); }

}  // namespace

void MultiplicationPuzzle_mode::onActive() {
  Round::onActive();
  PuzzleDraggable::OnPuzzleDraggableTouchStart.add(this, &MultiplicationPuzzle_mode::onTouch);
  PuzzleDraggable::OnPuzzleDropped.add(this, &MultiplicationPuzzle_mode::onDrop);
}

void MultiplicationPuzzle_mode::onInactive() {
  PuzzleDraggable::OnPuzzleDraggableTouchStart.remove(this, &MultiplicationPuzzle_mode::onTouch);
  PuzzleDraggable::OnPuzzleDropped.remove(this, &MultiplicationPuzzle_mode::onDrop);
  Round::onInactive();
}

// The puzzle

std::vector<MultiplicationPuzzle_mode::PuzzlePieceData> MultiplicationPuzzle_mode::GenerateQuestionsForLevel(
    int level) {
  std::vector<PuzzlePieceData> pieces;
  for (const auto& [first, second] : factorsOfDifferentProducts(TOTAL_PIECES, level > 4))
    pieces.push_back({first, second});
  return pieces;
}

void MultiplicationPuzzle_mode::onFirstFrame() {
  // The first visits begin with another picture each.
  const int count = preferences().number(playCountKey) + 1;
  preferences().set(playCountKey, count);
  nextImage_ = count <= 3 ? count - 1 : 0;
  InitializeLevel();
}

void MultiplicationPuzzle_mode::LoadPuzzleImageForLevel() {
  mainBG->get<Image>()->setPicture(puzzleImages[static_cast<std::size_t>(nextImage_) % puzzleImages.size()]);
  ++nextImage_;
}

void MultiplicationPuzzle_mode::InitializeLevel() {
  LoadPuzzleImageForLevel();
  pieces_ = GenerateQuestionsForLevel(currentLevelIndex);
  std::vector<int> answers;
  for (int i = 0; i < TOTAL_PIECES; ++i) {
    const PuzzlePieceData& data = pieces_[static_cast<std::size_t>(i)];
    answers.push_back(data.correctAnswer());
    const Ref<Object> shown = piece(i);
    shown->child("QuestionText")
        ->get<Text>()
        ->setString(written(data.firstNumber) + " × " + written(data.secondNumber));
    shown->child("Border")->setActive(false);
    shown->get<CanvasGroup>()->setAlpha(1);
    shown->placement().setScale(1);
    shown->setActive(true);
  }
  ExtentionMenthods::Shuffle(answers);
  const std::vector<Ref<Object>> tiles = sideBoardContent->children();
  for (std::size_t i = 0; i < tiles.size(); ++i) {
    tiles[i]->get<PuzzleDraggable>()->optionValue = answers[i];
    showNumber(*tiles[i]->child("AnswerBoxImage/answertext"), answers[i]);
    tiles[i]->get<CanvasGroup>()->setAlpha(1);
    tiles[i]->get<LayoutElement>()->setPreferred(tileRoom);
    tiles[i]->placement().setScale(1);
    tiles[i]->setActive(true);
  }
  sideBoardContent->getAbove<ScrollView>()->setVerticalPosition(1);
}

void MultiplicationPuzzle_mode::OnGameStart() { start(begin()); }

Sequence MultiplicationPuzzle_mode::begin() {
  // A list that can be scrolled says so.
  const Ref<ScrollView> column = sideBoardContent->getAbove<ScrollView>();
  column->setVerticalPosition(0.75f);
  tweenVerticalScroll(column, 1, 0.7).ease(Ease::OutQuad);
  co_await seconds(0.7);
  isReady_ = true;
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  InputController::Instance()->EnableInput();
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(CurrentLanguage::code() == "EN"
                  ? lion->MultiplicationPuzzleModeInstructionAnimation(instrution_sound)
                  : lion->ShowingAlphabats(1));
  if (child().GetCurrentChildValueInt(helpKey) == 0) {
    child().SetCurrentChildValue(helpKey, "1", true);
    pointAfter(1);
  } else {
    pointIfWanted(IDLE_HELP_DELAY);
  }
}

// The hand

int MultiplicationPuzzle_mode::openPiece() const {
  for (int i = 0; i < static_cast<int>(pieces_.size()); ++i)
    if (!pieces_[static_cast<std::size_t>(i)].isCompleted) return i;
  return -1;
}

std::pair<Ref<Object>, Ref<Object>> MultiplicationPuzzle_mode::nextPair() const {
  const int next = openPiece();
  if (!isReady_ || next < 0) return {};
  for (const Ref<Object>& tile : sideBoardContent->children())
    if (tile->activeSelf() &&
        tile->get<PuzzleDraggable>()->optionValue == pieces_[static_cast<std::size_t>(next)].correctAnswer())
      return {piece(next), tile};
  return {};
}

void MultiplicationPuzzle_mode::showHelp() {
  const auto [next, tile] = nextPair();
  if (!next) return;
  sideBoardContent->getAbove<ScrollView>()->centre(*tile);
  hand().ShowHelp(tile, next->child("QuestionText"));
}

// Answers

void MultiplicationPuzzle_mode::onTouch(Ref<Object>) {
  pointIfWanted(IDLE_HELP_DELAY);
  play(BlockEntry);
}

int MultiplicationPuzzle_mode::pieceUnder(const Object& carried) const {
  int best = -1;
  float most = 0;
  for (int i = 0; i < TOTAL_PIECES; ++i) {
    if (pieces_[static_cast<std::size_t>(i)].isCompleted) continue;
    const Placement& cell = piece(i)->child("QuestionText")->placement();
    const Rect covered = common(carried.placement().boundsIn(cell), cell.rect());
    const float area = std::max(0.f, covered.width) * std::max(0.f, covered.height);
    if (area > most) most = area, best = i;
  }
  return best;
}

void MultiplicationPuzzle_mode::onDrop(Ref<Object> tile) {
  const Ref<PuzzleDraggable> answer = tile->get<PuzzleDraggable>();
  const int under = isReady_ ? pieceUnder(*answer->carried) : -1;
  if (under < 0) return;
  if (answer->optionValue != pieces_[static_cast<std::size_t>(under)].correctAnswer())
    return HandleWrongAnswer(under);
  pieces_[static_cast<std::size_t>(under)].isCompleted = true;
  start(HandleCorrectAnswer(under, tile));
}

void MultiplicationPuzzle_mode::HandleWrongAnswer(int index) {
  LionSpineAnimationController::Instance()->WrongAnimationCall();
  play(Wrong_Nmber);
  const Ref<Object> border = piece(index)->child("Border");
  border->setActive(true);
  border->get<Image>()->setAlpha(1);
  tweenAlpha(border->get<Image>(), 0, 0.5).after(0.5);
  if (++pieces_[static_cast<std::size_t>(index)].wrongAttemptCount % WRONG_ATTEMPTS_FOR_HELP == 0)
    pointAfter(1);
}

Sequence MultiplicationPuzzle_mode::HandleCorrectAnswer(int index, Ref<Object> tile) {
  static const char* const praise[] = {"Good Job", "well done", "Superb", "Nice", "Great"};
  const Ref<Object> found = piece(index), carried = tile->get<PuzzleDraggable>()->carried;
  tile->get<PuzzleDraggable>()->carried = nullptr;
  LionSpineAnimationController::Instance()->MotivateAnimation(engine::random().whole(1, 11));
  play(Right_Answer);
  BackgroundMusicController::Instance()->PlayAssetBundleSound(praise[engine::random().whole(0, 5)], 0.2f,
                                                              SoundType::motivational);
  tweenWorldPosition(carried, found->child("QuestionText")->placement().worldPosition(), 0.25)
      .ease(Ease::OutQuad);
  // The column closes up.
  tweenNumber(tileRoom.y, 0, 0.3, bind([tile](float height) {
                tile->get<LayoutElement>()->setPreferred({tileRoom.x, height});
              }));
  co_await seconds(0.3);
  tile->setActive(false);
  punchScale(carried, {0.2f, 0.2f, 0}, 0.3, 3, 0.3f);
  co_await seconds(0.35);
  effect("ring", *found->child("QuestionText"));
  tweenAlpha(carried->get<CanvasGroup>(), 0, 0.3);
  tweenAlpha(found->get<CanvasGroup>(), 0, 0.5);
  tweenScale(found, 1.06f, 0.5).ease(Ease::OutQuad);
  co_await seconds(0.5);
  destroy(*carried);
  found->setActive(false);
  if (isSolved() && isReady_) {
    isReady_ = false;
    co_await complete();
  }
}

// The picture is whole

Sequence MultiplicationPuzzle_mode::complete() {
  CheckForHelp(true);
  play(confetti_blast_audio);
  const float scale = mainBG->placement().scale().x;
  tweenScale(mainBG, scale * 1.04f, 0.9).ease(Ease::InOutSine).loops(4, Loop::ThereAndBack);
  co_await completeLevel();
  goOnAfter(8);
}

void MultiplicationPuzzle_mode::OnNextButtonClicked() {
  Round::OnNextButtonClicked();
  if (isSolved()) start(startOver());
}

Sequence MultiplicationPuzzle_mode::startOver() {
  BackgroundMusicController::Instance()->startGamePlayMusic();
  ++currentLevelIndex;
  const Ref<Object> board = mainBG->parent();
  tweenScale(board, 0, 0.4).ease(Ease::InBack);
  co_await seconds(0.5);
  InitializeLevel();
  tweenScale(board, 1, 0.5).ease(Ease::OutBack);
  co_await seconds(0.5);
  co_await begin();
}
