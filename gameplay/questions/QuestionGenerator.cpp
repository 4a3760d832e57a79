/*
 * Chooses the multiplication questions of each level and remembers what was hard for the active
 * child. GetGenerateQuestionList fixes the count, brings back hard questions from the level
 * before, fills up with random ones and saves. Questions that are asked again leave the list of
 * difficulties, and OnWriteDifficultiesData adds new ones. That list is loaded when first needed
 * and dropped when the child changes or the data is deleted.
 */
#include "gameplay/questions/QuestionGenerator.h"

#include <ctime>

#include "core/ExtentionMenthods.h"
#include "profiles/MultiUserController.h"

namespace {

// Bounding the draws ends the search when a range has too few new questions. From 1 to 5 there are
// 15; after a list of 8 only 7 are left, so another 8 can't be had.
constexpr int largestEasyNumber = 5, mostDraws = 49;

struct Chart {
  const char* name;
  int largestNumber;
  std::vector<int> numbersOfQuestions;
};
// Indexed by the value of MultiplicationChart, so the order must match. The first number of
// questions in each row is the one for the first chart in a run.
const Chart charts[] = {{"Chart_5x5", 5, {4, 5, 6, 7, 8}},
                        {"Chart_10x10", 10, {8, 9, 10, 11, 12}},
                        {"Chart_12x12", 12, {12, 13, 14, 15, 16, 17, 18, 19, 20}}};
const Chart& rulesOf(MultiplicationChart chart) { return charts[static_cast<std::size_t>(chart)]; }

/// 3 × 4 and 4 × 3 are the same question.
auto asks(int first, int second) {
  // Works for EquationDetail and EquationEntry alike, as both have the two fields.
  return [=](const auto& question) {
    return std::minmax(question.FirstNumber, question.SecondNumber) == std::minmax(first, second);
  };
}
bool has(const std::vector<EquationDetail>& questions, int first, int second) {
  return std::any_of(questions.begin(), questions.end(), asks(first, second));
}

// Rounds up: 30 percent of 8 is (240 + 99) / 100 = 3.
int share(int number, int percent) { return (number * percent + 99) / 100; }

std::string fileOfActiveChild() {
  return MultiUserController::Instance()->CurrentActiveChildName + MultiUserController::difficultiesEnding;
}

}  // namespace

const char* QuestionGenerator::nameOf(MultiplicationChart chart) { return rulesOf(chart).name; }

QuestionGenerator::QuestionGenerator() { onCurrentChildChange(); }

void QuestionGenerator::onCurrentChildChange() {
  // Only dropped here; difficulties() loads the file of the new child when it is next needed.
  objDifficultiesData.reset();
  lstEquations = lstEquationsLastLevel = {};
  isFirstInRun.fill(true);
  std::transform(std::begin(charts), std::end(charts), lstNumbers.begin(),
                 [](const Chart& chart) { return chart.numbersOfQuestions; });
}

// Charts

std::vector<EquationDetail> QuestionGenerator::GetGenerateQuestionList(MultiplicationChart chart,
                                                                       int LevelCount) {
  // Asked once for each list, because GetNumberOfQuestion may use up a number with every call.
  const int count = GetNumberOfQuestion(chart, LevelCount), largest = rulesOf(chart).largestNumber;
  // Must come before the drawing, since GenerateQuestion also avoids the questions of the last
  // list.
  lstEquationsLastLevel = std::exchange(lstEquations, {});
  if (chart == MultiplicationChart::Chart_5x5 || LevelCount < 1) {
    GenerateQuestion(chart, count, 1, largest);
  } else {
    // Counted before anything is drawn, as GenerateQuestion erases entries that this goes by.
    const int easy = numberOfEasyQuestions(chart, LevelCount, count);
    AddRepeatedQuestion(chart, LevelCount, share(count, 30));
    // With 10 questions, 3 easy and 3 repeated ones leave 4. Even with half of them easy and 30
    // percent repeated at least one remains for the counts in the table.
    const int others = count - easy - static_cast<int>(lstEquations.size());
    GenerateQuestion(chart, easy, 1, largestEasyNumber);
    // Easy questions use 1 to 5, so the others then start at 6; without easy ones they use the
    // whole chart.
    GenerateQuestion(chart, others, easy > 0 ? largestEasyNumber + 1 : 1, largest);
  }
  std::sort(lstEquations.begin(), lstEquations.end(), [](const EquationDetail& a, const EquationDetail& b) {
    return std::pair(a.FirstNumber, a.SecondNumber) < std::pair(b.FirstNumber, b.SecondNumber);
  });
  // Entries may have been erased on the way, and the file has to follow.
  save();
  return lstEquations;
}

