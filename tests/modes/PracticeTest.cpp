// Practice of a range of tables: what is asked, and what the child's file keeps of it.
#include <gtest/gtest.h>

#include <set>

#include "core/GameUIController.h"
#include "engine/object/Random.h"
#include "engine/ui/Canvases.h"
#include "gameplay/Draggable.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "gameplay/choosing/NumberSelection_Gameplay.h"
#include "gameplay/choosing/TableChoice.h"
#include "modes/practice/Practics_1_Mode.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

// Covers the choice of questions, the tiles and gaps, the hand, and the report of the practice
// boards. The constructor marks the table selector as explained and the run as begun, so a test
// that wants the very first board of a run has to pick the other kind, Practics_2. missingIn()
// reads the number a row waits for from its drop zone, which lets tests pick right and wrong tiles
// without working out the equation.
class PracticeTest : public RoundTest {
 protected:
  PracticeTest() {
    // The selector has been explained.
    store().SetCurrentChildValue("MultiplicationDrill_TapHereHelpCompleted", "1", false);
    TableChoice::of("Practics_1").isFirstInRun() = false;
  }

  static Object& mode() { return *host().currentGameMode; }
  int missingIn(const std::string& row) const {
    return driver.find(row + "/Result")->get<DropZone>()->finalResultValue;
  }
};

}  // namespace

TEST_F(PracticeTest, EachTileFitsOneGapAndRiddlesVaryFromRowToRow) {
  // The using declaration makes chooseQuestions callable from here, so hundreds of boards can be
  // drawn without opening the mode.
  struct Board : Practics_1_Mode {
    using Practics_1_Mode::chooseQuestions;
  };
  for (int round = 0; round < 400; ++round) {
    SCOPED_TRACE(round);
    // The round is the seed, so a round that fails can be drawn again exactly.
    engine::random().seed(static_cast<std::uint32_t>(round));
    const int range = 1 + round % 4;
    // Fills the list of tables that the questions are checked against, so it has to come before
    // they are chosen.
    NumberSelection_Gameplay::FillNumbersList(range);
    const std::vector<int> tables = GameUIController::Instance()->lstCurrentTimesTables;
    Board board;
    board.isAdvancedMode = round % 2;
    const std::vector<EquationPage::Question> questions = board.chooseQuestions();
    ASSERT_EQ(questions.size(), 6u);
    std::set<int> missing;
    std::set<std::pair<int, int>> factors;
    for (std::size_t i = 0; i < questions.size(); ++i) {
      const auto& [first, second, answer, value, part, wrong, isCompleted] = questions[i];
      EXPECT_NE(std::find(tables.begin(), tables.end(), first), tables.end());
      EXPECT_TRUE(second >= 1 && second <= 12);
      EXPECT_EQ(answer, first * second);
      // Part 1 hides the first factor, 2 the second and 3 the product: of 3 x 4 = 12 the tile is
      // 3, 4 or 12.
      EXPECT_EQ(value, part == 1 ? first : part == 2 ? second : answer);
      missing.insert(value);
      // Factors are put in order first, so 3 x 4 and 4 x 3 count as the same question.
      EXPECT_TRUE(factors.insert(std::minmax(first, second)).second) << "one row shows another one's answer";
      if (!board.isAdvancedMode) {
        EXPECT_EQ(part, 3);
      } else if (i % 3) {
        // Rows stand in columns of three, so rows 0 and 3 have none above them. Row 4 is compared
        // with row 3, but row 3 isn't compared with row 2.
        EXPECT_NE(part, questions[i - 1].DisplayQuestion) << "below one another";
      }
    }
    // Six different values mean that no tile fits two gaps.
    EXPECT_EQ(missing.size(), 6u);
  }
}

