#pragma once

#include "gameplay/pages/PageRound.h"

/// One times table on a board: first up to × 6 or any six of it, then the others. When all is written, the
/// next table waits for the child.
class LearnTable_Gameplay_Mode : public PageRound {
 public:
  /// The table in its order; its rows mixed; and mixed with now the answer missing, now the number before it.
  enum class learnTableModeType { Beginner, Intermediate, Advanced };
  learnTableModeType learnTableType = learnTableModeType::Beginner;

 protected:
  void onFirstFrame() override;
  std::vector<EquationPage::Question> chooseQuestions() override;
  int drawOther() const override;
  std::string introduction() const override { return "Let's learn multiplication tables!"; }
  int pages() const override { return 2; }
  bool isInOrder() const override { return learnTableType == learnTableModeType::Beginner; }
  void onSolved() override;

 private:
  int table_ = 0;
  /// What it is multiplied by, in the order of the pages.
  std::vector<int> lstSecondNumber;
};
