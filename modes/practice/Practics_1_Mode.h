#pragma once

#include "gameplay/pages/PageRound.h"

/// Practice: six questions from a range of tables that the child has chosen. Either the products are missing,
/// or in riddles any of the three numbers. The first board begins with the easiest question.
class Practics_1_Mode : public PageRound {
 public:
  Practics_1_Mode() { equalsSign = "is"; }

  /// Riddles.
  bool isAdvancedMode = false;

 protected:
  void onFirstFrame() override;
  std::vector<EquationPage::Question> chooseQuestions() override;
  int drawOther() const override;
  std::string introduction() const override;
  void OnResultSuccessfully(Ref<Object> tile) override;

 private:
  const char* helpKey() const;
  EquationPage::Question easiestQuestion() const;
  /// The part that is missing above it is another one.
  EquationPage::Question drawQuestion(int missingAbove) const;

  bool isFirstBoard_ = false;
};
