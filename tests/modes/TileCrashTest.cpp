// The tile crash: lines of a number, a sign and a number are drawn, break, and let the others fall.
#include <gmock/gmock.h>

#include "engine/object/Random.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "modes/fun/TileCrashModeController.h"
#include "tests/RoundTest.h"

using namespace engine;
using testing::ElementsAre;

namespace {

/// Rows of numbers, "x" and "." for an empty cell.
TileCrashBoard boardOf(std::initializer_list<std::string_view> rows) {
  auto config = std::make_shared<TileCrashConfig>();
  config->gridSize = static_cast<GridSize>(rows.size());
  TileCrashBoard board(config);
  TileCell cell;
  for (const std::string_view row : rows) {
    for (cell.column = 0; const char token : row) {
      if (token != '.') board.SetCellToken(cell, TileToken{token == 'x', token == 'x' ? 0 : token - '0'});
      ++cell.column;
    }
    ++cell.row;
  }
  return board;
}

std::vector<std::string> rowsOf(const TileCrashBoard& board) {
  std::vector<std::string> rows(static_cast<std::size_t>(board.size()));
  for (int row = 0; row < board.size(); ++row)
    for (int column = 0; column < board.size(); ++column) {
      const TileCrashBoard::Token& token = board.at({row, column});
      rows[static_cast<std::size_t>(row)] += !token              ? "."
                                             : token->IsOperator ? "x"
                                                                 : std::to_string(token->Number);
    }
  return rows;
}

class TileCrashTest : public RoundTest {
 protected:
  void open() { ASSERT_TRUE(child.choose("TileCrash")); }
  static TileCrashModeController& mode() {
    return *GamePlayUI::Instance()->currentGameMode->get<TileCrashModeController>();
  }
  static std::string tile(TileCell cell) {
    return "Tile_" + std::to_string(cell.row) + "_" + std::to_string(cell.column);
  }
  bool isTaken(TileCell cell) const { return bool(driver.find(tile(cell) + "/Border")); }
};

}  // namespace

TEST(TileCrash, EveryBoardHasLinesAndComesToAnEnd) {
  const struct { int level, largest; } levels[] = {{1, 4}, {2, 4}, {3, 7}, {5, 7}, {6, 12}, {40, 12}};
  for (const auto& [level, largest] : levels)
    for (int boards = 0; boards < 100; ++boards) {
      TileCrashBoard board(std::make_shared<TileCrashConfig>());
      board.level = level;
      board.FillGridWithRandomTokens();
      for (int i = 0; i < 25; ++i)
        if (const TileCrashBoard::Token& token = board.at({i / 5, i % 5}); !token->IsOperator) {
          ASSERT_GE(token->Number, 2);
          ASSERT_LE(token->Number, largest);
        }
      board.StampGuaranteedSolution();
      int found = 0;
      for (auto lines = board.CollectValidPathCandidates(); !lines.empty();
           lines = board.CollectValidPathCandidates(), ++found) {
        const PathCandidate& line =
            lines[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(lines.size())))];
        for (const TileCell cell : {line.Start, line.Operator, line.End}) board.SetCellToken(cell, {});
        for (const TileCell cell : board.StrandedOperators(board.ApplyGravityNoRefillToGrid()))
          board.SetCellToken(cell, {});
        board.ApplyGravityNoRefillToGrid();
        board.EnsureNoThreeNumbersInRow();
      }
      ASSERT_GE(found, 1);
      ASSERT_LE(found, 8);
    }
}

TEST(TileCrash, TilesSinkInTheirOrderAndStrandedSignsGo) {
  TileCrashBoard board = boardOf({"2x3x", "x4x5", "6..x", "x8.."});
  const std::vector<CascadeMove> moves = board.ApplyGravityNoRefillToGrid();
  EXPECT_THAT(rowsOf(board), ElementsAre("2...", "xx.x", "6435", "x8xx"));
  const std::vector<TileCell> stranded = board.StrandedOperators(moves);
  EXPECT_THAT(stranded, ElementsAre(TileCell{1, 1}, TileCell{3, 2}, TileCell{3, 3}));

  TileCrashBoard numbers = boardOf({"234.", "5..6", "7..7", "8..8"});
  numbers.EnsureNoThreeNumbersInRow();
  EXPECT_THAT(rowsOf(numbers), ElementsAre("2x4.", "x..6", "7..x", "8..8"));
}

