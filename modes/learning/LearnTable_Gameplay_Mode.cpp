#include "modes/learning/LearnTable_Gameplay_Mode.h"

#include <algorithm>
#include <numeric>

#include "core/CurrentMode.h"
#include "core/ExtentionMenthods.h"
#include "gameplay/choosing/TableChoice.h"
#include "profiles/MultiUserController.h"

void LearnTable_Gameplay_Mode::onFirstFrame() {
  PageRound::onFirstFrame();
  isHelpLevel = MultiUserController::Instance()->GetCurrentChildValueInt("isTimesTable_Help") == 0;
}

std::vector<EquationPage::Question> LearnTable_Gameplay_Mode::chooseQuestions() {
  if (solvedPages == 0) {
    table_ = CurrentMode::Instance()->SetCurrentLearnTimesTable = TableChoice::current().chosen();
    lstSecondNumber.resize(12);
    std::iota(lstSecondNumber.begin(), lstSecondNumber.end(), 1);
    if (learnTableType != learnTableModeType::Beginner) ExtentionMenthods::Shuffle(lstSecondNumber);
  }
  const bool isAdvanced = learnTableType == learnTableModeType::Advanced;
  bool asksProduct = !isAdvanced || engine::random().coin();
  std::vector<EquationPage::Question> questions;
  lstDisplayAnswer.clear();
  for (int i = 0; i < 6; ++i) {
    const int number = lstSecondNumber[static_cast<std::size_t>(solvedPages * 6 + i)];
    const int product = table_ * number;
    // No two gaps take the same number, as far as that can be.
    const bool isTaken = std::find(lstDisplayAnswer.begin(), lstDisplayAnswer.end(),
                                   asksProduct ? product : number) != lstDisplayAnswer.end();
    const bool isProduct = asksProduct != isTaken;
    lstDisplayAnswer.push_back(isProduct ? product : number);
    questions.push_back({table_, number, product, lstDisplayAnswer.back(), isProduct ? 3 : 2});
    if (isAdvanced) asksProduct = !asksProduct;
  }
  // The tiles don't lie as the rows do.
  if (learnTableType == learnTableModeType::Intermediate) ExtentionMenthods::Shuffle(questions);
  return questions;
}

int LearnTable_Gameplay_Mode::drawOther() const {
  // Above 120 only what stands in the chart of 12 × 12.
  while (true) {
    const int other = engine::random().whole(1, table_ * 12 + 1);
    if (other <= 120 || other == 121 || other == 132 || other == 144) return other;
  }
}

void LearnTable_Gameplay_Mode::onSolved() { TableChoice::current().advance(); }
