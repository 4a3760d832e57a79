// The board of one times table: its pages, its tiles, and what a solved one leaves.
#include <gtest/gtest.h>

#include <set>

#include "core/GameUIController.h"
#include "engine/object/Random.h"
#include "engine/ui/Text.h"
#include "gameplay/Draggable.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/choosing/TableChoice.h"
#include "modes/learning/LearnTable_Gameplay_Mode.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

class TableBoardTest : public RoundTest {
 protected:
  TableBoardTest() {
    // The selector has been explained.
    store().SetCurrentChildValue("TimesTable_TapHereHelpCompleted", "1", false);
    TableChoice::of("LearnTable_1").isFirstInRun() = false;
  }

  static Object& mode() { return *host().currentGameMode; }
  static TableChoice choice() { return TableChoice::of("LearnTable_1"); }
  void begin(const char* name, int table) {
    choice().choose(table);
    ASSERT_TRUE(child.choose(name));
  }
  static std::vector<int> tiles() {
    std::vector<int> values;
    for (const Ref<Draggable>& tile : mode().getAllBelow<Draggable>()) values.push_back(tile->optionValue);
    return values;
  }
  std::string written(const std::string& row) const {
    std::string equation;
    for (const char* part : {"First_Number", "Multiple_Sign", "Second_Number", "Equal_Sign", "Result_Number"})
      if (const Ref<Object> text = driver.find(row + "/" + part)) equation += text->get<Text>()->string();
    return equation;
  }
  void chooseOnBoard(int table) {
    driver.tap("NumberSelection_Gameplay/Button");
    driver.wait(0.6);
    driver.tap("Tables/View/Column/Item_" + std::to_string(table));
  }
};

}  // namespace

TEST_F(TableBoardTest, ATableIsWrittenInItsOrderAndTheNextOneWaits) {
  begin("LearnTable_1", 20);
  const std::vector<int> first = tiles();
  ASSERT_EQ(first.size(), 7u);
  EXPECT_EQ(std::vector(first.begin(), first.end() - 1), (std::vector{20, 40, 60, 80, 100, 120}));
  drop(40, "Question-2");
  driver.wait(1);
  EXPECT_EQ(written("Question-2"), "20×2=") << "it isn't its turn";
  drop(40, "Question-1");
  driver.wait(1);
  ASSERT_TRUE(child.solve());
  ASSERT_TRUE(child.waitForNext());
  EXPECT_EQ(written("Question-6"), "20×12=240");
  EXPECT_EQ(choice().chosen(), 2);

  std::vector<std::string> lines, expected;
  for (const pugi::xml_node line : store().getCurrentChildData("ReportData").children())
    lines.push_back(std::string(line.attribute("Equation").value()) + ", " + line.attribute("Retry").value());
  for (int number = 1; number <= 12; ++number)
    expected.push_back("20 x " + std::to_string(number) + " = " + std::to_string(20 * number) +
                       (number == 1 ? ", 1" : ", 0"));
  EXPECT_EQ(lines, expected);
  ASSERT_TRUE(child.next());
  EXPECT_EQ(written("Question-1"), "2×1=");
}

TEST_F(TableBoardTest, MixedRowsAreSolvedInAnyOrder) {
  begin("LearnTable_2", 7);
  for (const char* row : {"Question-5", "Question-2", "Question-6"}) {
    ASSERT_TRUE(child.waitForQuestion());
    const Ref<Object> gap = driver.find(std::string(row) + "/Result");
    drop(gap->get<DropZone>()->finalResultValue, row);
    driver.wait(1);
    EXPECT_NE(written(row).back(), '=');
  }
}

