// Pairs of a multiplication and its product, on a mat.
#include <set>

#include "engine/platform/Preferences.h"
#include "engine/ui/Button.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "modes/fun/MemoryMatchCardsModeController.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

using Mode = MemoryMatchCardsModeController;

// Two pairs with one product, such as 2 x 6 and 3 x 4, would leave the set too small and the mat
// with two right answers for a card. Over 500 draws, first factors from 10 on must be absent at
// levels 1 and 5 and turn up at 6 and 40.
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

// Plays the matching game on real cards and uses isBusy() to learn when the board has dealt with a
// pair. The constructor waits for ready() only if the mode could be chosen, because mode() follows
// the current game mode. Tests ask firstOpenPair() for cards that belong together, and tell a
// found card by its button, which no longer reacts.
class PairsTest : public RoundTest {
 protected:
  PairsTest() { EXPECT_TRUE(child.choose("MemoryMatchCards") && ready()); }
  static Mode& mode() { return *host().currentGameMode->get<Mode>(); }
  bool ready() {
    return driver.waitUntil([] { return !mode().isBusy(); });
  }
  bool isSelected(const Ref<Object>& card) { return card->child("Selected")->activeSelf(); }
};

// The card has to light up while the finger is still down. Lifting it changes nothing, and only a
// second touch takes the choice back.
TEST_F(PairsTest, ACardIsChosenAtTheTouchAndASecondOneTakesItBack) {
  const Ref<Object> card = mode().firstOpenPair().first;
  driver.press(driver.middle(card->name()));
  driver.wait(0.02);
  EXPECT_TRUE(isSelected(card));
  driver.release();
  EXPECT_TRUE(isSelected(card));
  driver.tap(card->name());
  EXPECT_FALSE(isSelected(card));
}

// Two questions never make a pair, so tapping both is a sure mistake. The right pair is tapped
// before that mistake has been cleared away, and must still be taken.
TEST_F(PairsTest, AQuickChildsNextPairCountsWhileAWrongOneStillShakes) {
  std::vector<Ref<Object>> questions;
  for (const Ref<Object>& card : mode().gridRoot->children())
    if (card->get<MemoryMatchCardView>()->isQuestion) questions.push_back(card);
  // The second time with one of the cards that were wrong, before and while it shakes
  for (const double moment : {0.1, 0.6}) {
    // Asked anew each time, since the pair of the last pass is off the board by then.
    const auto [question, answer] = mode().firstOpenPair();
    driver.tap(question->name());
    driver.tap(questions.back()->name());
    driver.wait(moment);
    driver.tap(question->name());
    driver.tap(answer->name());
    EXPECT_TRUE(mode().isBusy());
    ASSERT_TRUE(ready());
    EXPECT_FALSE(question->get<Button>()->interactable()) << moment;
    // The last question served only as the wrong partner. It must end up open and unselected, or
    // it could not be matched later.
    EXPECT_TRUE(questions.back()->get<Button>()->interactable() && !isSelected(questions.back()));
  }
  driver.tap(questions.back()->name());

  // Who doesn't go on is shown the card that is missing.
  ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("Hand_ClickParent")); }, 12));
  // The hand hangs on the card it points to, so its parent is the missing half of the pair.
  driver.tap(driver.get("Hand_ClickParent").parent()->name());
  ASSERT_TRUE(ready());
  EXPECT_FALSE(questions.back()->get<Button>()->interactable()) << "this pair is gone";
  EXPECT_TRUE(child.solve() && child.waitForNext());
}

// The hand shows a whole pair, lighting the question and then the answer. If the child takes the
// question during the show, the answer goes dark again and the hand waits on it, rather than
// beginning anew.
TEST_F(PairsTest, TheHandGoesOnFromTheCardThatItShowed) {
  ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("HandHelp_Gameplay")); }, 12));
  const auto [question, answer] = mode().firstOpenPair();
  // First the question is lit, then both.
  ASSERT_TRUE(driver.waitUntil([&] { return isSelected(question); }, 4));
  EXPECT_FALSE(isSelected(answer));
  EXPECT_TRUE(driver.waitUntil([&] { return isSelected(answer) && isSelected(question); }, 2));
  driver.tap(question->name());
  EXPECT_FALSE(isSelected(answer));
  ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("Hand_ClickParent")); }, 2));
  EXPECT_EQ(driver.get("Hand_ClickParent").parent(), answer);
}

// Hides the mode at three moments after a pair was chosen, each with a new pair. Whatever was
// under way, the board has to become ready again and remain solvable.
TEST_F(PairsTest, ABoardThatWasHiddenIsFinishedAllTheSame) {
  for (const double moment : {0.1, 0.5, 1.0}) {
    const auto [question, answer] = mode().firstOpenPair();
    driver.tap(question->name());
    driver.tap(answer->name());
    driver.wait(moment);
    host().currentGameMode->setActive(false);
    driver.wait(1);
    host().currentGameMode->setActive(true);
    ASSERT_TRUE(ready()) << moment;
  }
  EXPECT_TRUE(child.solve() && child.waitForNext());
}

TEST_F(PairsTest, AllThatWasFoundIsShownUntilTheNextBoard) {
  ASSERT_TRUE(child.solve() && child.waitForNext());
  // Switching off and on makes the finished board show its pairs again. They must replace those
  // already there, not join them.
  host().currentGameMode->setActive(false);
  host().currentGameMode->setActive(true);
  ASSERT_TRUE(child.waitForNext());
  // Each pair leaves two cards, hence twice the number of pairs.
  EXPECT_EQ(mode().flight->children().size(), 2u * Mode::TotalPairs) << "each pair once";
  const Ref<AudioSource> music = BackgroundMusicController::Instance()->BackgroundSource;
  EXPECT_TRUE(driver.waitUntil([&] { return music->clip()->name() == "LevelCompleted"; }, 3));
  driver.tap("Next/NextButton");
  EXPECT_TRUE(driver.waitUntil([&] { return music->clip()->name() == "GamePlayMusic"; }, 3));
  ASSERT_TRUE(ready());
  EXPECT_TRUE(mode().flight->children().empty());
  EXPECT_EQ(mode().mainBoard->placement().scale().x, 1);
}

// The level read before each of the three boards is 1, 1 and 2: solving the first doesn't raise
// it, solving the second does. The boards follow one another in the same object, without the
// button.
TEST_F(PairsTest, TheNextBoardComesByItselfAndIsHarderAfterTheFirst) {
  const Ref<Object> instance = host().currentGameMode;
  for (const int level : {1, 2, 3}) {
    EXPECT_EQ(store().GetCurrentChildLevel("MemoryMatchCards_CurrentLevel", 1), std::max(1, level - 1));
    ASSERT_TRUE(child.solve());
    ASSERT_TRUE(driver.waitUntil([] { return !mode().isSolved(); }, 12)) << "nobody pressed Next";
    ASSERT_TRUE(ready());
    EXPECT_EQ(host().currentGameMode, instance);
  }
}

}  // namespace
