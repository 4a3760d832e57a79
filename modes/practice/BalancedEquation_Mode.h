#pragma once

#include "gameplay/pages/GapRound.h"
#include "gameplay/questions/BalancedEquations.h"

/// Three scales, each with a product on either side; on each a number is missing that makes them level. Tried
/// with a wrong one, the heavier side sinks for a moment. A lamp beside each shows how it comes out. The
/// first two boards are the same for every child, and a hand helps there.
class BalancedEquation_Mode : public GapRound {
 public:
  BalancedEquation_Mode() { equalsSign = "is"; }

  /// Of the template: the three rows. Each has its two sides in "Scales", and the gap "Result".
  Ref<Object> TopPanel;

  /// Bound to the lamps.
  void OnTutorialButtonClick(Ref<Object> button);

 protected:
  void onFirstFrame() override;
  void OnGameStart() override { start(SetGamePlay()); }
  void onResultWrong(Ref<Object> target) override;
  void OnResultSuccessfully(Ref<Object> tile) override;
  bool isSolved() const override { return SuccessfullyPlaceResult == total_Display_Question; }
  /// The first that is still open.
  Ref<Object> slotToFill() const override;

 private:
  static constexpr int total_Display_Question = 3;

  void SetQuestionData();
  void SetupBalancedEquationDisplay(int row);
  void Create_Answer_Container();
  Sequence SetGamePlay();
  void QuestionDisplayAnimation(int row);
  void invite();

  /// The number of the row that something lies in.
  int rowOf(const Object& part) const;
  Ref<Object> part(int row, std::string_view name) const;
  Ref<Object> GetBlankComponent(int row) const;
  std::vector<Ref<Object>> partsOfSide(int row, bool isLeft) const;
  void closeUp(int row, double seconds);

  void tip(int row, int tried);
  void advanceHelp();
  void cheer();
  void hideLamps();
  Sequence OnResultSuccessfullyAnimation(Ref<Object> gap, Ref<Object> tile);

  std::vector<BalancedEquation_Details> lstDisplayQuestionDetails;
  int SuccessfullyPlaceResult = 0;
  /// Zorbi cheers at this right answer.
  int motivationAnimInterval = 1;
};
