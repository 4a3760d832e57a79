// The car race: what comes along the road, what the car touches, and what a tap does.
#include <gmock/gmock.h>

#include "core/GameUIController.h"
#include "engine/object/Random.h"
#include "engine/physics/Collider.h"
#include "modes/fun/CarMode_GamePlay.h"
#include "tests/RoundTest.h"
#include "tools/play/ChildEars.h"

using namespace engine;

namespace {

class RaceTest : public RoundTest {
 protected:
  CarMode_GamePlay& begin() {
    EXPECT_TRUE(child.choose("CarRacing"));
    return race();
  }
  static CarMode_GamePlay& race() { return *host().currentGameMode->get<CarMode_GamePlay>(); }
  static std::vector<Ref<CarRacingBubble>> bubbles() {
    return race().bubbleContainer->getAllBelow<CarRacingBubble>();
  }
  static float height() { return race().driver->placement().worldPosition().y; }
  /// Jumps when a wrong bubble in the lower lane is so far before the car, and gives that one.
  Ref<CarRacingBubble> jumpBefore(float way) {
    Ref<CarRacingBubble> wrong;
    const auto comes = [&] {
      for (const Ref<CarRacingBubble>& bubble : bubbles()) {
        const Vec2 place = bubble->placement().boundsIn(race().carParentRect->placement()).center();
        if (!bubble->IsCorrect && place.y < 200 && std::abs(place.x - way) < 15) wrong = bubble;
      }
      return bool(wrong);
    };
    EXPECT_TRUE(driver.waitUntil(comes, 120));
    driver.tap("Touch");
    return wrong;
  }
  /// Until a bubble has passed Zorbi, or is gone.
  bool letPass(const Ref<CarRacingBubble>& bubble) {
    return driver.waitUntil(
        [&] {
          return !bubble ||
                 bubble->placement().worldPosition().x < race().driver->placement().worldPosition().x - 3;
        },
        20);
  }
};

}  // namespace

TEST_F(RaceTest, EveryNumberCanBeMadeInFourWays) {
  using Pairs = std::vector<CarMode_GamePlay::Pair>;
  EXPECT_EQ(CarMode_GamePlay::GetOrderedFactorPairs(12), (Pairs{{2, 6}, {3, 4}, {4, 3}, {6, 2}}));
  EXPECT_EQ(CarMode_GamePlay::GetOrderedFactorPairs(16), (Pairs{{2, 8}, {4, 4}, {8, 2}}));
  EXPECT_EQ(CarMode_GamePlay::GetOrderedFactorPairs(13), Pairs{});
  begin();
  std::set<int> targets;
  for (int round = 0; round < 5; ++round) {
    EXPECT_GT(CarMode_GamePlay::GetOrderedFactorPairs(race().target()).size(), 3u);
    EXPECT_TRUE(targets.insert(race().target()).second) << "none comes again so soon";
    ASSERT_TRUE(child.solve());
    EXPECT_FALSE(driver.find("Next"));
    ASSERT_TRUE(child.waitForQuestion());
  }
}

TEST_F(RaceTest, RightAndWrongBubblesComeInTwoLanes) {
  engine::random().seed(5);
  begin();
  std::set<float> seen;  // their places along the road
  bool isLow = true;
  while (race().isRacing() && seen.size() < 10) {
    for (const Ref<CarRacingBubble>& bubble : bubbles()) {
      const Vec2 place = bubble->object().parent()->placement().anchoredPosition();
      if (!seen.insert(place.x).second) continue;
      EXPECT_EQ(bubble->A * bubble->B == race().target(), bubble->IsCorrect)
          << bubble->A << " × " << bubble->B;
      EXPECT_EQ(bubble->object().child("Text")->get<Text>()->string(),
                std::to_string(bubble->A) + " × " + std::to_string(bubble->B));
      EXPECT_LE(std::max(bubble->A, bubble->B), 12) << "the first numbers come out of the tables";
      EXPECT_EQ(place.y, isLow ? -117 : 150);
      isLow = !isLow;
    }
    EXPECT_LT(bubbles().size(), 12u);
    driver.wait(0.1);
  }
  EXPECT_GT(seen.size(), 4u);
  EXPECT_EQ(*seen.begin(), 650);
}

TEST_F(RaceTest, ATapLiftsTheCarAndBringsItBack) {
  begin();
  const float road = height();
  const Vec2 place = race().carParentRect->placement().anchoredPosition();
  driver.tap("Touch");
  EXPECT_TRUE(driver.waitUntil([&] { return height() > road + 2; }, 0.3));
  driver.tap("Touch");  // in the air
  EXPECT_TRUE(driver.waitUntil([&] { return height() <= road; }, 0.4));
  driver.wait(0.1);
  EXPECT_NEAR(height(), road, 0.01) << "one jump a tap";
  EXPECT_EQ(race().carParentRect->placement().anchoredPosition(), place);
}

