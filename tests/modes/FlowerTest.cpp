// A child counts by steps: gives the flower's leaves their numbers back, and chooses other tables.
#include "core/GameUIController.h"
#include "engine/platform/Input.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Text.h"
#include "gameplay/Draggable.h"
#include "gameplay/choosing/TableChoice.h"
#include "tests/RoundTest.h"
#include "tools/play/Answers.h"
#include "tools/play/ChildEars.h"

using namespace engine;

namespace {

class FlowerTest : public RoundTest {
 protected:
  static std::string stored(const char* key) { return store().GetCurrentChildValueString(key); }
  static int colour() { return preferences().number("CountByDisplay_Bg", 0); }

  /// The child has played this mode before.
  void knowsTheFlower() {
    store().SetCurrentChildValue("isModeCountByHelp", "1", true);
    store().SetCurrentChildValue("FlowerTimesTable_TapHereHelpCompleted", "1", true);
    TableChoice::of("CountBy").isFirstInRun() = false;
  }
  /// Of the leaves that hide their number.
  static std::vector<int> hidden() {
    std::vector<int> products;
    for (const Ref<DropZone>& gap : host().currentGameMode->getAllBelow<DropZone>())
      products.push_back(gap->finalResultValue);
    std::sort(products.begin(), products.end());
    return products;
  }
  static std::vector<int> offered() {
    std::vector<int> values;
    for (const Ref<Draggable>& tile : host().currentGameMode->getAllBelow<Draggable>())
      values.push_back(tile->optionValue);
    return values;
  }
  void choose(int table) {
    driver.tap("NumberSelection_Gameplay/Button");
    driver.wait(0.6);
    driver.tap("Tables/View/Column/Item_" + std::to_string(table));
  }
};

}  // namespace

TEST_F(FlowerTest, TheFirstRoundShowsHowItIsDone) {
  ASSERT_TRUE(child.choose("CountBy"));
  // 2 × 1 comes first, on the second of three tiles.
  EXPECT_EQ(hidden().size(), 2u);
  EXPECT_EQ(hidden().front(), 2);
  ASSERT_EQ(offered().size(), 3u);
  EXPECT_EQ(offered()[1], 2);
  EXPECT_FALSE(driver.find("HandHelp_Gameplay"));
  driver.tap("NumberSelection_Gameplay/Shade");
  EXPECT_TRUE(driver.waitUntil([&] { return bool(driver.find("HandHelp_Gameplay/hand_parent")); }, 3));
  child.answer(true);
  EXPECT_EQ(stored("isModeCountByHelp"), "1");
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_EQ(offered().size(), 3u);
  child.answer(true);
  ASSERT_TRUE(child.next());
  EXPECT_EQ(offered().size(), 4u);
  EXPECT_EQ(colour(), 2);
  EXPECT_EQ(stored("isModeCountByFixEquation"), "");
}

TEST_F(FlowerTest, BoardsLeaveTheirTraces) {
  knowsTheFlower();
  store().SetCurrentChildValue("FlowerTimesTable_SelectedNumber", "18", true);
  ASSERT_TRUE(child.choose("CountBy"));
  std::vector<int> colours;
  std::vector<std::size_t> gaps;
  std::string boards, retries;
  for (const int table : {18, 19, 20, 2, 3, 4}) {
    SCOPED_TRACE(table);
    colours.push_back(colour());
    gaps.push_back(hidden().size());
    if (boards.size() < 18) boards += std::to_string(table) + "_" + std::to_string(gaps.back()) + ";";
    const int first = hidden().front();
    EXPECT_EQ(first % table, 0);
    for (const int value : offered()) EXPECT_LE(std::abs(value - first), 5);
    for (std::size_t answer = 0; answer < gaps.back(); ++answer) {
      ASSERT_TRUE(child.waitForQuestion());
      for (std::size_t wrong = 0; wrong < answer % 3; ++wrong) {
        child.answer(false);
        driver.wait(0.6);
      }
      child.answer(true);
      retries += std::to_string(answer % 3);
    }
    ASSERT_TRUE(child.next());
  }
  EXPECT_EQ(colours, (std::vector{1, 2, 3, 1, 2, 3}));
  // Two and three at first, which doesn't count for the bag's first turn.
  EXPECT_EQ((std::vector(gaps.begin(), gaps.begin() + 2)), (std::vector<std::size_t>{2, 3}));
  std::sort(gaps.begin() + 2, gaps.begin() + 4);
  EXPECT_EQ((std::vector(gaps.begin() + 2, gaps.begin() + 4)), (std::vector<std::size_t>{4, 5}));
  EXPECT_NE(gaps[4], gaps[5]);
  EXPECT_EQ(stored("FlowerTimesTable_SelectedNumber"), "5");
  EXPECT_EQ(stored("isModeCountByFixEquation"), boards);
  std::string reported;
  for (const pugi::xml_node line : store().getCurrentChildData("ReportData").children())
    reported += line.attribute("Retry").value();
  EXPECT_EQ(reported, retries);
}

