// Rows in a garden: how many, how many in each, how many in all.
#include <algorithm>

#include "engine/ui/Text.h"
#include "modes/fun/MultiplicationMatchModeController.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

using Mode = MultiplicationMatchModeController;

// Even rounds make easy questions, with totals up to 15, and odd rounds the others, up to 49, so
// each kind gets 2000 boards.
TEST(Arrays, TheTrayHoldsEachAnswerAndTheTwoPlotsDiffer) {
  for (int i = 0; i < 4000; ++i) {
    const bool isEasy = i % 2 == 0;
    const Mode::Questions questions = Mode::GenerateQuestions(isEasy);
    std::vector<int> tray = Mode::trayFor(questions);
    ASSERT_EQ(tray.size(), 8u);
    ASSERT_NE(questions[0].TotalObjects(), questions[1].TotalObjects());
    for (const Mode::Question& q : questions) {
      ASSERT_LE(q.TotalObjects(), isEasy ? 15 : 49);
      // Plots of 2 by 3 and 2 by 4 need 2, 3, 6, 2, 4 and 8, so the tray must hold two 2s. Taking
      // out each number found keeps one 2 from serving twice.
      for (const int answer : {q.rowCount, q.objectsPerRow, q.TotalObjects()}) {
        const auto found = std::find(tray.begin(), tray.end(), answer);
        ASSERT_NE(found, tray.end());
        tray.erase(found);  // each needs its own
      }
    }
  }
}

class ArrayTest : public RoundTest {
 protected:
  // EXPECT, because the ASSERT macros return from the function, which a constructor doesn't allow.
  // ready() is only tried once the mode has been chosen.
  ArrayTest() { EXPECT_TRUE(child.choose("MultiplicationMatch") && ready()); }
  static const Mode& mode() { return *host().currentGameMode->get<Mode>(); }
  bool ready() {
    return driver.waitUntil([] { return bool(mode().neededNumber()); });
  }
  std::string text(const char* slot) { return driver.get(slot).child("Text")->get<Text>()->string(); }
};

TEST_F(ArrayTest, AWrongNumberLeavesTheBoxEmptyAndAnotherPlotMayComeFirst) {
  child.answer(false);
  ASSERT_TRUE(ready());
  EXPECT_EQ(text("Zone0/Slot0"), "");
  driver.tap("Zone1/Slot2");
  child.answer(true);
  ASSERT_TRUE(ready());
  EXPECT_NE(text("Zone1/Slot2"), "");
  // Two fingers at once write one number.
  const std::string number = mode().neededNumber()->name();
  driver.tap("Numbers/" + number);
  driver.tap("Numbers/" + number);
  ASSERT_TRUE(ready());
  // Each empty() counts as 0 or 1. One box filled gives 1 + 0 = 1; had the second tap written as
  // well, the sum would be 0.
  EXPECT_EQ(text("Zone1/Slot0").empty() + text("Zone1/Slot1").empty(), 1);
  const Ref<Object> board = host().currentGameMode;
  ASSERT_TRUE(child.solve());
  // The test taps nothing after solving, so a different board within the time limit shows that the
  // game went on by itself.
  EXPECT_TRUE(driver.waitUntil([&] { return host().currentGameMode != board; }, 15)) << "nobody pressed Next";
}

}  // namespace