TEST_F(TableBoardTest, EachTableComesWholeAndNoGapsTakeTheSameNumberWithoutNeed) {
  struct Board : LearnTable_Gameplay_Mode {
    using LearnTable_Gameplay_Mode::chooseQuestions, LearnTable_Gameplay_Mode::solvedPages;
  };
  GameUIController::Instance()->gameModeName = "LearnTable_3";
  for (int round = 0; round < 400; ++round) {
    const int table = 2 + round % 19;
    SCOPED_TRACE(table);
    engine::random().seed(static_cast<std::uint32_t>(round));
    choice().choose(table);
    Board board;
    board.learnTableType = LearnTable_Gameplay_Mode::learnTableModeType::Advanced;
    std::set<int> numbers;
    for (board.solvedPages = 0; board.solvedPages < 2; ++board.solvedPages) {
      std::set<int> taken;
      int due = 0;  // what the gap is to be
      for (const EquationPage::Question& question : board.chooseQuestions()) {
        numbers.insert(question.SecondNumber);
        EXPECT_EQ(question.Answer, table * question.SecondNumber);
        const auto valueOf = [&](int missing) {
          return missing == 3 ? question.Answer : question.SecondNumber;
        };
        EXPECT_EQ(question.DisplayQuestionAnswer, valueOf(question.DisplayQuestion));
        if (due && question.DisplayQuestion != due) {
          EXPECT_TRUE(taken.contains(valueOf(due)));
        }
        due = 5 - (due ? due : question.DisplayQuestion);
        taken.insert(question.DisplayQuestionAnswer);
      }
    }
    EXPECT_EQ(numbers.size(), 12u);
  }
}

TEST_F(TableBoardTest, AnotherTableBeginsWithItsFirstPageAtAnyMoment) {
  begin("LearnTable_1", 3);
  for (int right = 0; right < 7; ++right) {
    ASSERT_TRUE(child.waitForQuestion());
    child.answer(true);
  }
  // Right after an answer, while new tiles come; then on a board that is ready
  driver.wait(1.52);
  for (const int table : {5, 7}) {
    chooseOnBoard(table);
    driver.wait(1);
    ASSERT_TRUE(child.waitForQuestion());
    EXPECT_EQ(written("Question-1"), std::to_string(table) + "×1=");
    EXPECT_EQ(tiles().size(), 7u);
    EXPECT_EQ(mode().getAllBelow<EquationPage>().size(), 1u);
  }
  ASSERT_TRUE(child.solve());
  ASSERT_TRUE(child.waitForNext());
  EXPECT_EQ(choice().chosen(), 8);
}

TEST_F(TableBoardTest, TheWayHomeIsOpenWhileThePageTurns) {
  for (const double moment : {0.3, 1.3, 2.2, 3.5, 5.9, 7.}) {
    SCOPED_TRACE(moment);
    begin("LearnTable_1", 4);
    for (int right = 0; right < 6; ++right) {
      ASSERT_TRUE(child.waitForQuestion());
      child.answer(true);
    }
    driver.wait(moment);
    host().IsSliderCall = true;
    StackManager::Instance()->OnBackButtonPressed(true);
    ASSERT_TRUE(child.waitForMenu());
    driver.wait(3);
    EXPECT_FALSE(host().currentGameMode);
  }
}

TEST_F(TableBoardTest, TheHandShowsTheRowThatIsNext) {
  store().SetCurrentChildValue("IsHintShowEverytime", "1", false);
  begin("LearnTable_2", 6);
  drop(driver.get("Question-1/Result").get<DropZone>()->finalResultValue, "Question-1");
  driver.wait(9);
  EXPECT_FALSE(driver.find("HandHelp_Gameplay"));
  driver.wait(2.5);
  EXPECT_TRUE(driver.find("HandHelp_Gameplay"));
  const Ref<Object> hand = mode().getBelow<HandHelp_Gameplay>()->hand_parent;
  EXPECT_TRUE(driver.waitUntil(
      [&] { return (Finger::middle(*hand) - driver.middle("Question-2/Result")).length() < 30; }));
}

TEST_F(TableBoardTest, WhoOnlyTapsTheTilesIsShownHowTheyAreDragged) {
  begin("LearnTable_1", 6);
  for (int tap = 0; tap < 8; ++tap) {
    EXPECT_FALSE(driver.find("HandHelp_Gameplay/hand_parent"));
    driver.tap("Answer-Board/Option_3");
    driver.wait(2);
  }
  EXPECT_TRUE(driver.find("HandHelp_Gameplay/hand_parent"));
}