int QuestionGenerator::GetNumberOfQuestion(MultiplicationChart chart, int LevelCount) {
  const Chart& rules = rulesOf(chart);
  const bool isLargest = chart == MultiplicationChart::Chart_12x12;
  std::vector<int>& numbers = lstNumbers[static_cast<std::size_t>(chart)];
  // The run for the largest chart: 12, then 13, 14, 16, 17 and 19, and after that the full list in
  // random order.
  if (isLargest && LevelCount == 0) numbers = {12, 13, 14, 16, 17, 19};
  if (isFirstInRun[static_cast<std::size_t>(chart)]) {
    // Taken out so that the first number doesn't come again until the list is refilled. Repeating
    // the call while the flag is set gives the same number.
    std::erase(numbers, rules.numbersOfQuestions.front());
    return rules.numbersOfQuestions.front();
  }
  const bool isUsedUp = numbers.empty();
  if (isUsedUp) numbers = rules.numbersOfQuestions;
  // The first large charts grow from one to the next.
  if (isUsedUp || !isLargest) ExtentionMenthods::Shuffle(numbers);
  const int number = numbers.front();
  numbers.erase(numbers.begin());
  return number;
}

/// They come where a child has been on this level before, and more of them after many wrong tries.
int QuestionGenerator::numberOfEasyQuestions(MultiplicationChart chart, int LevelCount,
                                             int NumberOfQuestion) {
  int total = 0, noted = 0, wrong = 0;
  for (const EquationEntry& entry : difficulties()) {
    if (entry.selectedChart != nameOf(chart) || entry.LevelCount != LevelCount) continue;
    // The size of the board comes from the first matching entry; later ones only add to the
    // counts.
    if (noted++ == 0) total = entry.TotalQuestion;
    if (entry.RetryCount > 0) ++wrong;
  }
  if (noted == 0) return 0;
  if (wrong == 0) return share(NumberOfQuestion, 30);
  // Of 10 questions 6 must have been wrong for half the board to be easy, while 1 to 5 give no
  // easy ones. Noted entries without a wrong try gave 30 percent above.
  return wrong > total / 2 ? share(NumberOfQuestion, 50) : 0;
}

/// What was hard on the level before, the oldest first.
void QuestionGenerator::AddRepeatedQuestion(MultiplicationChart chart, int LevelCount, int repeatCount) {
  // Entries come from a file, where a number that couldn't be read is 0; those are left out.
  const auto isOnChart = [&](int number) { return number >= 1 && number <= rulesOf(chart).largestNumber; };
  const auto comesBack = [&](const EquationEntry& entry) {
    return entry.selectedChart == nameOf(chart) && entry.LevelCount == LevelCount - 1 &&
           isOnChart(entry.FirstNumber) && isOnChart(entry.SecondNumber) &&
           !has(lstEquations, entry.FirstNumber, entry.SecondNumber);
  };
  // Puts entries that come back before those that don't, and orders only the former by age. The
  // smallest is therefore unsuitable only when none is left.
  const auto isOlder = [&](const EquationEntry& a, const EquationEntry& b) {
    return comesBack(a) && (!comesBack(b) || a.CompletedTimeStamp < b.CompletedTimeStamp);
  };
  std::vector<EquationEntry>& entries = difficulties();
  for (int i = 0; i < repeatCount; ++i) {
    // Searched anew each time, because a question just added rules out other entries with the same
    // numbers.
    const auto oldest = std::min_element(entries.begin(), entries.end(), isOlder);
    if (oldest == entries.end() || !comesBack(*oldest)) return;
    // The answer is worked out again and the tries start from their defaults. This must come
    // before the erase, which ends the use of oldest.
    lstEquations.push_back(
        {oldest->FirstNumber, oldest->SecondNumber, oldest->FirstNumber * oldest->SecondNumber});
    entries.erase(oldest);
  }
}

