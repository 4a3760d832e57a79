// Pairs of a multiplication and its product, on a mat.
#include <set>

#include "engine/platform/Preferences.h"
#include "modes/fun/MemoryMatchCardsModeController.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

using Mode = MemoryMatchCardsModeController;

// Repeats the draw because one lucky board proves little. A set drops equal products, so its size
// falls short of the number of pairs when two agree. Levels 5 and 6 lie on both sides of the
// limit: up to 5 no first factor may reach 10 in 500 boards, from 6 on at least one must.
TEST(Pairs, NoProductIsThereTwiceAndLargeFactorsComeLate) {
  for (const int level : {1, 5, 6, 40}) {
    SCOPED_TRACE(level);
    bool hasLarge = false;
    for (int i = 0; i < 500; ++i) {
      std::set<int> products;
      for (const auto& [first, second] : Mode::GenerateUniquePairs(level)) {
        products.insert(first * second);
        hasLarge |= first >= 10;
      }
      ASSERT_EQ(products.size(), static_cast<std::size_t>(Mode::TotalPairs));
    }
    EXPECT_EQ(hasLarge, level > 5);
  }
}

class PairsTest : public RoundTest {
 protected:
  PairsTest() {
    // This flag is static and outlives a round, so it is reset to let each test begin alike.
    Mode::sessionWarmupShown = false;
    EXPECT_TRUE(child.choose("MemoryMatchCards") && ready());
  }
  // Looked up anew at each call, so no reference is kept from one board to the next.
  static Mode& mode() { return *host().currentGameMode->get<Mode>(); }
  bool ready() {
    return driver.waitUntil([] { return !mode().isInputLocked(); });
  }
  bool isSelected(const Ref<Object>& card) { return card->child("Selected")->activeSelf(); }
};

TEST_F(PairsTest, ASecondTapTakesACardBackAndTapsWhileCardsAreJudgedCountForNothing) {
  const auto [question, answer] = mode().firstOpenPair();
  driver.tap(question->name());
  EXPECT_TRUE(isSelected(question));
  driver.tap(question->name());
  EXPECT_FALSE(isSelected(question));
  child.answer(false);
  driver.tap(question->name());
  driver.tap(answer->name());
  // Sweeps over the whole board before waiting, while the pair is still being judged.
  for (const Ref<Object>& card : mode().gridRoot->children()) driver.tap(card->name());
  ASSERT_TRUE(ready());
  EXPECT_NE(mode().firstOpenPair().first, question) << "this pair is gone";
  int left = 0;
  // Cards that were taken stay among the children but shrink, so they are counted by scale.
  for (const Ref<Object>& card : mode().gridRoot->children()) left += card->placement().scale().x > 0.5f;
  EXPECT_EQ(left, 10);
}

TEST_F(PairsTest, TheNextBoardComesByItselfAndIsHarderAfterTheFirst) {
  const Ref<Object> instance = host().currentGameMode;
  for (const int level : {1, 2, 3}) {
    // The stored level lags behind: the three passes expect 1, 1 and 2, so solving the first board
    // doesn't raise it.
    EXPECT_EQ(preferences().number("MemoryMatchCards_CurrentLevel", 1), std::max(1, level - 1));
    ASSERT_TRUE(child.solve());
    ASSERT_TRUE(driver.waitUntil([] { return !mode().isSolved(); }, 12)) << "nobody pressed Next";
    ASSERT_TRUE(ready());
    EXPECT_EQ(host().currentGameMode, instance);
  }
}

}  // namespace
