#pragma once

#include "gameplay/ChoiceRound.h"
#include "gameplay/hints/EquationData.h"

/// Written multiplication: 25 × 3 in columns on squared paper. The child taps the answer digit by digit, as
/// it is learnt at school: the units, what is carried, then the tens. Three questions make a level, and stay
/// on one board; in the first level everything is worked out beside it.
class MultiplicationCarry_Mode : public ChoiceRound {
 public:
  // Of the template
  /// The page with the columns, and what is worked out beside it in the first level.
  Ref<Object> MainEquationPanel, SolutionPanel;
  Ref<Object> equation_1, equation_2, equationElement;
  /// The place that waits for its digit, or two of them.
  Ref<Object> highlightObject, highlightObjectExtended;
  /// The carried digit, and who brings it.
  Ref<Object> Carry, bird;
  /// Units, tens, hundreds.
  std::vector<Ref<Object>> answerTexts;
  /// One dot a question.
  Ref<Object> BottomPanel, hintButton;

  bool isLevelCompleted() const override { return LevelCompleted; }
  /// Works out the question on the board in a popup.
  void OnHintButtonClicked(Ref<Object> button);

  /// What the level asks; the first one is the same for all.
  static EquationData question(int level, int number);
  /// In the order in which its digits are asked for. Slot 0 to 2, or below 0 for what is carried.
  struct Step {
    int digit, slot;
  };
  static std::vector<Step> stepsOf(const EquationData& question);

 protected:
  void onInactive() override;
  void OnGameStart() override;
  void OnNextButtonClicked() override;
  int answer() const override { return step_ < steps_.size() ? steps_[step_].digit : -1; }
  bool isSolved() const override { return step_ >= steps_.size(); }
  void onRight(Object& choice) override;
  void onWrong(Object& choice) override;

 private:
  void setUp();
  Sequence begin();
  /// The next digit is asked for.
  Sequence ask();
  /// While something is shown, the digits are pale and wait.
  void letChoose(bool on);
  /// The hand does, after a while.
  void pointAtDigit();
  void mark();
  void unmark();
  void writeDigit(const Step& step);
  /// A pale digit flies from where it was worked out to its place.
  Sequence guide();
  Sequence writeRow(Ref<Object> row, std::vector<std::string> elements);
  Sequence goOn();
  Sequence complete();
  static int level();

  EquationData question_;
  std::vector<Step> steps_;
  std::size_t step_ = 0;
  int CurrentLevelQuestionNumber = 1;
  bool LevelCompleted = false, isGuided_ = false;
  Ref<Object> guide_;
};