/// Makes fewer when the draws bring too little that is new.
void QuestionGenerator::GenerateQuestion(MultiplicationChart chart, int NumberOfQuestion, int startFrom,
                                         int endAt) {
  for (int draws = 0; draws < mostDraws && NumberOfQuestion > 0; ++draws) {
    const int first = engine::random().whole(startFrom, endAt + 1),
              second = engine::random().whole(startFrom, endAt + 1);
    // A rejected draw still counts towards mostDraws.
    if (has(lstEquations, first, second) || has(lstEquationsLastLevel, first, second)) continue;
    lstEquations.push_back({first, second, first * second});
    --NumberOfQuestion;
    // It isn't owed any more.
    std::vector<EquationEntry>& entries = difficulties();
    const auto isAsked = [&](const EquationEntry& entry) {
      return entry.selectedChart == nameOf(chart) && asks(first, second)(entry);
    };
    // At most one entry goes for each question drawn, whatever level it is from.
    if (const auto owed = std::find_if(entries.begin(), entries.end(), isAsked); owed != entries.end())
      entries.erase(owed);
  }
}

// What was hard

void QuestionGenerator::onActive() {
  // These events belong to the class and not to an object, so each add needs its remove in
  // onInactive.
  MultiUserController::onCurrentChildChange.add(this, &QuestionGenerator::onCurrentChildChange);
  MultiUserController::onDifficultiesDeleted.add(this, &QuestionGenerator::onDifficultiesDeleted);
}
void QuestionGenerator::onInactive() {
  MultiUserController::onCurrentChildChange.remove(this, &QuestionGenerator::onCurrentChildChange);
  MultiUserController::onDifficultiesDeleted.remove(this, &QuestionGenerator::onDifficultiesDeleted);
}

std::vector<EquationEntry>& QuestionGenerator::difficulties() {
  // The reference returned is good only until objDifficultiesData is reset.
  if (!objDifficultiesData) objDifficultiesData = DifficultiesData::load(fileOfActiveChild());
  return objDifficultiesData->lstEquationEntry;
}

bool QuestionGenerator::save() {
  // Makes sure that the data is loaded, since it may have been reset and is dereferenced next.
  difficulties();
  return objDifficultiesData->save(fileOfActiveChild());
}

bool QuestionGenerator::OnWriteDifficultiesData(const EquationDetail& question, const std::string& modeName,
                                                MultiplicationChart chart, int LevelCount,
                                                int TotalQuestion) {
  // Always appended, so a question that is hard twice has two entries with their own times.
  difficulties().push_back({.ModeName = modeName,
                            .FirstNumber = question.FirstNumber,
                            .SecondNumber = question.SecondNumber,
                            .Ans = question.Ans,
                            .RetryCount = question.RetryCount,
                            .AnswerStatus = question.AnswerStatus,
                            .GivenAnswer = question.GivenAnswer,
                            .LevelCount = LevelCount,
                            .selectedChart = nameOf(chart),
                            .CompletedTimeStamp = std::time(nullptr),
                            .Equation = std::to_string(question.FirstNumber) + "*" +
                                        std::to_string(question.SecondNumber) + "=" +
                                        std::to_string(question.Ans),
                            .TotalQuestion = TotalQuestion});
  return save();
}

void QuestionGenerator::onDifficultiesDeleted(std::string child) {
  // Another child's data isn't held here, so only the active child's needs to be dropped.
  if (child == MultiUserController::Instance()->CurrentActiveChildName) objDifficultiesData.reset();
}

// Balanced equations, and numbers for puzzles

std::vector<BalancedEquation_Details> QuestionGenerator::GetBalancedEquationQuestions(int count) {
  // The memory of given questions lies in balancedEquations_, which onCurrentChildChange leaves as
  // it is.
  return balancedEquations_.draw(count);
}

std::vector<int> QuestionGenerator::GetDivisibleWithoutReminderValuesList(int TargetValue, bool isAllowOne,
                                                                          bool isDivideSelf,
                                                                          bool isShuffleList) {
  std::vector<int> divisors;
  // For 12 without one and itself this gives 2, 3, 4 and 6. A prime then gives an empty list, as
  // does a target of 0 or less in any case.
  for (int i = isAllowOne ? 1 : 2; i <= (isDivideSelf ? TargetValue : TargetValue - 1); ++i)
    if (TargetValue % i == 0) divisors.push_back(i);
  if (isShuffleList) ExtentionMenthods::Shuffle(divisors);
  return divisors;
}
