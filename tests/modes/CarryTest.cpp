// Written multiplication in columns, digit by digit.
#include "engine/ui/Text.h"
#include "modes/practice/MultiplicationCarry_Mode.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

TEST(Carry, DigitsAreAskedForAsTheyAreWritten) {
  const struct {
    int first, second;
    std::vector<std::pair<int, int>> steps;
  } cases[] = {{25, 3, {{5, 0}, {1, -1}, {7, 1}}},
               {35, 6, {{0, 0}, {3, -1}, {2, 2}, {1, 1}}},
               {42, 2, {{4, 0}, {8, 1}}},
               {61, 3, {{3, 0}, {1, 2}, {8, 1}}},
               {98, 8, {{4, 0}, {6, -1}, {7, 2}, {8, 1}}}};
  for (const auto& [first, second, expected] : cases) {
    SCOPED_TRACE(std::to_string(first) + " x " + std::to_string(second));
    std::vector<std::pair<int, int>> steps;
    for (const auto& [digit, slot] : MultiplicationCarry_Mode::stepsOf(EquationData::of(first, second)))
      steps.emplace_back(digit, slot);
    EXPECT_EQ(steps, expected);
  }
}

TEST(Carry, EarlyLevelsHaveSmallAnswers) {
  bool hasLarge = false;
  for (int i = 0; i < 1000; ++i) {
    const int small = MultiplicationCarry_Mode::question(1 + i % 4, 1).Result;
    ASSERT_TRUE(small >= 10 && small < 100);
    hasLarge |= MultiplicationCarry_Mode::question(5, 1).Result >= 100;
  }
  EXPECT_TRUE(hasLarge);
}

class CarryTest : public RoundTest {
 protected:
  CarryTest() { EXPECT_TRUE(child.choose("MultiplicationCarry")); }
  int level() { return store().GetCurrentChildValueInt("MultiplicationCarryModeLevelCount"); }
  std::string question() {
    std::string text;
    for (const char* part : {"Tens", "Ones", "Second"})
      text += driver.get(std::string("Page/") + part).get<Text>()->string();
    return text;
  }
};

TEST_F(CarryTest, ThreeQuestionsOnOneBoardMakeALevel) {
  const Ref<Object> board = host().currentGameMode;
  for (const char* expected : {"253", "134", "356"}) {
    EXPECT_EQ(host().currentGameMode, board);
    EXPECT_EQ(question(), expected);
    EXPECT_EQ(level(), 0);
    ASSERT_TRUE(child.solve() && child.next());
  }
  EXPECT_NE(host().currentGameMode, board);
  EXPECT_EQ(level(), 1);
  EXPECT_FALSE(driver.find("Main-Board/Steps")) << "only the first level is worked out";
}

TEST_F(CarryTest, OneDotIsLitForEachQuestionAndNoneBefore) {
  const auto lit = [] {
    int count = 0;
    for (const Ref<Object>& dot : host().currentGameMode->descendant("Dots")->children())
      count += dot->child("Now")->activeSelf();
    return count;
  };
  for (int question = 0; question < 3; ++question) {
    EXPECT_EQ(lit(), 1);
    ASSERT_TRUE(child.solve() && child.waitForNext());
    if (question < 2) {
      ASSERT_TRUE(child.next());
    }
  }
  const Ref<Object> before = host().currentGameMode;
  driver.tap("Next/NextButton");
  ASSERT_TRUE(driver.waitUntil([&] { return host().currentGameMode && host().currentGameMode != before; }));
  if (host().currentGameMode->descendant("Dots")) {
    EXPECT_EQ(lit(), 0) << "it is still on its way";
  }
}

TEST_F(CarryTest, WhoHasSolvedOneQuestionDoesNotBeginAnew) {
  ASSERT_TRUE(child.leave());
  EXPECT_EQ(level(), 0);
  ASSERT_TRUE(child.choose("MultiplicationCarry") && child.solve() && child.next() && child.leave());
  EXPECT_EQ(level(), 1);
}

}  // namespace
