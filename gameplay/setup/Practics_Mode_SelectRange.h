#pragma once

#include "core/CurrentMode.h"
#include "gameplay/setup/SelectRange.h"

/// A level and any tables to practise, or to be asked in the quiz.
class Practics_Mode_SelectRange : public SelectRange {
 public:
  /// Of the template: it serves the quiz, which has a third level.
  bool isUsedForQuizMode = false;
  /// In the order in which they were chosen.
  std::vector<int> listSelectedNumbers;

 protected:
  Pace pace() const override { return slow; }
  void onFirstFrame() override;
  std::string modePrefix() const override { return isUsedForQuizMode ? "Exam_" : "Practics_"; }
  std::string levelKey() const override {
    return isUsedForQuizMode ? "QuizMode_Difficulty" : "MultiplicationDrill_Difficulty";
  }
  bool isChosen(int table) const override;
  void toggle(int table) override;
  void takeOver() override { CurrentMode::Instance()->lstCurrentTimesTables = listSelectedNumbers; }
};
