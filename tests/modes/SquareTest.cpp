// The multiplication square.
#include "engine/object/Random.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Text.h"
#include "modes/puzzle/GameController.h"
#include "tests/RoundTest.h"
#include "tools/play/ChildEars.h"

using namespace engine;

namespace {

class SquareTest : public RoundTest {
 protected:
  SquareTest() { EXPECT_TRUE(child.choose("MultiplySquare")); }
  static GameController& square() { return *host().currentGameMode->get<GameController>(); }
  std::string text(int box) {
    return driver.get("Boxes/Box" + std::to_string(box) + "/Text").get<Text>()->string();
  }
  /// The bed that is asked for; none of the others shows anything but its number.
  int asked() {
    const Vec2 glow = driver.get("Boxes/Glow").placement().anchoredPosition();
    for (const int bed : {1, 2, 4, 5})
      if (driver.get("Boxes/Box" + std::to_string(bed)).placement().anchoredPosition() == glow) return bed;
    return 0;
  }
};

TEST_F(SquareTest, EachPuzzleCanBeWorkedOutFromWhatStandsThere) {
  store().SetCurrentChildValue("MultiplySquareHintHelpCompleteStatus", "1", false);
  for (int i = 0; i < 500; ++i) {
    square().GenerateNewPuzzle();
    int known = 0, shown = 0;
    for (const int bed : {1, 2, 4, 5})
      if (const std::string number = text(bed); !number.empty() && number != "?") known = bed, ++shown;
    ASSERT_EQ(shown, 1);
    ASSERT_NE(known + asked(), 6) << "the one across has no row or column with a number";
    const int factor = std::stoi(text(known));
    for (const int product : {known <= 2 ? 3 : 6, known == 1 || known == 4 ? 7 : 8})
      ASSERT_EQ(std::stoi(text(product)) % factor, 0);
  }
}

TEST_F(SquareTest, AnotherBedCanBeChosenAndAnOldAnswerLeavesANewPuzzleAlone) {
  store().SetCurrentChildValue("MultiplySquareHintHelpCompleteStatus", "1", false);
  const int before = asked();
  const std::string mark = text(before);
  driver.key(Key::H);
  EXPECT_EQ(text(before), mark) << "a tablet has no such keys";
  settings().set("keyboard", "yes");
  driver.key(Key::R);
  const int first = asked();
  for (const int bed : {1, 2, 4, 5})
    if (bed != first && text(bed).empty()) {
      driver.tap("Boxes/Box" + std::to_string(bed));
      EXPECT_EQ(asked(), bed);
      break;
    }
  // What belongs into the one across can't be worked out yet.
  driver.tap("Boxes/Box" + std::to_string(first));
  child.answer(true);
  driver.key(Key::R);
  const int now = asked();
  driver.wait(2);
  EXPECT_EQ(asked(), now);
  EXPECT_EQ(text(now), "?");
  driver.key(Key::H);
  for (const int bed : {1, 2, 4, 5}) EXPECT_GE(std::stoi(text(bed)), 2);
}

TEST_F(SquareTest, WhoAnswersAtOnceIsNotToldWhatToDoAtTheNextSquare) {
  const ChildEars ears;
  ASSERT_TRUE(child.solve() && child.next());
  driver.wait(4);
  EXPECT_FALSE(ears.heard("SolveThePuzzleSound"));
}

TEST_F(SquareTest, TheHandOfTheSecondRoundPointsAtABedThatCanBeWorkedOut) {
  for (int seed = 0; seed < 8; ++seed) {
    SCOPED_TRACE(seed);
    ASSERT_TRUE(child.leave());
    store().SetCurrentChildValue("GamePlayStarted", "1", false);
    engine::random().seed(static_cast<std::uint32_t>(seed));
    ASSERT_TRUE(child.choose("MultiplySquare"));
    int known = 0;
    for (const int bed : {1, 2, 4, 5})
      if (const std::string number = text(bed); !number.empty() && number != "?") known = bed;
    const Ref<Object> shown = driver.get("Hand_ClickParent").parent();
    EXPECT_NE("Box" + std::to_string(6 - known), shown->name());
  }
}

}  // namespace
