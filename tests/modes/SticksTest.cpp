// Counting where sticks cross: a child taps one crossing after another, or drags the answer sooner.
#include "engine/platform/Input.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Text.h"
#include "gameplay/Draggable.h"
#include "gameplay/LionSpineAnimationController.h"
#include "modes/learning/MultiplyByLines_Mode.h"
#include "tests/RoundTest.h"
#include "tools/play/Answers.h"

using namespace engine;

namespace {

class SticksTest : public RoundTest {
 protected:
  static std::string stored(const char* key) { return store().GetCurrentChildValueString(key); }
  static MultiplyByLines_Mode& mode() { return *host().currentGameMode->get<MultiplyByLines_Mode>(); }
  static std::vector<Ref<Object>> crossings() {
    std::vector<Ref<Object>> all = mode().IntersectionObject->parent()->children();
    std::erase(all, mode().IntersectionObject);
    return all;
  }
  bool isHandSeen() { return bool(driver.find("Hand_ClickParent")); }

  /// A round that isn't the first of this child, nor of this day.
  void begin() {
    store().SetCurrentChildValue("isModeMultiplyByLinesHelp", "1", true);
    preferences().set("Mode_4_Display_Session", 1);
    ASSERT_TRUE(child.choose("MultiplyByLines"));
  }
};

}  // namespace

TEST_F(SticksTest, TheFirstRoundIsCountedWithAHand) {
  ASSERT_TRUE(child.choose("MultiplyByLines"));
  EXPECT_EQ(mode().First_Number, 3);
  EXPECT_EQ(mode().Second_Number, 1);
  for (int count = 1; count <= 3; ++count) {
    ASSERT_TRUE(driver.waitUntil([&] { return isHandSeen() && InputController::canInput(); }, 3)) << count;
    countCrossings(driver, count);
    EXPECT_EQ(driver.get("IntersectionObject_" + std::to_string(count) + "_1/no-display/Text")
                  .get<Text>()
                  ->string(),
              std::to_string(count));
    EXPECT_FALSE(isHandSeen()) << count;
  }
  ASSERT_TRUE(child.waitForNext());
  EXPECT_EQ(driver.get("Result_Number/Text").get<Text>()->string(), "3");
  EXPECT_EQ(stored("isModeMultiplyByLinesHelp"), "1");
  EXPECT_EQ(stored("isModeMultiplyByLineFixEquation"), "");
  EXPECT_EQ(preferences().number("Mode_4_Display_Session", 0), 1);
  const pugi::xml_node line = store().getCurrentChildData("ReportData").first_child();
  EXPECT_STREQ(line.attribute("Equation").value(), "3 x 1 = 3");
  EXPECT_STREQ(line.attribute("ModeName").value(), "txt_multiply_by_lines");

  ASSERT_TRUE(child.next());
  const std::string pair =
      std::to_string(mode().First_Number) + "_" + std::to_string(mode().Second_Number) + ";";
  driver.wait(3);
  EXPECT_FALSE(isHandSeen()) << "it is known by now";
  child.answer(true);
  ASSERT_TRUE(child.waitForNext());
  EXPECT_EQ(stored("isModeMultiplyByLineFixEquation"), pair);
}

TEST_F(SticksTest, EachCrossingCountsOnceAndIsEasyToHit) {
  begin();
  const std::string first = "IntersectionObject_1_1";
  ASSERT_TRUE(driver.waitUntil([&] { return driver.find(first) && InputController::canInput(); }));
  // A small finger strays.
  const Vec2 beside = driver.middle(first) + Vec2{30, 30};
  driver.press(beside);
  EXPECT_EQ(mode().counted(), 1) << "at the touch";
  driver.release();
  driver.wait(0.05);
  driver.tap(first);
  EXPECT_EQ(mode().counted(), 1) << "too quick";
  driver.wait(0.6);
  mode().onDotClicked(driver.get(first));
  EXPECT_EQ(mode().counted(), 1) << "counted already";
  countCrossings(driver, mode().Final_Result);
  EXPECT_TRUE(child.waitForNext());
}

TEST_F(SticksTest, ATileEndsTheCounting) {
  begin();
  countCrossings(driver, 2);
  ASSERT_TRUE(child.waitForQuestion());
  child.answer(false);
  EXPECT_TRUE(driver.waitUntil([&] { return isHandSeen(); }, 9)) << "counting is still the way";
  driver.drag(tile(true), "Top-Panel/Result");
  driver.wait(1.6);
  mode().EnableDotPostionAfterClick();
  for (const Ref<Object>& crossing : crossings()) mode().onDotClicked(crossing);
  EXPECT_EQ(mode().counted(), 2);
  ASSERT_TRUE(child.waitForNext());
  const pugi::xml_node lines = store().getCurrentChildData("ReportData");
  EXPECT_EQ(std::distance(lines.begin(), lines.end()), 1);
  EXPECT_STREQ(lines.first_child().attribute("Retry").value(), "1");
}

