// Rows in a garden: how many, how many in each, how many in all.
#include <algorithm>

#include "engine/ui/Text.h"
#include "modes/fun/MultiplicationMatchModeController.h"
#include "tests/RoundTest.h"
#include "tools/play/ChildEars.h"

using namespace engine;

namespace {

using Mode = MultiplicationMatchModeController;

TEST(Arrays, TheTrayHoldsEachAnswerAndTheTwoPlotsDiffer) {
  for (int i = 0; i < 4000; ++i) {
    const bool isEasy = i % 2 == 0;
    const Mode::Questions questions = Mode::GenerateQuestions(isEasy);
    std::vector<int> tray = Mode::trayFor(questions);
    ASSERT_EQ(tray.size(), 8u);
    ASSERT_NE(questions[0].TotalObjects(), questions[1].TotalObjects());
    for (const Mode::Question& q : questions) {
      ASSERT_LE(q.TotalObjects(), isEasy ? 15 : 49);
      for (const int answer : {q.rowCount, q.objectsPerRow, q.TotalObjects()}) {
        const auto found = std::find(tray.begin(), tray.end(), answer);
        ASSERT_NE(found, tray.end());
        tray.erase(found);  // each needs its own
      }
    }
    // The others are no answers, and one is too large for any.
    std::vector<int> answers;
    for (const Mode::Question& q : questions)
      answers.insert(answers.end(), {q.rowCount, q.objectsPerRow, q.TotalObjects()});
    ASSERT_NE(tray[0], tray[1]);
    for (const int other : tray) ASSERT_EQ(std::count(answers.begin(), answers.end(), other), 0);
    ASSERT_GT(std::max(tray[0], tray[1]), *std::max_element(answers.begin(), answers.end()));
  }
}

class ArrayTest : public RoundTest {
 protected:
  ArrayTest() { EXPECT_TRUE(child.choose("MultiplicationMatch") && ready()); }
  static const Mode& mode() { return *host().currentGameMode->get<Mode>(); }
  bool ready() {
    return driver.waitUntil([] { return bool(mode().neededNumber()); });
  }
  /// On the tray; no factor is as large.
  static int largest() {
    int found = 0;
    for (const Ref<Object>& number : mode().numberTrayRoot->children())
      found = std::max(found, std::stoi(number->name().substr(4)));
    return found;
  }
  std::string text(const char* slot) { return driver.get(slot).child("Text")->get<Text>()->string(); }
};

TEST_F(ArrayTest, AWrongNumberLeavesTheBoxEmptyAndAnotherPlotMayComeFirst) {
  child.answer(false);
  ASSERT_TRUE(ready());
  EXPECT_EQ(text("Zone0/Slot0"), "");
  driver.tap("Zone1/Plot");
  child.answer(true);
  ASSERT_TRUE(ready());
  EXPECT_NE(text("Zone1/Slot0"), "");
  // What is written may be written anew.
  driver.tap("Zone1/Slot0");
  child.answer(false);
  ASSERT_TRUE(ready());
  EXPECT_EQ(text("Zone1/Slot0"), "");
  driver.tap("Zone1/Slot2");
  child.answer(true);
  ASSERT_TRUE(ready());
  EXPECT_NE(text("Zone1/Slot2"), "");
  // Two fingers at once write one number.
  const std::string number = mode().neededNumber()->name();
  driver.tap("Numbers/" + number);
  driver.tap("Numbers/" + number);
  ASSERT_TRUE(ready());
  EXPECT_EQ(text("Zone1/Slot0").empty() + text("Zone1/Slot1").empty(), 1);
  const Ref<Object> board = host().currentGameMode;
  ASSERT_TRUE(child.solve());
  EXPECT_TRUE(driver.waitUntil([&] { return host().currentGameMode != board; }, 15)) << "nobody pressed Next";
}

TEST_F(ArrayTest, TheHandLeadsThroughTheFirstEquation) {
  const auto hand = [&] { return bool(driver.find("Hand_ClickParent")); };
  const std::vector<Ref<Object>> rows = driver.get("Zone0/Plot").children();
  const std::size_t inRow = rows.front()->children().size();
  for (const std::size_t counted : {rows.size(), inRow, rows.size() * inRow}) {
    EXPECT_TRUE(driver.waitUntil(hand, 2)) << counted;
    EXPECT_EQ(mode().neededNumber()->name(), "Num_" + std::to_string(counted));
    child.answer(true);
  }
  EXPECT_FALSE(driver.waitUntil(hand, 10));
  EXPECT_TRUE(driver.waitUntil(hand, 10)) << "for those who need it";
}

TEST_F(ArrayTest, ZorbiEncouragesWhoWaitsAndNotWhoWrites) {
  ChildEars ears;
  for (int number = 0; number < 5; ++number) {
    driver.wait(4);
    child.answer(true);
    ASSERT_TRUE(ready());
  }
  EXPECT_FALSE(ears.heard("I believe in you"));
  driver.wait(16);
  EXPECT_TRUE(ears.heard("I believe in you"));
}

TEST_F(ArrayTest, HiddenAtAnyMomentItCanBePlayedOn) {
  const auto hide = [&](double after) {
    SCOPED_TRACE(after);
    driver.wait(after);
    host().currentGameMode->setActive(false);
    driver.wait(0.5);
    host().currentGameMode->setActive(true);
  };
  const Vec2 place = driver.middle("Zone0/Slot0");
  const auto tapNumber = [&](bool right) {
    ASSERT_TRUE(ready());
    std::string name = mode().neededNumber()->name();
    if (!right) name = "Num_" + std::to_string(largest());
    driver.tap("Numbers/" + name);
  };
  for (const double moment : {0., 0.2, 0.55}) {
    tapNumber(false);
    hide(moment);
  }
  ASSERT_TRUE(ready());
  EXPECT_NEAR((driver.middle("Zone0/Slot0") - place).length(), 0, 0.1);
  EXPECT_EQ(text("Zone0/Slot0"), "");
  while (!mode().isSolved()) {
    tapNumber(true);
    hide(0.1);
  }
  EXPECT_TRUE(child.next()) << "hidden before Next came";
}

}  // namespace
