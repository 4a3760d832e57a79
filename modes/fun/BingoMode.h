#pragma once

#include <array>
#include <deque>

#include "engine/ui/Image.h"
#include "gameplay/Round.h"

/// What a game of bingo holds: 25 different numbers, and those that will be asked for. Five of these stand in
/// one line, so that the game is won at last.
struct BingoBoard {
  std::array<int, 25> numbers{};
  /// The places of the line that is sure to be filled.
  std::array<int, 5> winningLineIndices{};
  std::deque<int> targetNumberQueue;

  /// With so many questions in all.
  explicit BingoBoard(int targets);
  /// Factors of one digit; none for a number that has no such pair, and is never asked for.
  static std::vector<std::pair<int, int>> factorsOf(int product);
};

/// Bingo: Zorbi thinks of a multiplication, and the child finds its product among 25 numbers. Five stars in a
/// line win the game, and the next one comes on the same board.
class BingoMode : public Round {
 public:
  // Of the template
  Ref<Object> MainBoard, boxes, ThoughtBubble, BalloonParent, prize;
  Ref<engine::Text> _sText;
  std::vector<Asset<engine::Picture>> BoxesSprite, prizes;
  Asset<engine::Picture> SuccessCardBack;
  GamePlaySounds::Clip cellsEntrySound, CorrectAnsSound, WrongAnsSound, LevelFinishedSound,
      BingoModeInstructionSound, textPopSound, balloonPop;

  void OnBingoCellClicked(Ref<Object> cell);
  bool isSolved() const override { return isBingo; }
  /// The box that holds the product; none while nothing is asked.
  Ref<Object> targetCell() const;

 protected:
  void OnGameStart() override { start(InitializeGame()); }
  void OnNextButtonClicked() override;
  void showHelp() override;

 private:
  Sequence InitializeGame();
  void SetupBingoBoards();
  void SetRandomTargetNumber();
  Sequence changePrompt();
  Sequence refuse(Ref<Object> cell);
  Sequence reward(Ref<Object> cell);
  /// The places of a line that is full; empty when there is none.
  std::vector<int> fullLine() const;
  Sequence BingoFound(std::vector<int> line);
  Sequence startOver();
  Ref<Object> cell(int index) const { return boxes->child(static_cast<std::size_t>(index)); }

  std::array<int, 25> numbers_{};
  std::array<bool, 25> isMatched{};
  std::deque<int> targetNumberQueue;
  int currentTargetNumber = 0;
  bool isBingo = false, isJudging_ = true;
};
