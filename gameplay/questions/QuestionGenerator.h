#pragma once

#include <array>
#include <optional>

#include "core/CurrentMode.h"
#include "core/Singleton.h"
#include "gameplay/questions/BalancedEquations.h"
#include "gameplay/questions/DifficultiesData.h"
#include "gameplay/questions/EquationDetail.h"

/// Makes the questions that modes don't make themselves: those of the multiplication chart, where what was
/// hard on one level comes back on the next, and balanced equations. It remembers for each child what was
/// hard.
class QuestionGenerator : public Singleton<QuestionGenerator> {
 public:
  QuestionGenerator();

  /// As data and templates write it: "Chart_5x5".
  static const char* nameOf(MultiplicationChart chart);

  /// The questions of a new chart, row by row. None is on it twice, and only hard ones were on the last
  /// chart.
  std::vector<EquationDetail> GetGenerateQuestionList(MultiplicationChart chart, int LevelCount);
  /// Notes a question that took more than one try. False when that can't be saved; it goes with the next save
  /// then.
  bool OnWriteDifficultiesData(const EquationDetail& question, const std::string& modeName,
                               MultiplicationChart chart, int LevelCount, int TotalQuestion);
  std::vector<BalancedEquation_Details> GetBalancedEquationQuestions(int count);

  /// The child has solved nothing on a chart of this size since it came to play.
  std::array<bool, 3> isFirstInRun{true, true, true};

  // Numbers for puzzles
  /// Below 100; 1 counts as one of them.
  static constexpr std::array lstprimeNumbers = {1,  2,  3,  5,  7,  11, 13, 17, 19, 23, 29, 31, 37,
                                                 41, 43, 47, 53, 59, 61, 67, 71, 73, 79, 83, 89, 97};
  static std::vector<int> GetDivisibleWithoutReminderValuesList(int TargetValue, bool isAllowOne,
                                                                bool isDivideSelf, bool isShuffleList);

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  int GetNumberOfQuestion(MultiplicationChart chart, int LevelCount);
  int numberOfEasyQuestions(MultiplicationChart chart, int LevelCount, int NumberOfQuestion);
  void AddRepeatedQuestion(MultiplicationChart chart, int LevelCount, int repeatCount);
  void GenerateQuestion(MultiplicationChart chart, int NumberOfQuestion, int startFrom, int endAt);

  void onCurrentChildChange();
  void onDifficultiesDeleted(std::string child);
  /// Of the child that plays, read when it is first asked for.
  std::vector<EquationEntry>& difficulties();
  bool save();

  /// How many questions the next charts have, for each size. What is used up is filled again.
  std::array<std::vector<int>, 3> lstNumbers;
  std::vector<EquationDetail> lstEquations, lstEquationsLastLevel;
  std::optional<DifficultiesData> objDifficultiesData;
  BalancedEquations balancedEquations_;
};
