#pragma once

#include <array>

#include "engine/ui/Image.h"
#include "gameplay/ChoiceRound.h"

/// The multiplication square: four beds, and beside and below them the products of each row and column. One
/// bed shows its number; the child finds the other three, in any order.
class GameController : public ChoiceRound {
 public:
  // Of the template
  /// Holds the boxes "Box1" to "Box8": a row, its product, the next row and its product, then those of the
  /// columns.
  Ref<Object> boxes;
  /// Over the bed that is asked for: a glow, and for a new child the answer itself.
  Ref<Object> highlightedBox, hintText;
  /// Waters the beds at each right answer.
  Ref<Object> can;
  Asset<engine::Picture> blankBox, boxWithNumber, imgSelected, WrongAttemptBg, glow, WrongAttemptGlow;
  GamePlaySounds::Clip SelectSound;

  // Bound to the template, and to the keys R and H
  void GenerateNewPuzzle();
  void OnBoxClick(Ref<Object> box);
  void RevealAnswers();

 protected:
  void onActive() override;
  void onFirstFrame() override;
  void onFrame() override;
  void onInactive() override;
  void OnGameStart() override;
  int answer() const override;
  bool isSolved() const override { return correctAnswerCount >= blanks; }
  void onRight(Object& choice) override;
  void onWrong(Object& choice) override;

 private:
  static constexpr int blanks = 3;

  Ref<Object> box(int index) const { return boxes->child("Box" + std::to_string(index + 1)); }
  void show(int index, const Asset<engine::Picture>& look, const std::string& text, Colour colour);
  void showNumber(int index, int number, Colour colour);
  void showBlank(int index);
  bool isOpen(int index) const;
  /// From now on this bed is asked for.
  void select(int index);
  void setGlow(const Asset<engine::Picture>& picture);
  void offerChoices();
  void help();
  void hideHint();
  Sequence goOn();
  Sequence takeBack();
  Sequence complete();

  std::array<int, 8> correctAnswers{};
  std::array<bool, 8> isFilled{};
  /// In the order in which they are asked for.
  std::array<int, blanks> emptyBoxIndices{};
  int currentActiveBoxIndex = -1, correctAnswerCount = 0;
  bool isStarted_ = false;
};
