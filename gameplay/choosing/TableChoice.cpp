#include "gameplay/choosing/TableChoice.h"

#include <algorithm>
#include <map>

#include "core/CurrentMode.h"
#include "core/ThisRun.h"
#include "core/storage/ChildLists.h"
#include "profiles/MultiUserController.h"

namespace {

constexpr TableChoice choices[] = {
    {"LearnTable_", "TimesTable_SelectedNumber", "TimesTable_TapHereHelpCompleted",
     "FlowerTimesTable_TapHereHelpCompleted"},
    {.modes = "LearnTimeTable",
     .number = "LearnTimesTable_SelectedNumber",
     .explained = "LearnTimeTable_TapHereHelpCompleted",
     .explainedElsewhere = "LearnTimeTable_TapHereHelpCompleted",
     .handComesFirst = true},
    {"CountBy", "FlowerTimesTable_SelectedNumber", "FlowerTimesTable_TapHereHelpCompleted",
     "TimesTable_TapHereHelpCompleted"},
    {"Practics_", "MultiplicationDrill_SelectedNumber", "MultiplicationDrill_TapHereHelpCompleted",
     "QuizMode_TapHereHelpCompleted", true},
    {"Exam_", "QuizMode_SelectedNumber", "QuizMode_TapHereHelpCompleted",
     "MultiplicationDrill_TapHereHelpCompleted", true},
};

/// By family.
struct FirstInRun {
  std::map<std::string_view, bool> isFirst;
};

}  // namespace

const TableChoice& TableChoice::of(std::string_view mode) {
  const TableChoice* found =
      std::find_if(std::begin(choices), std::end(choices),
                   [&](const TableChoice& one) { return mode.starts_with(one.modes); });
  return found == std::end(choices) ? choices[0] : *found;
}

const TableChoice& TableChoice::current() { return of(CurrentMode::Instance()->gameModeName); }

bool& TableChoice::isFirstInRun() const {
  return thisChild<FirstInRun>().isFirst.try_emplace(modes, true).first->second;
}

int TableChoice::last() const {
  const int largest = ChildLists::MaxNumberRange();
  if (!isRange) return largest;
  return largest == 6 ? 1 : largest == 12 ? 2 : 4;
}

int TableChoice::chosen() const {
  const int stored = MultiUserController::Instance()->GetCurrentChildValueInt(number);
  const int first = isRange ? 1 : 2;
  // A profile without the key reads 1, and the table of 1 can be played.
  return stored >= 1 && stored <= last() ? stored : first;
}

void TableChoice::choose(int choice) const {
  MultiUserController::Instance()->SetCurrentChildValue(number, std::to_string(choice), true);
}

void TableChoice::advance() const { choose(chosen() < last() ? chosen() + 1 : 2); }
