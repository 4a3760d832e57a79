#include "modes/practice/Practics_1_Mode.h"

#include <algorithm>

#include "core/CurrentMode.h"
#include "engine/object/Random.h"
#include "profiles/MultiUserController.h"

namespace {

constexpr std::size_t rows = 6, rowsInColumn = 3;
constexpr int largestFactor = 12, largestOther = 120;

EquationPage::Question ask(int first, int second, int missing) {
  const int numbers[] = {first, second, first * second};
  return {first, second, first * second, numbers[missing - 1], missing};
}

}  // namespace

const char* Practics_1_Mode::helpKey() const {
  return isAdvancedMode ? "isModePractics_2_Help" : "isModePractics_1_Help";
}

std::string Practics_1_Mode::introduction() const {
  return isAdvancedMode ? "Let's practice multiplication" : "Can you fill in the correct answers";
}

void Practics_1_Mode::onFirstFrame() {
  PageRound::onFirstFrame();
  isFirstBoard_ = MultiUserController::Instance()->GetCurrentChildValueInt(helpKey()) == 0;
}

// Questions

EquationPage::Question Practics_1_Mode::easiestQuestion() const {
  const std::vector<int>& tables = CurrentMode::Instance()->lstCurrentTimesTables;
  return ask(*std::min_element(tables.begin(), tables.end()), 2, isAdvancedMode ? 2 : 3);
}

EquationPage::Question Practics_1_Mode::drawQuestion(int missingAbove) const {
  const std::vector<int>& tables = CurrentMode::Instance()->lstCurrentTimesTables;
  const int table = tables[static_cast<std::size_t>(engine::random().whole(0, std::ssize(tables)))];
  int missing = 3;
  if (isAdvancedMode) do
      missing = engine::random().whole(1, 4);
    while (missing == missingAbove);
  return ask(table, engine::random().whole(1, largestFactor + 1), missing);
}

std::vector<EquationPage::Question> Practics_1_Mode::chooseQuestions() {
  std::vector<EquationPage::Question> questions;
  lstDisplayAnswer.clear();
  while (questions.size() < rows) {
    const bool isOnTop = questions.size() % rowsInColumn == 0;
    const EquationPage::Question question =
        questions.empty() && isFirstBoard_ ? easiestQuestion()
                                           : drawQuestion(isOnTop ? 0 : questions.back().DisplayQuestion);
    // Each tile fits one gap, and no row shows what another one asks for.
    if (std::ranges::any_of(questions, [&](const EquationPage::Question& other) {
          return other.DisplayQuestionAnswer == question.DisplayQuestionAnswer ||
                 std::minmax(other.FirstNumber, other.SecondNumber) ==
                     std::minmax(question.FirstNumber, question.SecondNumber);
        }))
      continue;
    lstDisplayAnswer.push_back(question.DisplayQuestionAnswer);
    questions.push_back(question);
  }
  return questions;
}

int Practics_1_Mode::drawOther() const { return engine::random().whole(1, largestOther + 1); }

// Answers

void Practics_1_Mode::OnResultSuccessfully(Ref<Object> tile) {
  MultiUserController::Instance()->SetCurrentChildValue(helpKey(), "1", true);
  PageRound::OnResultSuccessfully(tile);
}
