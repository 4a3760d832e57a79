// The questions that modes ask for: charts on which hard questions come back, balanced equations, and sums
// worked out from text.
#include <gmock/gmock.h>

#include "core/storage/DataEncryptor.h"
#include "engine/object/Random.h"
#include "engine/platform/Folder.h"
#include "gameplay/questions/BODMASHelper.h"
#include "gameplay/questions/QuestionGenerator.h"
#include "profiles/MultiUserController.h"
#include "tests/FullDisk.h"
#include "tests/GameTest.h"

using engine::dataFolder;
using testing::ElementsAre, testing::IsEmpty, testing::IsSupersetOf;
using enum MultiplicationChart;

namespace {

using Texts = std::set<std::string>;
using Entries = std::vector<EquationEntry>;

std::string textOf(int first, int second) { return std::to_string(first) + "*" + std::to_string(second); }
template <class Question>
Texts textsOf(const std::vector<Question>& questions) {
  Texts texts;
  for (const Question& question : questions)
    texts.insert(textOf(question.FirstNumber, question.SecondNumber));
  return texts;
}

EquationEntry hard(int first, int second, int level, int time = 0, int retries = 1, int total = 8,
                   const char* chart = "Chart_10x10") {
  return {.ModeName = "",
          .FirstNumber = first,
          .SecondNumber = second,
          .Ans = first * second,
          .RetryCount = retries,
          .LevelCount = level,
          .selectedChart = chart,
          .CompletedTimeStamp = time,
          .Equation = "",
          .TotalQuestion = total};
}

class QuestionTest : public GameTest {
 protected:
  QuestionTest()
      : GameTest({{"text", "DataFiles/UserData", "<UserData/>"},
                  {"text", "DataFiles/DefaultChildUser", "<Student><Prefference/></Student>"}}) {
    engine::random().seed(3);
  }

  /// The child's file as the game finds it when that child begins to play.
  void put(const std::string& content) {
    ASSERT_TRUE(dataFolder().write(file, content));
    MultiUserController::onCurrentChildChange.raise();
  }
  void put(const Entries& entries) {
    ASSERT_TRUE(DifficultiesData{entries}.save(file));
    MultiUserController::onCurrentChildChange.raise();
  }
  static Entries stored() { return DifficultiesData::load(file).lstEquationEntry; }

  static constexpr const char* file = "Child 1_Difficulties.xml";
  engine::Ref<MultiUserController> children = MultiUserController::Instance();
  engine::Ref<QuestionGenerator> questions = QuestionGenerator::Instance();
};

}  // namespace

TEST_F(QuestionTest, WhatWasHardComesBackAndTheRestFitsTheChild) {
  const Entries five = {hard(7, 8, 1, 50), hard(2, 2, 1, 10), hard(9, 9, 1, 40), hard(3, 4, 1, 20),
                        hard(6, 7, 1, 30)};
  const Texts oldest = {"2*2", "3*4", "6*7"};
  /// The same, and what happened on this level already.
  const auto fiveAnd = [&](int count, int retries) {
    Entries entries = five;
    for (int i = 1; i <= count; ++i) entries.push_back(hard(1, i, 2, 60, retries));
    return entries;
  };
  const struct {
    const char* what;
    MultiplicationChart chart;
    int level;
    Entries noted;
    Texts back;
    /// Other questions with both numbers up to 5, and with both above; below 0 when any may come.
    int easy = -1, difficult = -1;
  } cases[] = {
      {"a new child", Chart_10x10, 2, {}, {}},
      {"three of eight, the oldest", Chart_10x10, 2, five, oldest},
      {"four of twelve", Chart_12x12, 2, {hard(12, 12, 1, 0, 1, 12, "Chart_12x12")}, {"12*12"}},
      {"of the level before only", Chart_10x10, 3, five, {}},
      {"of the same chart only", Chart_12x12, 2, five, {}},
      {"not on the first level", Chart_10x10, 0, {hard(2, 2, -1)}, {}},
      {"not on the small chart", Chart_5x5, 2, {hard(2, 2, 1, 0, 1, 4, "Chart_5x5")}, {}},
      {"this level went well", Chart_10x10, 2, fiveAnd(2, 0), oldest, 3, 2},
      {"half of it was wrong", Chart_10x10, 2, fiveAnd(4, 1), oldest},
      {"most of it was wrong", Chart_10x10, 2, fiveAnd(5, 1), oldest, 4, 1},
      {"each in a cell of its own",
       Chart_10x10,
       2,
       {hard(3, 4, 1), hard(4, 3, 1), hard(3, 4, 1), hard(0, 4, 1), hard(11, 2, 1), hard(5, 5, 1)},
       {"3*4", "5*5"}},
  };
  for (const auto& c : cases) {
    Texts always;
    int mixed = 0;
    for (int round = 0; round < 20; ++round) {
      put(c.noted);
      const std::vector<EquationDetail> board = questions->GetGenerateQuestionList(c.chart, c.level);
      ASSERT_EQ(board.size(), c.chart == Chart_5x5 ? 4 : c.chart == Chart_10x10 ? 8 : 12) << c.what;
      const Texts texts = textsOf(board);
      if (round == 0) always = texts;
      std::erase_if(always, [&](const std::string& text) { return !texts.contains(text); });

      int easy = 0, difficult = 0;
      for (const EquationDetail& question : board) {
        if (c.back.contains(textOf(question.FirstNumber, question.SecondNumber))) continue;
        const auto [low, high] = std::minmax(question.FirstNumber, question.SecondNumber);
        ++(high <= 5 ? easy : low > 5 ? difficult : mixed);
      }
      if (c.easy < 0) continue;
      ASSERT_EQ(easy, c.easy) << c.what;
      ASSERT_EQ(difficult, c.difficult) << c.what;
    }
    EXPECT_EQ(always, c.back) << c.what;
    EXPECT_EQ(mixed > 0, c.easy < 0 && c.chart != Chart_5x5) << c.what;
  }
}