TEST(TileCrash, ThePathKeepsUpWithAFingerAlongARowOrAColumn) {
  const TileCrashBoard board = boardOf({"2x3x4", "x5x6x", "7x8x9", "x2x3x", "4x5x6"});
  const struct {
    const char* what;
    std::vector<Vec2> way;
    std::vector<TileCell> path;
  } cases[] = {
      {"in one jump", {{0, 0}, {2, 0}}, {{0, 0}, {0, 1}, {0, 2}}},
      {"too far", {{0, 0}, {4, 0}}, {{0, 0}, {0, 1}, {0, 2}}},
      {"upwards", {{2, 4}, {2, 1.6f}}, {{4, 2}, {3, 2}, {2, 2}}},
      {"slanting", {{0, 0}, {2, .7f}}, {{0, 0}, {0, 1}, {0, 2}}},
      {"along a tile's lower edge", {{0, .45f}, {1, .55f}, {2, .55f}}, {{0, 0}, {0, 1}, {0, 2}}},
      {"begun on a sign", {{1, 0}, {4, 0}}, {{0, 2}, {0, 3}, {0, 4}}},
      {"round a corner", {{0, 0}, {1, 0}, {1, 1}, {1, 2}}, {{0, 0}, {0, 1}}},
      {"diagonally", {{0, 0}, {1, 1}, {2, 2}}, {{0, 0}, {0, 1}}},
      {"off the board", {{4, 0}, {7, 0}}, {{0, 4}}},
  };
  for (const auto& [what, way, cells] : cases) {
    SCOPED_TRACE(what);
    TileCrashPath path;
    path.begin(board, way.front());
    for (const Vec2 finger : way) path.follow(board, finger);
    EXPECT_EQ(path.cells(), cells);
  }
}

TEST_F(TileCrashTest, AThirdWrongLineBringsTheHandAndADrawnOneSendsItAway) {
  store().SetCurrentChildValue("TileCrashModeHelpCompleteStatus", "1", false);
  open();
  for (int wrong = 1; wrong <= 3; ++wrong) {
    EXPECT_FALSE(driver.find("HandHelp_Gameplay"));
    child.answer(false);
  }
  driver.press(driver.middle(tile(mode().target().Start)));
  EXPECT_TRUE(driver.find("HandHelp_Gameplay"));
  driver.moveTo(driver.middle(tile(mode().target().Operator)));
  EXPECT_FALSE(driver.find("HandHelp_Gameplay"));
  driver.release();
}

TEST_F(TileCrashTest, OneFingerDrawsAndMayLetGoAnywhere) {
  open();
  EXPECT_TRUE(driver.find("HandHelp_Gameplay")) << "the first time it shows how";
  const PathCandidate line = mode().target();
  const Vec2 from = driver.middle(tile(line.Start)), to = driver.middle(tile(line.End));
  driver.press(from);
  driver.moveTo(from + (to - from) * 0.5f, 0.05);
  Finger second(runtime(), 1);
  second.tap(driver.middle(tile({4, 4})));
  EXPECT_TRUE(isTaken(line.Start) && isTaken(line.Operator)) << "the other finger changes nothing";
  driver.release();
  driver.wait(0.05);
  driver.press(from);
  driver.wait(0.2);
  EXPECT_TRUE(isTaken(line.Start)) << "the end of the path before is no matter of this one";
  driver.moveTo(to + (to - from) * 3, 0.05);
  driver.release();
  EXPECT_TRUE(mode().isLocked()) << "it is whole, and judged";
}

