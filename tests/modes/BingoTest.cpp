// Bingo: numbers on a board, and a line of stars.
#include <algorithm>
#include <set>

#include "modes/fun/BingoMode.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

TEST(Bingo, ALineOfProductsIsAskedForInEachGame) {
  int extras = 0;
  for (int i = 0; i < 2000; ++i) {
    const int targets = 8 + i % 5;
    const BingoBoard board(targets);
    ASSERT_EQ(std::set(board.numbers.begin(), board.numbers.end()).size(), 25u);
    ASSERT_LE(board.targetNumberQueue.size(), static_cast<std::size_t>(targets));
    const auto isAsked = [&](int number) {
      return std::count(board.targetNumberQueue.begin(), board.targetNumberQueue.end(), number) == 1;
    };
    for (const int place : board.winningLineIndices)
      ASSERT_TRUE(isAsked(board.numbers[static_cast<std::size_t>(place)]));
    for (const int target : board.targetNumberQueue) {
      ASSERT_FALSE(BingoBoard::factorsOf(target).empty());
      ASSERT_NE(std::find(board.numbers.begin(), board.numbers.end(), target), board.numbers.end());
    }
    extras += static_cast<int>(board.targetNumberQueue.size()) - 5;
  }
  // Of the three to seven that are drawn, about half can't be asked for.
  EXPECT_NEAR(extras / 2000.0, 2.6, 0.4);
}

class BingoTest : public RoundTest {
 protected:
  BingoTest() { EXPECT_TRUE(child.choose("Bingo") && ready()); }
  static const BingoMode& mode() { return *host().currentGameMode->get<BingoMode>(); }
  bool ready() {
    return driver.waitUntil([] { return mode().targetCell() && InputController::canInput(); });
  }
  static std::vector<int> stars() {
    std::vector<int> places;
    for (const Ref<Object>& box : mode().boxes->children())
      if (box->child("Card")->activeSelf()) places.push_back(box->siblingIndex());
    return places;
  }
  static std::vector<int> lamps() {
    std::vector<int> places;
    for (const Ref<Object>& lamp : mode().lamps->children())
      if (lamp->activeSelf()) places.push_back(lamp->siblingIndex());
    return places;
  }
};

TEST_F(BingoTest, AWrongNumberIsTriedAgainAndTheNextGameBeginsEmpty) {
  const Ref<Object> target = mode().targetCell(), instance = host().currentGameMode;
  child.answer(false);
  EXPECT_TRUE(stars().empty());
  EXPECT_EQ(mode().targetCell(), target);
  driver.tap(target->name());
  driver.tap(target->name());
  ASSERT_TRUE(ready());
  EXPECT_EQ(stars().size(), 1u);
  ASSERT_TRUE(child.solve() && child.waitForNext());
  EXPECT_GE(stars().size(), 5u);
  const std::vector<int> won = lamps();
  ASSERT_TRUE(child.next() && ready());
  EXPECT_TRUE(stars().empty());
  EXPECT_TRUE(lamps().empty());
  EXPECT_EQ(host().currentGameMode, instance);
  const auto size = [&](int place) {
    return mode().boxes->child(static_cast<std::size_t>(place))->child("Card")->placement().scale().x;
  };
  for (const int place : won) {
    const float before = size(place);
    driver.wait(0.1);
    EXPECT_EQ(size(place), before) << "no star goes on breathing";
  }
}

TEST_F(BingoTest, ALineIsLitWhileOneStarIsMissing) {
  std::vector<int> lit;
  while (!mode().isSolved()) {
    lit = lamps();
    const std::vector<int> found = stars();
    const auto isStar = [&](int place) { return std::count(found.begin(), found.end(), place) > 0; };
    EXPECT_TRUE(lit.empty() || found.size() >= 4);
    EXPECT_TRUE(lit.size() != 5 || std::count_if(lit.begin(), lit.end(), isStar) == 4);
    child.answer(true);
  }
  EXPECT_GE(lit.size(), 5u) << "the end is seen coming";
  EXPECT_EQ(lamps().size(), 5u);
}

TEST_F(BingoTest, ABalloonPopsAtTheTouchAndAnotherRises) {
  const Ref<Object> balloon = driver.get("Balloon3/Skin");
  driver.wait(3);
  const float height = balloon->placement().anchoredPosition().y;
  driver.press(driver.middle("Balloon3/Skin"));
  driver.wait(0.02);
  EXPECT_TRUE(driver.find("Balloon3/Burst"));
  EXPECT_LT(balloon->placement().anchoredPosition().y, height - 500);
  driver.release();
  driver.wait(5);
  EXPECT_EQ(balloon->placement().anchoredPosition().y, height);
  EXPECT_FALSE(driver.find("Balloon3/Burst"));
  EXPECT_TRUE(mode().targetCell()) << "the game goes on meanwhile";
}

TEST_F(BingoTest, AGameThatWasHiddenIsWonAllTheSame) {
  for (const double moment : {0.1, 0.7, 1.5}) {
    driver.tap(mode().targetCell()->name());
    driver.wait(moment);
    host().currentGameMode->setActive(false);
    driver.wait(1);
    host().currentGameMode->setActive(true);
    ASSERT_TRUE(ready()) << moment;
  }
  EXPECT_EQ(stars().size(), 3u);
  EXPECT_TRUE(child.solve() && child.waitForNext());
}

}  // namespace