TEST_F(QuestionTest, ChartsGrowAndNoSizeComesTwiceInARow) {
  const auto sizes = [&](MultiplicationChart chart, int level, int count) {
    std::vector<std::size_t> list;
    for (int i = 0; i < count; ++i) list.push_back(questions->GetGenerateQuestionList(chart, level).size());
    return list;
  };
  EXPECT_THAT(sizes(Chart_5x5, 3, 2), ElementsAre(4, 4)) << "until something was right";
  EXPECT_THAT(sizes(Chart_10x10, 3, 2), ElementsAre(8, 8));
  EXPECT_THAT(sizes(Chart_12x12, 3, 2), ElementsAre(12, 12));
  questions->isFirstInRun = {};
  EXPECT_THAT(sizes(Chart_10x10, 3, 4), testing::UnorderedElementsAre(9, 10, 11, 12));
  EXPECT_THAT(sizes(Chart_10x10, 3, 5), testing::UnorderedElementsAre(8, 9, 10, 11, 12));
  EXPECT_THAT(sizes(Chart_12x12, 3, 3), ElementsAre(13, 14, 15));
  EXPECT_THAT(sizes(Chart_12x12, 0, 2), ElementsAre(12, 12));
  EXPECT_THAT(sizes(Chart_12x12, 1, 5), ElementsAre(13, 14, 16, 17, 19));
  EXPECT_THAT(sizes(Chart_12x12, 1, 9), testing::UnorderedElementsAre(12, 13, 14, 15, 16, 17, 18, 19, 20));
}

TEST_F(QuestionTest, TenThousandQuestionsOfChartsKeepTheirRules) {
  questions->isFirstInRun = {};
  std::vector<EquationDetail> before;
  int level = 0;
  for (std::size_t drawn = 0; drawn < 10000; drawn += before.size()) {
    const int chart = engine::random().whole(0, 3), largest = chart == 0 ? 5 : chart == 1 ? 10 : 12;
    const auto size = static_cast<MultiplicationChart>(chart);
    const Texts noted = textsOf(stored());
    const std::vector<EquationDetail> board = questions->GetGenerateQuestionList(size, ++level / 3);
    ASSERT_GE(board.size(), 1u);
    std::set<std::pair<int, int>> seen;
    const auto pairOf = [](const EquationDetail& q) {
      return std::pair<int, int>(std::minmax(q.FirstNumber, q.SecondNumber));
    };
    for (const EquationDetail& question : board) {
      const auto [low, high] = pairOf(question);
      ASSERT_TRUE(low >= 1 && high <= largest && question.Ans == low * high);
      ASSERT_TRUE(question.AnswerStatus == -1 && question.GivenAnswer == -1 && question.RetryCount == 0);
      ASSERT_TRUE(seen.insert(pairOf(question)).second) << "twice on one chart";
      const bool again = std::any_of(before.begin(), before.end(), [&](const EquationDetail& old) {
        return pairOf(old) == pairOf(question);
      });
      ASSERT_TRUE(!again || noted.contains(textOf(question.FirstNumber, question.SecondNumber)));
      const bool wasHard = engine::random().whole(0, 20) == 0;
      ASSERT_TRUE(!wasHard || questions->OnWriteDifficultiesData(question, "", size, level / 3, 10));
    }
    before = board;
  }
}