TEST_F(TileCrashTest, AFingerThatIsDownTooEarlyDrawsAsSoonAsItMay) {
  open();
  child.answer(false);
  const PathCandidate line = mode().target();
  const auto lines = mode().board().CollectValidPathCandidates();
  const auto wrong = std::find_if(lines.begin(), lines.end(),
                                  [&](const PathCandidate& other) { return other.Product != line.Product; });
  driver.drag(tile(wrong->Start), tile(wrong->End), 0.1);
  ASSERT_TRUE(mode().isLocked());
  driver.press(driver.middle(tile(line.Start)));
  ASSERT_TRUE(driver.waitUntil([&] { return !mode().isLocked(); }));
  driver.moveTo(driver.middle(tile(line.End)), 0.2);
  EXPECT_TRUE(isTaken(line.Start) && isTaken(line.End));
  driver.release();
  EXPECT_TRUE(mode().isLocked()) << "it is judged";
}

TEST_F(TileCrashTest, ABoardThatIsDoneCountsEvenWithoutNext) {
  open();
  ASSERT_TRUE(child.solve());
  EXPECT_EQ(store().GetCurrentChildValueInt("TileCrashModeCurrentLevel"), 2);
  EXPECT_EQ(store().GetCurrentChildValueInt("TileCrashModeHelpCompleteStatus"), 1);
  ASSERT_TRUE(child.leave());
  open();
  EXPECT_EQ(mode().board().level, 2);
  ASSERT_TRUE(child.solve());
  // It goes on by itself.
  ASSERT_TRUE(driver.waitUntil([&] { return !mode().isLocked(); }, 15));
  EXPECT_EQ(mode().board().level, 3);
  EXPECT_EQ(host().GameModeScreenCount, 1) << "on the same board";
}

TEST_F(TileCrashTest, TheLastBiscuitsCanBeEatenAndDoNotStayOnTheNextBoard) {
  open();
  ASSERT_TRUE(child.solve() && child.waitForNext());
  const TileCell cell{1, 1};
  ASSERT_TRUE(mode().board().at(cell));
  driver.wait(2);  // until all lie there
  driver.tap(tile(cell));
  EXPECT_FALSE(mode().board().at(cell));
  driver.wait(4.5);
  EXPECT_TRUE(mode().isSolved()) << "nobody is called away from them";
  driver.tap("Next/NextButton");
  ASSERT_TRUE(driver.waitUntil([&] { return !mode().isLocked(); }, 15));
  EXPECT_TRUE(child.solve());
}

TEST_F(TileCrashTest, HiddenAtAnyMomentItCanBePlayedOn) {
  open();
  for (const double moment : {0.1, 0.6, 1., 1.3}) {
    SCOPED_TRACE(moment);
    if (mode().isSolved()) break;
    const PathCandidate line = mode().target();
    driver.drag(tile(line.Start), tile(line.End), 0.1);
    driver.wait(moment);
    mode().object().setActive(false);
    driver.wait(0.5);
    mode().object().setActive(true);
    ASSERT_TRUE(driver.waitUntil([&] { return !mode().isLocked(); }, 15));
  }
  EXPECT_TRUE(child.solve());
  EXPECT_TRUE(child.next());
}

TEST_F(TileCrashTest, WhoOnlyTapsTilesIsShownHowALineIsDrawn) {
  open();
  for (int tap = 0; tap < 3; ++tap) {
    driver.tap(tile({tap, tap}));
    driver.wait(1);
    EXPECT_TRUE(driver.find("HandHelp_Gameplay")) << tap;
  }
  EXPECT_EQ(store().GetCurrentChildValueInt("TileCrashModeHelpCompleteStatus"), 0);
  child.answer(true);
  EXPECT_EQ(store().GetCurrentChildValueInt("TileCrashModeHelpCompleteStatus"), 1);
  // Later, too, taps don't put the help off.
  ASSERT_TRUE(driver.waitUntil([] { return !mode().isLocked(); }, 10));
  for (int second = 0; second < 18 && !driver.find("HandHelp_Gameplay"); second += 2) {
    driver.tap(tile({4, 4}));
    driver.wait(2);
  }
  EXPECT_TRUE(driver.find("HandHelp_Gameplay"));
}