TEST_F(FlowerTest, AnotherTableBringsAnotherFlowerAtAnyMoment) {
  knowsTheFlower();
  ASSERT_TRUE(child.choose("CountBy"));
  // Seconds after a right answer: the tile sits in its leaf, the next ones fly in, the next leaf opens
  int table = 3;
  for (const double moment : {0.1, 0.9, 1.6, 2.1, 2.6}) {
    SCOPED_TRACE(moment);
    child.answer(true);
    driver.wait(moment);
    InputController::Instance()->EnableInput();
    const ChildEars ears;
    choose(table);
    ASSERT_TRUE(child.waitForQuestion());
    EXPECT_EQ(ears.numbers(), std::vector{table});
    EXPECT_EQ(driver.get("Yellow-Flower/Text").get<Text>()->string(), std::to_string(table) + "×");
    EXPECT_EQ(host().currentGameMode->child("ModeGameplay/Main-Board")->getAllBelow<Text>().size(), 25u);
    EXPECT_EQ(offered().size(), 4u);
    EXPECT_EQ(hidden().size(), 2u);
    EXPECT_EQ(hidden().front() % table, 0);
    ++table;
  }
  ASSERT_TRUE(child.solve());
  EXPECT_TRUE(child.waitForNext());
}

TEST_F(FlowerTest, TheBackKeyLeadsHomeFromEveryMoment) {
  knowsTheFlower();
  // Also while the flower opens
  leaveAt({{false, 1},
           {false, 2.6},
           {false, 4},
           {false, 5.3},
           {false, 6.5},
           {true, 0},
           {true, 0.1},
           {true, 1},
           {true, 2}},
          [this] { answersOf("CountBy").open(driver); });
}

TEST_F(FlowerTest, LeavesSayTheirNumbersAndKeepWhatTheyHide) {
  knowsTheFlower();
  ASSERT_TRUE(child.choose("CountBy"));
  driver.wait(1);
  const std::vector<int> gaps = hidden();
  for (int multiplier = 1; multiplier <= 10; ++multiplier) {
    const std::string leaf = "Option_" + std::to_string(multiplier) + "/big-Leaf";
    const Placement& number = driver.get(leaf + "/txt-value").placement();
    const bool isHidden = std::find(gaps.begin(), gaps.end(), 2 * multiplier) != gaps.end();
    driver.tap(leaf);
    driver.wait(0.1);
    EXPECT_EQ(number.scale().x > 1, !isHidden) << multiplier;
    driver.wait(1);
  }
}

TEST_F(FlowerTest, ATileLetGoNearItsLeafCounts) {
  knowsTheFlower();
  ASSERT_TRUE(child.choose("CountBy"));
  const std::string right = tile(true);
  const Vec2 from = driver.middle(right);
  Ref<Object> slot;
  for (const Ref<DropZone>& gap : host().currentGameMode->getAllBelow<DropZone>())
    if (gap->enabled()) slot = gap->object();
  // Well beside the ring, over the neighbour
  driver.press(from);
  driver.moveTo(Finger::middle(*slot) + Vec2{66, -66});
  driver.release();
  EXPECT_TRUE(driver.waitUntil([&] { return !slot; }, 3));
}

TEST_F(FlowerTest, AHeldTileComesHomeWhenTheGameIsHidden) {
  knowsTheFlower();
  ASSERT_TRUE(child.choose("CountBy"));
  const std::string right = tile(true);
  const Vec2 home = driver.middle(right);
  driver.press(home);
  driver.moveTo(home - Vec2{200, 0});
  runtime().setPaused(true);
  runtime().setPaused(false);
  driver.wait(0.5);
  driver.release();
  EXPECT_NEAR((driver.middle(right) - home).length(), 0, 1);
  ASSERT_TRUE(child.solve());
  EXPECT_TRUE(child.waitForNext());
}

TEST_F(FlowerTest, TwoFingersAndNextWithBackDoNoHarm) {
  knowsTheFlower();
  ASSERT_TRUE(child.choose("CountBy"));
  const std::string right = tile(true), wrong = tile(false);
  const Vec2 home = driver.middle(wrong);
  driver.press(driver.middle(right));
  driver.moveTo(driver.middle(right) - Vec2{120, 0});
  Finger second(runtime(), 1);
  second.press(home);
  second.moveTo(home - Vec2{200, 0});
  EXPECT_EQ(driver.middle(wrong), home) << "one finger at a time";
  second.release();
  driver.release();
  driver.wait(0.5);

  ASSERT_TRUE(child.solve());
  goHomeDuringNext();
  EXPECT_EQ(instances(), 0);
  ASSERT_TRUE(child.choose("CountBy"));
}