TEST_F(QuestionTest, TheFileKeepsItsForm) {
  const EquationDetail question = {3, 4, 12, 2, 1, 12};
  ASSERT_TRUE(questions->OnWriteDifficultiesData(question, "txt_MultiplicationChart", Chart_12x12, 5, 14));
  ASSERT_TRUE(questions->OnWriteDifficultiesData({2, 2, 4}, "", Chart_5x5, 0, 4));
  std::string text = DataEncryptor::Decrypt(*dataFolder().read(file));
  const auto cutTime = [&] {
    const std::size_t at = text.find("timestamp=\"1") + 11;
    return text.replace(at, text.find('"', at) - at, "now");
  };
  cutTime();
  EXPECT_EQ(cutTime(), R"(<?xml version="1.0" encoding="utf-8"?>
<DifficultiesData xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance" xmlns:xsd="http://www.w3.org/2001/XMLSchema">
  <EquationEntry first_no="3" second_no="4" ans="12" retry_count="2" ans_status="1" given_ans="12" level_count="5" selected_chart="Chart_12x12" equation="3*4=12" total_que="14" mode_name="txt_MultiplicationChart" timestamp="now" />
  <EquationEntry first_no="2" second_no="2" ans="4" retry_count="0" ans_status="-1" given_ans="-1" level_count="0" selected_chart="Chart_5x5" equation="2*2=4" total_que="4" timestamp="now" />
</DifficultiesData>
)");
}

