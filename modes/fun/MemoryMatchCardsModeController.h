#pragma once

#include "engine/ui/PointerEvent.h"
#include "gameplay/Round.h"

/// One of twelve cards: a multiplication, or the product of another card.
class MemoryMatchCardView : public Component {
 public:
  // Of the template
  Asset<engine::Picture> questionCardSprite, answerCardSprite, selectedCardSprite;

  int AnswerValue = 0;
  bool isQuestion = false;
  /// The other card, while the two are judged.
  Ref<Object> judgedWith;

  /// Two factors, or one for a card that shows the product itself.
  void Initialize(int first, int second);
  bool isPartnerOf(const MemoryMatchCardView& other) const;
  void SetSelected(bool on);
  /// Only the look of it, while the hand shows what belongs together.
  void light(bool on) { object().child("Selected")->setActive(on); }
  void SetWrong(bool on);
  /// Found: it can't be tapped any more.
  void SetCorrectMatched();
  /// Neither chosen nor on its way anywhere; gone when it has been found.
  void rest();
  void PlayWrongShakeAnimation();
};

/// Pairs: six multiplications and their products lie open on a mat. The child taps two that belong together:
/// they fly to each other, are an equation for a moment, and leave; all six come back at the end. The first
/// board since a child came to play is an easy one; each further board makes the next harder.
class MemoryMatchCardsModeController : public Round {
 public:
  // Of the template
  Ref<Object> mainBoard, gridRoot, flight, equals;
  GamePlaySounds::Clip correctMatchSound, wrongMatchSound, modeInstructionSound, confiticheer, cardSound,
      pairSound;

  /// The factors of each; no two of them have the same product.
  static std::vector<std::pair<int, int>> GenerateUniquePairs(int level);
  static constexpr int TotalPairs = 6;

  /// At once, not when the finger leaves it.
  void OnCardTouched(engine::PointerEvent& event) { OnCardTapped(event.receiver); }
  void OnCardTapped(Ref<Object> card);
  bool isSolved() const override { return resolvedPairsCount == TotalPairs; }
  /// Cards are being dealt or judged.
  bool isBusy() const;
  /// The first one that is open, and the card that belongs to it.
  std::pair<Ref<Object>, Ref<Object>> firstOpenPair() const;

 protected:
  void onActive() override;
  void onInactive() override;
  void OnGameStart() override;
  void OnNextButtonClicked() override;
  void showHelp() override;
  void hideHelp() override;

 private:
  void BuildCurrentLevelBoard();
  Sequence PlayBoardIntroSequence();
  Sequence EvaluatePair(Ref<Object> first, Ref<Object> second);
  Sequence HandleCorrectPair(Ref<Object> question, Ref<Object> answer);
  /// It flies, or shows what was found; beside it stands "=".
  Ref<Object> copyOfFound(const Ref<Object>& card) const;
  Sequence HandleWrongPair(Ref<Object> first, Ref<Object> second);
  Sequence HandleLevelCompleteSequence();
  void armHint();
  /// The question, and then both.
  void lightShown(Ref<Object> card);
  /// The six equations that were found, side by side.
  void showAllPairs();
  /// As it is while cards lie on it.
  void clearMat();
  /// The open card that belongs to it.
  Ref<Object> partnerOf(const Ref<Object>& card) const;

  Ref<Object> firstSelectedCard;
  /// The cards that the hand has tapped.
  std::vector<Ref<Object>> lit_;
  int resolvedPairsCount = 0, wrongAttemptsCount = 0, currentBoardLevel = 0;
  bool isDealt_ = false, isSessionWarmupBoard = false;
  /// The hand has shown a pair since the last tap.
  bool isGuided_ = false;
};
