// Cross sums: equations that cross like words.
#include <algorithm>
#include <set>

#include "engine/platform/Preferences.h"
#include "engine/ui/Text.h"
#include "modes/puzzle/CrossMathGamePlayMode.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

TEST(CrossSumGrid, EveryBoardIsTrueConnectedAndCanBeWorkedOut) {
  const struct { int size, equations; } kinds[] = {{5, 4}, {7, 5}, {7, 6}};
  for (const auto& [size, planned] : kinds) {
    SCOPED_TRACE(std::to_string(size) + " with " + std::to_string(planned));
    for (int i = 0; i < 1000; ++i) {
      const CrossMathGrid grid(size, planned);
      const auto cell = [&](int place) -> const GridInfo& { return grid.at(place); };
      std::vector<int> uses(grid.cells().size());
      std::set<std::pair<int, int>> factors;
      for (const CrossMathGrid::Run& run : grid.equations()) {
        const auto number = [&](std::size_t position) { return std::stoi(cell(run[position]).txtNo); };
        ASSERT_EQ(number(0) * number(2), number(4));
        ASSERT_LE(number(4), 99);
        const int first = number(0), second = number(2);
        ASSERT_TRUE(factors.insert(std::minmax(first, second)).second) << "it is answered elsewhere";
        ASSERT_EQ(cell(run[1]).txtNo + cell(run[3]).txtNo, "×=");
        ASSERT_LE(std::count_if(run.begin(), run.end(), [&](int place) { return cell(place).isAnswerBlock; }),
                  1);
        for (const int place : run) ++uses[static_cast<std::size_t>(place)];
      }
      ASSERT_GE(grid.equations().size(), 2u);
      ASSERT_GE(grid.blanks().size(), 1u);
      ASSERT_LE(*std::max_element(uses.begin(), uses.end()), 2);
      // What stands side by side without an equation through both would be read as one.
      for (const GridInfo& one : grid.cells()) {
        if (one.txtNo.empty() || one.ColumnId + 1 == size) continue;
        const int place = one.BlockId - 1;
        if (cell(place + 1).txtNo.empty()) continue;
        ASSERT_TRUE(std::any_of(grid.equations().begin(), grid.equations().end(), [&](const auto& run) {
          return std::count(run.begin(), run.end(), place) + std::count(run.begin(), run.end(), place + 1) ==
                 2;
        }));
      }
    }
  }
}

class CrossSumTest : public RoundTest {
 protected:
  CrossSumTest() {
    store().SetCurrentChildValue("crossMathEasy", "3", false);
    EXPECT_TRUE(child.choose("CrossMath"));
  }
  static const CrossMathGrid& grid() { return host().currentGameMode->get<CrossMathGamePlayMode>()->grid(); }
  static std::string cell(int place) {
    const GridInfo& info = grid().at(place);
    return "Grid/" + std::to_string(info.RowId) + "_" + std::to_string(info.ColumnId);
  }
  bool isAsked(int place) {
    const Vec2 apart = driver.middle("Grid/Frame") - driver.middle(cell(place));
    return std::abs(apart.x) + std::abs(apart.y) < 2;
  }
};

TEST_F(CrossSumTest, TheFirstHandCountsOnceItIsThere) {
  constexpr const char* help = "CrossMathHintHelpCompleteStatus";
  store().SetCurrentChildValue("IsHintShowEverytime", "0", false);
  EXPECT_EQ(store().GetCurrentChildValueInt(help), 0);
  EXPECT_TRUE(driver.waitUntil([&] { return bool(driver.find("Hand_ClickParent")); }, 3));
  EXPECT_EQ(store().GetCurrentChildValueInt(help), 1);
}

TEST_F(CrossSumTest, AnyBlankCanBeTakenFirstAndTheFrameGoesOnFromThere) {
  const std::vector<int> blanks = grid().blanks();
  ASSERT_GE(blanks.size(), 3u);
  EXPECT_EQ(grid().size(), 7);
  ASSERT_TRUE(isAsked(blanks[0]));
  child.answer(true);
  // The frame was about to go on by itself.
  driver.tap(cell(blanks[2]));
  ASSERT_TRUE(child.waitForQuestion());
  driver.wait(2);
  ASSERT_TRUE(isAsked(blanks[2]));
  child.answer(false);
  driver.wait(0.5);
  EXPECT_FALSE(driver.get(cell(blanks[2]) + "/Txt").get<Text>()->string().empty())
      << "the wrong number stays";
  ASSERT_TRUE(child.solve());
  EXPECT_TRUE(child.waitForNext());
}

}  // namespace
