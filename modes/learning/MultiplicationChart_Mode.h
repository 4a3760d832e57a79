#pragma once

#include "gameplay/TileMode.h"
#include "gameplay/questions/EquationDetail.h"

/// A whole multiplication chart in which some products are missing. One at a time is asked for: it is framed,
/// lines lead to it from the heads of its row and column, and a panel writes it both ways round. The child
/// drags the product there from a column of tiles, or taps another gap to fill that one first.
///
/// The cells are named "Block_x", "Block_Top_4", "Block_Left_3" and "Block_3_4", the row first.
class MultiplicationChart_Mode : public TileMode {
 public:
  using Look = Asset<engine::Picture>;

  // Of the template
  /// The chart, and what its cells are copied from.
  Ref<Object> MainBoard, clone_Block, clone_Question;
  /// Lead to the question from above and from the left, and frame it.
  Ref<Object> Line_Top, Line_Left, Line_Right;
  /// With both equations.
  Ref<Object> TopPanel;
  Look bg_Red, bg_Title, bg_Question, bg_QuestionActive, bg_Correct, bg_AnswerGreen;

  MultiplicationChart_Mode() { isHelpForAll = true; }
  bool isSolved() const override {
    return SuccessfullyPlaceResult > 0 && SuccessfullyPlaceResult == std::ssize(lstEquations);
  }

  /// Called by name: a question was tapped.
  void OnQuestionBlockClick(Ref<Object> cell);

 protected:
  void onActive() override;
  void onInactive() override;
  void OnGameStart() override { start(OnLoadData()); }

  void onObjectTouchStartEventFunction(Ref<Object> tile) override;
  void onResultWrong(Ref<Object> target) override;
  void OnResultSuccessfully(Ref<Object> tile) override;
  /// It doesn't shake its head here: a frame shows where it is.
  Ref<Object> questionMark() const override { return nullptr; }
  Ref<Object> slotToFill() const override { return activeBlock; }
  Ref<Object> tileBoard() const override { return Answer_Board; }

 private:
  // The chart
  Sequence OnLoadData();
  Sequence PrepareChartLayout();
  void makeCell(int row, int column);
  void makeQuestion(int index);

  // A question
  EquationDetail& question() { return lstEquations[static_cast<std::size_t>(currentQuestionIndex)]; }
  int nextQuestion() const;
  void UpdateCurrentEquation(int index);
  void SetActiveQuestion();
  void showAsActive(bool on);
  void guide(Object& line, const std::string& cell, Vec2 size);
  void writeEquations(bool isAnswered);
  Sequence SetupAnswerBoard(bool isFirst);
  void makeAnswers();

  // An answer
  void record();
  void turnIntoCell(Object& tile);
  Sequence OnResultSuccessfullyAnimation(Ref<Object> tile);
  void celebrateBoard();
  Sequence OnAnswerPanelScaleDownAnimation();

  Ref<Object> Answer_Board;
  /// Where the answer belongs.
  Ref<Object> activeBlock;
  std::vector<EquationDetail> lstEquations;
  int currentQuestionIndex = -1;
  int SuccessfullyPlaceResult = 0;
  int LevelCount = 1;
};
