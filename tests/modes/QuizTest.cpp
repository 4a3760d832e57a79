// The quiz: an equation from the chosen tables with one number missing.
#include "engine/object/FieldType.h"
#include "engine/ui/Text.h"
#include "modes/practice/Exam_Mode_1.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

// Runs each quiz test for both modes named at the end, with the mode's name as the parameter.
class QuizTest : public RoundTest, public testing::WithParamInterface<const char*> {};

TEST_P(QuizTest, QuestionsComeFromTheChosenTablesAndAreReportedWhole) {
  // Selection 3 stands for the tables from 13 to 20, which the first factor has to come from.
  store().SetCurrentChildValue("QuizMode_SelectedNumber", "3", false);
  ASSERT_TRUE(child.choose(GetParam()));
  for (int round = 1; round <= 2; ++round) {
    SCOPED_TRACE(round);
    // Fetched anew in each round, since the numbers and the game mode may have changed with the
    // last one.
    const DragAnswerRound& question = *host().currentGameMode->get<DragAnswerRound>();
    const int a = question.First_Number, b = question.Second_Number;
    EXPECT_TRUE(a >= 13 && a <= 20) << a;
    EXPECT_TRUE(b >= 1 && b <= 5) << b << ": the first ones of a run are small";
    child.answer(false);
    driver.wait(1);
    ASSERT_TRUE(child.solve());
    const pugi::xml_node line = store().getCurrentChildData("ReportData").last_child();
    // Looks for the equation within the text, so something may stand around it, but all three
    // numbers must be there, as in 13 x 4 = 52.
    EXPECT_NE(std::string(line.attribute("Equation").value())
                  .find(std::to_string(a) + " x " + std::to_string(b) + " = " + std::to_string(a * b)),
              std::string::npos);
    // One wrong answer is given in each round, so 1 here also shows that the retries of the last
    // round weren't carried over.
    EXPECT_STREQ(line.attribute("Retry").value(), "1");
    ASSERT_TRUE(child.next());
  }
}

TEST_P(QuizTest, OtherTablesMayBeChosenWhileTilesFlyIn) {
  ASSERT_TRUE(child.choose(GetParam()));
  // The new tables are picked at different stages of the last change, from tiles that have hardly
  // started to tiles that have had 2 seconds.
  for (const double moment : {0.1, 0.6, 1.2, 2.0}) {
    SCOPED_TRACE(moment);
    // Picks whichever range isn't selected now, so that each pass really changes the tables.
    const std::string other = store().GetCurrentChildValueInt("QuizMode_SelectedNumber") == 1 ? "3" : "1";
    driver.tap("NumberSelection_Gameplay/Button");
    driver.wait(0.6);
    driver.tap("Ranges/Column/Item_" + other);
    driver.wait(moment);
    // The old question must leave nothing behind that joins the new one.
    ASSERT_TRUE(child.waitForQuestion());
    int tiles = 0;
    for (const Ref<Object>& tile : driver.get("Answer-Board").children()) tiles += tile->activeSelf();
    EXPECT_EQ(tiles, 4);
  }
  EXPECT_TRUE(child.solve() && child.waitForNext());
}

INSTANTIATE_TEST_SUITE_P(Levels, QuizTest, testing::Values("Exam_1", "Exam_3"),
                         [](const auto& one) { return std::string(one.param); });

/// One equation on the board, with numbers of any length.
class EquationTest : public RoundTest, public testing::WithParamInterface<const char*> {
 protected:
  // Measures each visible part of the equation from its left to its right end, sorts them by
  // position and compares the spaces between them. The row must fit its panel and the spaces must
  // be nearly equal.
  void expectEvenRow() {
    const Object& row = driver.get("Main-Board/Top-Panel");
    // The children's positions are in the row's own units, so its width is divided by its scale: a
    // width of 800 at scale 0.8 has room for 1000.
    const float room = row.placement().size().x / row.placement().scale().x;
    std::vector<std::pair<float, float>> parts;
    for (const Ref<Object>& part : row.children()) {
      // A part scaled to 0 can't be seen and takes no place in the row.
      if (part->placement().scale().x == 0) continue;
      const Ref<Text> text = part->child(0)->get<Text>();
      const float middle = part->placement().localPosition().x;
      // A number counts with the width of its writing, not of its box, as the eye sees only the
      // writing. A part without text counts with its own size.
      const float half = (text ? text->preferredSize().x : part->placement().size().x) / 2;
      parts.emplace_back(middle - half, middle + half);
    }
    // Two factors, two signs and the result make five parts, whether the missing one is a slot or
    // already a number.
    ASSERT_EQ(parts.size(), 5u);
    std::sort(parts.begin(), parts.end());
    EXPECT_GE(parts.front().first, -room / 2 - 1);
    EXPECT_LE(parts.back().second, room / 2 + 1);
    // The first space is the measure for the others, which may differ from it by 12 at most.
    const float gap = parts[1].first - parts[0].second;
    EXPECT_GT(gap, 5);
    for (std::size_t i = 1; i < parts.size(); ++i)  // the slot has a rim of its own
      EXPECT_NEAR(parts[i].first - parts[i - 1].second, gap, 12) << i;
  }
};

// Measures twice in each round, because the row has to be even both with the open slot and with
// the answer in it, which may be of another width.
TEST_P(EquationTest, PartsStandEvenlyHoweverLongTheNumbersAre) {
  store().SetCurrentChildValue("QuizMode_SelectedNumber", "3", false);
  ASSERT_TRUE(child.choose(GetParam()));
  for (int round = 0; round < 3; ++round) {
    expectEvenRow();
    ASSERT_TRUE(child.solve() && child.waitForNext());
    expectEvenRow();
    ASSERT_TRUE(child.next());
  }
}

INSTANTIATE_TEST_SUITE_P(Modes, EquationTest, testing::Values("Exam_1", "Exam_3", "MultiplicationNegative"),
                         [](const auto& one) { return std::string(one.param); });

}  // namespace
