#pragma once

#include "gameplay/TileMode.h"

/// A round with one question: an equation with a gap, and a row of tiles of which one fits. From the mode's
/// first frame to the dancing equation it runs by itself; a mode chooses the numbers and adds what is its
/// own, by the values below and by the steps that it overrides.
///
/// The equation is "ModeGameplay/Main-Board/Top-Panel": "First_Number", a sign, "Second_Number", a sign, the
/// gap "Result" with its DropZone and "SubResult/txt-answer", and "Result_Number". Each has its text as its
/// first child, and they are shown, spoken and waved in their order. The tiles come onto
/// "ModeGameplay/Answer-Board".
class DragAnswerRound : public TileMode {
 public:
  int First_Number = 0, Second_Number = 0, Final_Result = 0;
  /// No wrong answer is higher.
  int Other_Result_Max = 60;
  int WrongAnswer = 0;

 protected:
  void onActive() override;
  void onInactive() override;
  void onFirstFrame() override;

  // What a mode is called in the child's file
  struct Keys {
    /// "0" until the first right answer, which makes the round a help round; "" for modes without one.
    std::string help;
    /// The fixed equations that were solved; "" for modes that draw freely.
    std::string fixEquations;
  };
  virtual Keys keys() const { return {}; }

  /// The number that is missing, and the part of the equation that shows it in the end.
  virtual int missingNumber() const { return Final_Result; }
  virtual Ref<Object> missingPart() const { return TopPanel->child("Result_Number"); }

  // The steps of a round, in their order. Those that wait are awaited.
  /// First_Number, Second_Number and Final_Result.
  virtual void chooseNumbers() = 0;
  virtual void showNumbers();
  /// Puts the equation's parts side by side, each as wide as it is, and all smaller where room is short.
  void closeRanks(double seconds = 0);
  /// Which numbers stand on the tiles, the right one first; and in which order they lie.
  virtual void chooseOptions();
  virtual void orderOptions();
  /// The tiles come onto the screen, or leave it.
  virtual void slideTiles(bool in);
  /// What the mode has besides the equation: made ready unseen, and shown before the tiles.
  virtual void prepareExtras() {}
  virtual Sequence showExtras();
  /// Said in the first round after the screen was opened.
  virtual Sequence introduce();
  /// The last moment before the child may begin, and the first one after it.
  virtual void onReady() {}
  virtual void onBegin() {}
  /// The right tile lies in the gap: what else happens at once, and what leaves before the equation is read.
  virtual void onSolved() {}
  virtual void rejoice();
  virtual Sequence clearExtras();
  virtual Sequence speakEquation();
  /// The whole way to the first touch, and what happens on it; and how the board empties around the answer.
  virtual Sequence OnLoadData();
  void dealTiles();
  Sequence popInTiles();
  void letChildBegin();
  virtual Sequence clearBoard();
  /// From the answer that is shown to the way on.
  virtual Sequence celebrate();

  // Drawing numbers
  /// From `low` to `high`, and once more if that was in the last question.
  static int drawNumber(int low, int high);
  /// The pair of a help round, one of the fixed equations that the child hasn't solved, or chance.
  void choosePair(std::pair<int, int> help, int highestFirst, int highestSecond);

  void OnGameStart() override { start(OnLoadData(), "OnLoadData"); }
  void OnNextButtonClicked() override;
  void OnReplayButtonClicked() override { stop("OncompleteWave"); }
  void onResultWrong(Ref<Object> target) override;
  void OnResultSuccessfully(Ref<Object> tile) override;

  Ref<Object> questionMark() const override { return QuestionPanel; }
  Ref<Object> slotToFill() const override { return TopPanel->child("Result"); }
  Ref<Object> tileBoard() const override { return Answer_Board; }
  bool isSolved() const override { return solved_; }

  /// Another question takes the place of this one, on the same board.
  Sequence dealAnew();
  Sequence OnTopPanel_Highlight_Animation();
  /// The question is read out, without its answer.
  Sequence OnTopPanel_Shake_Animation();
  Sequence OnResultSuccessfullyAnimation();
  Sequence OncompleteWave();
  /// The equation's parts swell one after the other.
  Sequence wave();
  /// The question is answered: help is over, and the child's file remembers it.
  void recordAnswer();
  /// The texts of the equation's parts that are shown.
  std::vector<Ref<Object>> equationTexts() const;

  Ref<Object> board, TopPanel, QuestionPanel, Answer_Board;
  bool isHelpLevel = false, isCallFromFixEquation = false;
  std::vector<int> lstRandomNumberOption;

  /// Springs from the board, and is heard, when it is solved; null for nothing.
  const char* solvedEffect = "Board_Particles";
  /// The way on opens once the equation has been read, not before.
  bool readsBeforeNext = false;
  /// Zorbi shows and reads the equation when it is solved.
  bool readsEquation = true;
  /// Between the parts of the equation.
  float spacing = 28;
  /// Seconds from one part of the equation to the next as they come, and before the tiles do.
  double partsApart = 0.1, breath = 1;

 private:
  void turnIntoAnswer(const Ref<Object>& tile);

  Ref<Object> placedTile_;
  bool solved_ = false;
};
