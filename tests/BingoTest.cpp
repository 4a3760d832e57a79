// Bingo: numbers on a board, and a line of stars.
#include <algorithm>
#include <set>

#include "modes/fun/BingoMode.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

TEST(Bingo, ALineOfProductsIsAskedForInEachGame) {
  for (int i = 0; i < 2000; ++i) {
    // Runs through 8 to 12: i = 4 gives 12, and i = 5 starts again at 8.
    const int targets = 8 + i % 5;
    const BingoBoard board(targets);
    ASSERT_EQ(std::set(board.numbers.begin(), board.numbers.end()).size(), 25u);
    ASSERT_LE(board.targetNumberQueue.size(), static_cast<std::size_t>(targets));
    const auto isAsked = [&](int number) {
      // Exactly one: 0 would leave the line impossible to finish, and 2 would ask for the same
      // number again.
      return std::count(board.targetNumberQueue.begin(), board.targetNumberQueue.end(), number) == 1;
    };
    for (const int place : board.winningLineIndices)
      ASSERT_TRUE(isAsked(board.numbers[static_cast<std::size_t>(place)]));
    for (const int target : board.targetNumberQueue) {
      ASSERT_FALSE(BingoBoard::factorsOf(target).empty());
      ASSERT_NE(std::find(board.numbers.begin(), board.numbers.end(), target), board.numbers.end());
    }
  }
}

class BingoTest : public RoundTest {
 protected:
  BingoTest() { EXPECT_TRUE(child.choose("Bingo") && ready()); }
  static const BingoMode& mode() { return *host().currentGameMode->get<BingoMode>(); }
  bool ready() {
    // A target alone isn't enough: while input is blocked, a tap would be lost.
    return driver.waitUntil([] { return mode().targetCell() && InputController::canInput(); });
  }
  int stars() {
    int found = 0;
    // activeSelf() adds 1 for each box whose card is showing, which is how a star is counted.
    for (const Ref<Object>& box : mode().boxes->children()) found += box->child("Card")->activeSelf();
    return found;
  }
};

TEST_F(BingoTest, AWrongNumberIsTriedAgainAndTheNextGameBeginsEmpty) {
  const Ref<Object> target = mode().targetCell(), instance = host().currentGameMode;
  child.answer(false);
  EXPECT_EQ(stars(), 0);
  EXPECT_EQ(mode().targetCell(), target);
  // Two taps on the same box must leave one star, not two.
  driver.tap(target->name());
  driver.tap(target->name());
  ASSERT_TRUE(ready());
  EXPECT_EQ(stars(), 1);
  ASSERT_TRUE(child.solve() && child.waitForNext());
  // A lower bound, since numbers outside the winning line may have been asked for too.
  EXPECT_GE(stars(), 5);
  ASSERT_TRUE(child.next() && ready());
  EXPECT_EQ(stars(), 0);
  // The next game reuses the same mode object, so the old stars have to be cleared; they don't go
  // away with it.
  EXPECT_EQ(host().currentGameMode, instance);
}

}  // namespace