TEST_F(QuestionTest, OldFilesAreReadAndDamagedOnesSetAside) {
  put(
      DataEncryptor::Encrypt("\xEF\xBB\xBF"
                             R"(<?xml version="1.0" encoding="utf-8"?>
<DifficultiesData xmlns:xsd="http://www.w3.org/2001/XMLSchema">
  <EquationEntry timestamp="5000000000" second_no="7" first_no="6" later="1" retry_count="many" />
</DifficultiesData>)"));
  const Entries entries = stored();
  ASSERT_EQ(entries.size(), 1u);
  EXPECT_EQ(textsOf(entries), Texts{"6*7"});
  EXPECT_EQ(entries[0].CompletedTimeStamp, 5000000000);
  EXPECT_EQ(std::pair(entries[0].RetryCount, entries[0].AnswerStatus), std::pair(0, -1));

  for (const std::string& damage :
       {std::string(), std::string("garbage"), DataEncryptor::Encrypt("<Student/>")}) {
    dataFolder().remove(std::string(file) + ".previous");
    put(damage);
    EXPECT_EQ(questions->GetGenerateQuestionList(Chart_10x10, 2).size(), 8);
    EXPECT_EQ(dataFolder().read(std::string(file) + ".damaged"), damage);
    EXPECT_THAT(stored(), IsEmpty());
  }
}

TEST_F(QuestionTest, EachChildHasItsOwnHardQuestions) {
  const auto note = [&](int first) {
    return questions->OnWriteDifficultiesData({first, 9, first * 9}, "", Chart_10x10, 1, 8);
  };
  EXPECT_TRUE(note(9));
  children->OnAddNewUser("Mia", true);
  EXPECT_TRUE(note(8));
  children->OnDeleteXml("Child 1");
  EXPECT_FALSE(dataFolder().exists(file));
  EXPECT_TRUE(note(7));
  EXPECT_EQ(textsOf(DifficultiesData::load("Mia_Difficulties.xml").lstEquationEntry), (Texts{"7*9", "8*9"}));
  children->onCurrentChildData("ReportData", true);
  EXPECT_TRUE(note(6));
  EXPECT_EQ(textsOf(DifficultiesData::load("Mia_Difficulties.xml").lstEquationEntry), Texts{"6*9"});

  {
    const FullDisk disk;
    EXPECT_FALSE(note(4));
    children->SetCurrentActiveChild("Mia", true);
  }
  children->SaveAllChildDataXML();
  EXPECT_EQ(textsOf(DifficultiesData::load("Mia_Difficulties.xml").lstEquationEntry), (Texts{"4*9", "6*9"}))
      << "saved once there is room";

  children->SetCurrentActiveChild("no/file", true);
  EXPECT_FALSE(note(5));
  EXPECT_THAT(textsOf(questions->GetGenerateQuestionList(Chart_10x10, 2)), IsSupersetOf({"5*9"}))
      << "what can't be saved stays in memory";
}

TEST_F(QuestionTest, TenThousandBalancedEquationsKeepTheirRules) {
  EXPECT_THAT(questions->GetBalancedEquationQuestions(0), IsEmpty());
  std::set<std::array<int, 5>> all;
  std::map<std::string, Texts> others;
  int given = 0;
  std::vector<BalancedEquation_Details> drawn;
  while (drawn.size() < 10000) {
    const auto board = questions->GetBalancedEquationQuestions(3);
    for (const BalancedEquation_Details& q : board) {
      const int left = q.Left1 * q.Left2;
      for (const BalancedEquation_Details& other : board) {
        const bool isLeft = q.BlankPosition < 2;
        const auto asked = isLeft ? std::minmax(q.Left1, q.Left2) : std::minmax(q.Right1, q.Right2);
        ASSERT_TRUE(&q == &other || left != other.Left1 * other.Left2 ||
                    (asked != std::minmax(other.Left1, other.Left2) &&
                     asked != std::minmax(other.Right1, other.Right2)))
            << "it stands in another row";
      }
    }
    drawn.insert(drawn.end(), board.begin(), board.end());
  }
  for (const BalancedEquation_Details& q : drawn) {
    const int numbers[] = {q.Left1, q.Left2, q.Right1, q.Right2};
    for (const int number : numbers) ASSERT_TRUE(number >= 2 && number <= 20);
    ASSERT_EQ(q.Left1 * q.Left2, q.Right1 * q.Right2);
    ASSERT_EQ(numbers[q.BlankPosition], q.CorrectAnswer);
    others[textOf(q.Left1, q.Left2)].insert(textOf(q.Right1, q.Right2));
    const std::pair<int, int> left = std::minmax(q.Left1, q.Left2), right = std::minmax(q.Right1, q.Right2);
    ASSERT_NE(left, right);
    const auto [first, second] = std::pair(std::min(left, right), std::max(left, right));
    ++given;
    const bool isNew =
        all.insert({first.first, first.second, second.first, second.second, q.BlankPosition}).second;
    ASSERT_TRUE(isNew || given > 100) << given;
  }
  EXPECT_EQ(all.size(), 188u);
  EXPECT_EQ(others["2*12"], (Texts{"3*8", "4*6", "6*4", "8*3"}));
  EXPECT_EQ(others["3*8"], Texts{"2*12"});
  EXPECT_EQ(others["4*4"], Texts{"2*8"});
}

TEST_F(QuestionTest, ExpressionsAreWorkedOutAsChildrenLearnIt) {
  const std::pair<const char*, int> cases[] = {
      {"6 x 7", 42},
      {"6×7", 42},
      {"(2)(3)", 6},
      {"2+3*4", 14},
      {"(2+3)*4", 20},
      {"10-12", -2},
      {"8/2/2", 2},
      {"7/2", -1},
      {"7/2*2", 7},
      {"1/49*49", 1},
      {"2^3", 8},
      {"2^0", 1},
      {"2^3^2", 64},
      {"2^2+12^2", 148},
      {"3^2+2^3^2", 73},
      {"2^30", 1 << 30},
      // No whole number of 32 bits
      {"2^31", -1},
      {"1^99999999999", -1},
      {"65536*65536", -1},
      {"0-2147483647", -2147483647},
      {"5/0", -1},
      {"0/0", -1},
      // No expression
      {"", -1},
      {"abc", -1},
      {"3+", -1},
      {"(2+3)^2", -1},
      {"^2", -1},
      {"2^", -1},
      {"(2", -1},
      {"2)", -1},
      {"8//3", -1},
      {"7%4", -1},
      {"{2}", -1},
      {"inf", -1},
  };
  for (const auto& [expression, value] : cases)
    EXPECT_EQ(BODMASHelper::CalculateBODMASEquation(expression), value) << expression;
  EXPECT_EQ(BODMASHelper::CalculateBODMASEquation("6×7"), 42);
}

TEST_F(QuestionTest, DivisorsMayLeaveOutTheEnds) {
  const auto divisors = QuestionGenerator::GetDivisibleWithoutReminderValuesList;
  EXPECT_THAT(divisors(12, false, false, false), ElementsAre(2, 3, 4, 6));
  EXPECT_THAT(divisors(12, true, true, true), testing::UnorderedElementsAre(1, 2, 3, 4, 6, 12));
  EXPECT_THAT(divisors(1, false, true, false), IsEmpty());
}
