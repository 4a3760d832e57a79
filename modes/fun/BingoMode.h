#pragma once

#include <array>
#include <deque>

#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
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
/// line win the game, and the next one comes on the same board. Lamps run along a line that wants one star
/// more, and the balloons beside the board can be popped.
class BingoMode : public Round {
 public:
  // Of the template
  Ref<Object> MainBoard, boxes, lamps, ThoughtBubble, BalloonParent, prize;
  Ref<engine::Text> _sText;
  std::vector<Asset<engine::Picture>> BoxesSprite, prizes;
  Asset<engine::Picture> SuccessCardBack;
  GamePlaySounds::Clip cellsEntrySound, CorrectAnsSound, WrongAnsSound, LevelFinishedSound, textPopSound,
      balloonPop, nearSound;

  void OnBingoCellClicked(Ref<Object> cell);
  void OnBalloonTouched(engine::PointerEvent& event);
  void OnPrizeTouched();
  bool isSolved() const override { return isBingo; }
  /// The box that holds the product; none while nothing is asked.
  Ref<Object> targetCell() const;

 protected:
  void onActive() override;
  void OnGameStart() override { start(InitializeGame()); }
  void OnNextButtonClicked() override;
  void showHelp() override;

 private:
  using Line = std::array<int, 5>;
  Sequence InitializeGame();
  void SetupBingoBoards();
  void SetRandomTargetNumber();
  Sequence changePrompt();
  /// The thought bubble does, in one of five ways.
  Sequence sway();
  /// The next question, which can be answered once it is read.
  Sequence askNext();
  Sequence refuse(Ref<Object> cell);
  Sequence reward(Ref<Object> cell);

  int starsIn(const Line& line) const;
  /// One star is missing, and its number is still to be asked for.
  bool isNear(const Line& line) const;
  /// Lights the lines that are near; true when there is a new one.
  bool showNearLines();
  void light(const Line& line);
  void switchLampsOff();
  Sequence BingoFound(Line line);
  Sequence startOver();

  /// Another one comes up from the grass, after a while.
  void rise(const Object& balloon, double delay);
  void pop(const Object& balloon);

  Ref<Object> cell(int index) const { return boxes->child(static_cast<std::size_t>(index)); }
  Ref<Object> lamp(int index) const { return lamps->child(static_cast<std::size_t>(index)); }
  std::size_t placeOf(int number) const;

  std::array<int, 25> numbers_{};
  std::array<bool, 25> isMatched{};
  std::deque<int> targetNumberQueue;
  int currentTargetNumber = 0;
  bool isBingo = false, isJudging_ = true;
};