TEST_F(RaceTest, TheUpperLaneWantsAJump) {
  begin();
  // The first comes low, the second high.
  ASSERT_TRUE(driver.waitUntil([] { return bubbles().size() > 1; }));
  const Ref<CarRacingBubble> low = bubbles()[0], high = bubbles()[1];
  ASSERT_TRUE(letPass(low));
  EXPECT_FALSE(low) << "nobody drives through a bubble";
  ASSERT_TRUE(letPass(high));
  EXPECT_TRUE(high && high->object().get<Collider>()->enabled());
}

TEST_F(RaceTest, AWrongBubbleFliesAwayAndNothingElseHappens) {
  begin();
  Ref<CarRacingBubble> touched;
  // The right ones may all be found before one comes.
  while (!touched) {
    ASSERT_TRUE(child.waitForQuestion());
    child.answer(false);
    for (const Ref<CarRacingBubble>& bubble : bubbles())
      if (!bubble->object().get<Collider>()->enabled() && !bubble->IsCorrect) touched = bubble;
  }
  driver.wait(1.3);
  EXPECT_FALSE(touched);
  EXPECT_TRUE(child.solve());
}

TEST_F(RaceTest, AJumpLeadsOverAWrongBubble) {
  begin();
  Ref<CarRacingBubble> wrong;
  // The last right one may be found meanwhile: then all bubbles go, and others come.
  do {
    wrong = jumpBefore(315);
    ASSERT_TRUE(letPass(wrong));
  } while (!wrong && !race().isRacing());
  EXPECT_TRUE(wrong) << "it hasn't burst";
  driver.wait(3);
  EXPECT_FALSE(wrong);
}

TEST_F(RaceTest, AHandShowsWhatToDoOnlyToThoseWhoWantIt) {
  for (const char* wanted : {"1", "0"}) {
    store().SetCurrentChildValue("IsHintShowEverytime", wanted, true);
    store().SetCurrentChildValue("CarRacingModeHelpCompleteStatus", "0", true);
    begin();
    EXPECT_EQ(store().GetCurrentChildValueInt("CarRacingModeHelpCompleteStatus"), 1);
    // It comes when there is something to jump for.
    const bool isShown = driver.waitUntil([&] { return bool(driver.find("hand_click")); }, 6);
    EXPECT_EQ(isShown, *wanted == '1');
    driver.tap("Touch");
    driver.wait(0.1);
    EXPECT_FALSE(driver.find("hand_click"));
    ASSERT_TRUE(child.leave());
  }
}

TEST_F(RaceTest, WhoNeverJumpsIsShownItSoon) {
  store().SetCurrentChildValue("CarRacingModeHelpCompleteStatus", "1", true);
  for (const std::uint32_t seed : {1u, 3u, 6u}) {
    SCOPED_TRACE(seed);
    engine::random().seed(seed);
    begin();
    EXPECT_TRUE(driver.waitUntil([&] { return bool(driver.find("hand_click")); }, 30));
    ASSERT_TRUE(child.leave());
  }
}

TEST_F(RaceTest, HiddenAndShownAgainItGoesOn) {
  begin();
  const std::function<void()> interruptions[] = {[] {
                                                   runtime().setPaused(true);
                                                   runtime().setPaused(false);
                                                 },
                                                 [this] {
                                                   race().object().setActive(false);
                                                   driver.wait(1);
                                                   race().object().setActive(true);
                                                 }};
  // In the middle of the race, and while the car comes and goes
  for (const double moment : {0.5, 1.5, 4.5})
    for (const auto& interrupt : interruptions) {
      ASSERT_TRUE(child.solve());
      driver.wait(moment);
      interrupt();
      ASSERT_TRUE(child.waitForQuestion());
    }
}

TEST_F(RaceTest, AWrongBubbleBurstsOnceTheCarIsBackOnTheRoad) {
  begin();
  Ref<CarRacingBubble> wrong;
  const float road = height();
  do {
    wrong = jumpBefore(415);  // it is there half a second later
    driver.waitUntil([&] { return !wrong || !wrong->object().get<Collider>()->enabled(); }, 5);
  } while (!wrong && !race().isRacing());
  ASSERT_TRUE(wrong);
  EXPECT_NEAR(height(), road, 25);
  driver.wait(1.5);
  EXPECT_FALSE(wrong);
}

TEST_F(RaceTest, NobodyEncouragesTheDriverFromBehind) {
  begin();
  const ChildEars ears;
  driver.wait(90);
  EXPECT_FALSE(ears.heard("You Can Do It") || ears.heard("I believe in you"));
}