TEST_F(SticksTest, ATileThatIsHeldWhenAllIsCountedLeavesTheNextRoundFree) {
  begin();
  countCrossings(driver, mode().Final_Result - 1);
  driver.wait(1);
  const std::string held = tile(true);
  driver.press(driver.middle(held));
  driver.moveTo(driver.middle(held) + Vec2{200, 0});
  // By the enter key
  mode().onDotClicked(crossings().back());
  driver.wait(0.1);
  driver.release();
  EXPECT_FALSE(host().isDragObject);
  EXPECT_FALSE(pending(mode(), "ShowAlphabets")) << "nothing is left to be done";
  ASSERT_TRUE(child.next());
  driver.drag(tile(true), "Top-Panel/Result");
  EXPECT_TRUE(child.waitForNext());
}

TEST_F(SticksTest, AnyNumberOfSticksFitsTheMat) {
  begin();
  const Placement& mat = driver.get("Main-Board/Mat").placement();
  for (int number = 0; number < 36; ++number) {
    const int across = number / 6 + 1, along = number % 6 + 1;
    SCOPED_TRACE(std::to_string(across) + " x " + std::to_string(along));
    for (const Ref<Object>& crossing : crossings()) destroyNow(*crossing);
    for (const char* panel : {"HorizontalLines", "VerticalLines"})
      for (const Ref<Object>& stick : driver.get(panel).children())
        if (stick->activeSelf()) destroyNow(*stick);
    mode().sticks->lay(across, along);
    mode().start(mode().sticks->findCrossings());
    driver.wait(0.2);
    const std::vector<Ref<Object>> all = crossings();
    ASSERT_EQ(static_cast<int>(all.size()), across * along);
    for (std::size_t i = 0; i < all.size(); ++i) {
      EXPECT_TRUE(mat.rect().contains(mat.fromScreen(all[i]->placement().toScreen().apply({}))));
      for (std::size_t j = 0; j < i; ++j) {
        const Vec2 apart = Finger::middle(*all[i]) - Finger::middle(*all[j]);
        EXPECT_GT(apart.length(), 36);
      }
    }
    for (const char* panel : {"HorizontalLines", "VerticalLines"})
      for (const Ref<Object>& stick : driver.get(panel).children()) {
        if (!stick->activeSelf()) continue;
        const Rect place = stick->placement().boundsIn(mat), room = mat.rect();
        EXPECT_TRUE(room.contains(place.min()) && room.contains(place.min() + place.size()));
      }
  }
}

TEST_F(SticksTest, TheBackKeyLeadsHomeFromEveryMomentAndZorbiToHisPlace) {
  // Seconds after the card was tapped: while sticks grow, while he leaves; and after all was counted
  const std::pair<bool, double> moments[] = {{false, 1},  {false, 5}, {false, 7.6}, {false, 8.4},
                                             {false, 10}, {true, 0},  {true, 0.8},  {true, 2}};
  store().SetCurrentChildValue("isModeMultiplyByLinesHelp", "1", true);
  for (const auto& [isCounted, seconds] : moments) {
    SCOPED_TRACE((isCounted ? "after the last count " : "after the card ") + std::to_string(seconds));
    driver.tap("Cards/MultiplyByLines");
    if (isCounted) {
      ASSERT_TRUE(child.solve());
    }
    driver.wait(seconds);
    bool wasIn = false;
    for (int i = 0; i < 40 && !(wasIn && top() == "MainScreen"); ++i) {
      driver.key(Key::Escape);
      driver.wait(0.4);
      wasIn |= top() == "GamePlay";
    }
    ASSERT_TRUE(child.waitForMenu());
    driver.wait(2);
    EXPECT_EQ(instances(), 0);
    EXPECT_FALSE(driver.find("Hand_ClickParent"));
    const Vec2 place = LionSpineAnimationController::Instance()->placement().anchoredPosition();
    EXPECT_EQ(place, (Vec2{100, 50}));
  }
}

TEST_F(SticksTest, TwoFingersAHiddenGameAndNextWithBackDoNoHarm) {
  begin();
  const std::string right = tile(true);
  const Vec2 home = driver.middle(right);
  driver.press(home);
  driver.moveTo(home + Vec2{200, 0});
  Finger(runtime(), 1).tap(driver.middle("IntersectionObject_1_1"));
  EXPECT_EQ(mode().counted(), 0) << "one finger at a time";
  runtime().setPaused(true);
  runtime().setPaused(false);
  driver.wait(0.5);
  driver.release();
  EXPECT_NEAR((driver.middle(right) - home).length(), 0, 1);
  ASSERT_TRUE(child.solve());
  goHomeDuringNext();
  EXPECT_EQ(instances(), 0);
  ASSERT_TRUE(child.choose("MultiplyByLines"));
}
