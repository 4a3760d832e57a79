#pragma once

#include "engine/ui/PointerEvent.h"
#include "engine/ui/ScrollView.h"
#include "gameplay/Round.h"

/// A picture lies hidden under twelve pieces, each with a multiplication. The child drags the product from
/// the column to its piece, which leaves and shows its part of the picture.
class MultiplicationPuzzle_mode : public Round {
 public:
  struct PuzzlePieceData {
    int firstNumber = 0, secondNumber = 0;
    bool isCompleted = false;
    int wrongAttemptCount = 0;
    int correctAnswer() const { return firstNumber * secondNumber; }
  };
  static constexpr int TOTAL_PIECES = 12;
  /// No two have the same product.
  static std::vector<PuzzlePieceData> GenerateQuestionsForLevel(int level);

  // Of the template
  Ref<Object> puzzleGridLayout, mainBG, sideBoard, sideBoardContent;
  std::vector<Asset<engine::Picture>> puzzleImages;
  GamePlaySounds::Clip instrution_sound, BlockEntry, Right_Answer, Wrong_Nmber, confetti_blast_audio,
      answer_panel_whoosh_audio;

  /// It wants one of the answers.
  void OnPieceTouched(engine::PointerEvent& event);
  bool isSolved() const override { return !pieces_.empty() && openPiece() < 0; }
  /// The first one that waits, and the answer for it; none while a picture comes or goes.
  std::pair<Ref<Object>, Ref<Object>> nextPair() const;
  /// The multiplication that is to be dragged to.
  const std::vector<PuzzlePieceData>& questions() const { return pieces_; }

 protected:
  void onActive() override;
  void onInactive() override;
  void onFirstFrame() override;
  void OnGameStart() override;
  void OnNextButtonClicked() override;
  void showHelp() override;
  void hideHelp() override;

 private:
  void InitializeLevel();
  void LoadPuzzleImageForLevel();
  /// Everything lies still, and what has been found is gone.
  void tidy();
  Sequence begin();
  void onTouch(Ref<Object> tile);
  /// A touch alone doesn't put help off: who only taps the answers is shown how they are dragged.
  void onTake() { awaitHelp(); }
  /// Whoever scrolls is busy, and the hand fetches nothing that is out of sight.
  void onScroll(engine::Vec2);
  void onDrop(Ref<Object> tile);
  /// The open piece that the tile lies on most; below 0 when it lies on none.
  int pieceUnder(const Object& carried) const;
  Sequence HandleCorrectAnswer(int piece, Ref<Object> tile);
  void HandleWrongAnswer(int piece);
  Sequence complete();
  Sequence startOver();
  int openPiece() const;
  Ref<Object> piece(int index) const { return puzzleGridLayout->child("Piece_" + std::to_string(index + 1)); }
  /// The tile in the column that belongs there.
  Ref<Object> answerFor(int piece) const;
  engine::ScrollView& column() const;
  bool isInSight(const Object& tile) const;
  /// The hand comes when the child seems to need it.
  void awaitHelp();

  std::vector<PuzzlePieceData> pieces_;
  int currentLevelIndex = 0, nextImage_ = 0;
  /// So many pieces are still to be shown to a new child.
  int guidedPieces_ = 0;
  /// Where the child has erred again and again.
  int hardPiece_ = -1;
  /// The answer that the hand shows.
  Ref<Object> fetched_;
  bool isReady_ = false;
};