TEST_F(PracticeTest, TheFirstBoardBeginsWithTheEasiestQuestion) {
  ASSERT_TRUE(child.choose("Practics_2"));
  EXPECT_EQ(missingIn("Question-1"), 2);
  drop(2, "Question-1");
  driver.wait(0.5);
  EXPECT_EQ(store().GetCurrentChildValueInt("isModePractics_2_Help"), 1);
  EXPECT_EQ(store().GetCurrentChildValueInt("isModePractics_1_Help"), 0) << "the other kind is still new";
  // Also with other tables, chosen while the tiles come anew
  driver.wait(1.1);
  driver.tap("NumberSelection_Gameplay/Button");
  driver.wait(0.6);
  driver.tap("Ranges/Column/Item_3");
  driver.wait(1);
  ASSERT_TRUE(child.waitForQuestion());
  // Changing the tables before the board is finished doesn't use up the easy start: the new board
  // begins with a missing 2 again.
  EXPECT_EQ(missingIn("Question-1"), 2);
  // The board was replaced while its tiles were still arriving. A second page or an eighth tile
  // would be a remainder of the old one.
  EXPECT_EQ(mode().getAllBelow<EquationPage>().size(), 1u);
  EXPECT_EQ(mode().getAllBelow<Draggable>().size(), 7u);
  ASSERT_TRUE(child.solve());
  ASSERT_TRUE(child.waitForNext());
  const pugi::xml_node lines = store().getCurrentChildData("ReportData");
  EXPECT_STREQ(lines.first_child().attribute("Equation").value(), "2 x 2 = 4");
}

TEST_F(PracticeTest, TheHandIsSeenWholeAtEveryTile) {
  ASSERT_TRUE(child.choose("Practics_1"));
  ASSERT_TRUE(child.waitForQuestion());
  ASSERT_TRUE(driver.waitUntil([] { return bool(HandHelp_Gameplay::Instance()); }, 20));
  HandHelp_Gameplay& hand = *HandHelp_Gameplay::Instance();
  for (const Ref<Draggable>& tile : mode().getAllBelow<Draggable>()) {
    hand.ShowHelp(tile->object(), driver.get("Question-1/Result"));
    // The hand needs this time to appear at the tile. It is then checked to be active first,
    // because a hidden one could pass as whole without being seen.
    driver.wait(2.3);
    ASSERT_TRUE(hand.hand_click->activeInHierarchy());
    EXPECT_TRUE(isWhole(*hand.hand_click)) << tile->object().name();
  }
}

// Five right answers bring the rabbit onto the screen. Her middle has to be left of the questions'
// left edge, which is turned from the panel's own units into those of the finger so that the two
// can be compared.
TEST_F(PracticeTest, PemmisSignCoversNoQuestion) {
  ASSERT_TRUE(child.choose("Practics_1"));
  for (int i = 0; i < 5; ++i) {
    ASSERT_TRUE(child.waitForQuestion());
    child.answer(true);
  }
  ASSERT_TRUE(driver.waitUntil([] { return Rabbit_Gameplay::Instance()->IsRabbitInScreen; }));
  driver.wait(1);  // until she has come from behind the board
  const Placement& questions = driver.get("Top-Panel/Questions").placement();
  EXPECT_LT(driver.middle("Pemmi").x, canvases().fromLocal(questions.rect().min(), questions).x);
}

// The number missing in the first row is dropped on the fifth. The mistake belongs to the fifth
// row, so its line reports one retry, and the first row, solved later with the same tile, reports
// none.
TEST_F(PracticeTest, AWrongNumberCountsWhereItWasTried) {
  ASSERT_TRUE(child.choose("Practics_1"));
  drop(missingIn("Question-1"), "Question-5");
  driver.wait(1);
  drop(missingIn("Question-5"), "Question-5");
  ASSERT_TRUE(child.waitForQuestion());
  drop(missingIn("Question-1"), "Question-1");
  // Gives the refused tile time to come back before the next drop.
  driver.wait(1);
  std::vector<std::string> retries;
  for (const pugi::xml_node line : store().getCurrentChildData("ReportData").children())
    retries.push_back(line.attribute("Retry").value());
  EXPECT_EQ(retries, (std::vector<std::string>{"1", "0"}));
}
