#pragma once

#include "gameplay/Round.h"

/// One of twelve cards: a multiplication, or the product of another card.
class MemoryMatchCardView : public Component {
 public:
  // Of the template
  Asset<engine::Picture> questionCardSprite, answerCardSprite, selectedCardSprite;

  int AnswerValue = 0;
  bool isQuestion = false;

  /// Two factors, or one for a card that shows the product itself.
  void Initialize(int first, int second);
  void SetSelected(bool on);
  void SetWrong(bool on);
  /// Found: it can't be tapped any more.
  void SetCorrectMatched();
  void PlayWrongShakeAnimation();
};

/// Pairs: six multiplications and their products lie open on a mat. The child taps two that belong together,
/// and they leave. The first board of a day is an easy one; each further board makes the next harder.
class MemoryMatchCardsModeController : public Round {
 public:
  // Of the template
  Ref<Object> mainBoard, gridRoot;
  GamePlaySounds::Clip correctMatchSound, wrongMatchSound, modeInstructionSound, confiticheer, cardSound;

  /// The factors of each; no two of them have the same product.
  static std::vector<std::pair<int, int>> GenerateUniquePairs(int level);
  static constexpr int TotalPairs = 6;
  /// Since the app was started.
  static inline bool sessionWarmupShown = false;

  void OnCardTapped(Ref<Object> card);
  bool isSolved() const override { return resolvedPairsCount == TotalPairs; }
  /// Cards are being dealt or judged.
  bool isInputLocked() const { return isInputLocked_; }
  /// The first one that is open, and the card that belongs to it.
  std::pair<Ref<Object>, Ref<Object>> firstOpenPair() const;

 protected:
  void OnGameStart() override;
  void OnNextButtonClicked() override;
  void showHelp() override;

 private:
  void BuildCurrentLevelBoard();
  Sequence PlayBoardIntroSequence();
  Sequence EvaluatePair(Ref<Object> first, Ref<Object> second);
  Sequence HandleCorrectPair(Ref<Object> first, Ref<Object> second);
  Sequence HandleWrongPair(Ref<Object> first, Ref<Object> second);
  Sequence HandleLevelCompleteSequence();
  void armHint();

  Ref<Object> firstSelectedCard;
  int resolvedPairsCount = 0, wrongAttemptsCount = 0, currentBoardLevel = 1;
  bool isInputLocked_ = true, isSessionWarmupBoard = false;
};
