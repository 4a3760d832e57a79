// The feast between two rounds.
#include "tests/RoundTest.h"

#include "engine/platform/Preferences.h"
#include "engine/ui/Image.h"
#include "gameplay/LionSpineAnimationController.h"
#include "tools/play/ChildEars.h"

using namespace engine;

namespace {

class GoodJobTest : public RoundTest {
 protected:
  /// Until the feast begins.
  void earn() {
    ASSERT_TRUE(child.choose("Multiplication"));
    own = lion().anchoredPosition();
    ASSERT_TRUE(child.earn("GoodJob"));
    ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("Main-Board/good_job")); }));
  }
  static Placement& lion() { return LionSpineAnimationController::Instance()->placement(); }
  bool isSeen(std::string_view path) const { return bool(driver.find(path)); }

  Vec2 own;
};

}  // namespace

TEST_F(GoodJobTest, ZorbiLeapsOntoThePodiumAndGoesOnWithTheChild) {
  earn();
  driver.wait(1.5);
  const Vec3 feet =
      LionSpineAnimationController::Instance()->LionSpineSkeletonAnimation->placement().worldPosition();
  const Vec3 top = driver.get("Main-Board/Zorbi").placement().worldPosition();
  EXPECT_NEAR(feet.x, top.x, 0.01);
  EXPECT_NEAR(feet.y, top.y, 0.01);
  ASSERT_TRUE(child.next());
  EXPECT_EQ(lion().anchoredPosition(), own);
  EXPECT_FALSE(isSeen("GoodJob"));
}

TEST_F(GoodJobTest, WhoLeavesInTheMiddleFindsEverythingInItsPlace) {
  earn();
  driver.wait(0.8);
  driver.key(Key::Escape);
  driver.key(Key::Escape);
  const ChildEars ears;
  ASSERT_TRUE(driver.waitUntil([] { return top() == "MainScreen" && InputController::canInput(); }));
  EXPECT_FALSE(ears.heard("Good Job")) << "it was about to be said";
  ASSERT_TRUE(child.choose("Multiplication"));
  EXPECT_EQ(lion().anchoredPosition(), own);
}

TEST_F(GoodJobTest, ABalloonPopsWhenItIsTouchedAndOnlyOnce) {
  earn();
  const Ref<Object> balloon = driver.get("Heart/Skin");
  const int parts = static_cast<int>(balloon->parent()->childCount());
  driver.press(driver.middle("Heart/Skin"));
  driver.wait(0.15);
  EXPECT_EQ(balloon->get<Image>()->colour().a, 0) << "before the finger is lifted";
  driver.release();
  driver.tap("Heart/Skin");
  EXPECT_EQ(balloon->parent()->childCount(), parts + 1) << "one burst";
  EXPECT_EQ(store().GetCurrentChildValueInt("IsShownHandAnimation_Goodjob"), 1);
}

TEST_F(GoodJobTest, TheFriendsFeelAFinger) {
  earn();
  driver.wait(5);
  const struct {
    const char* reach;
    Ref<Object> body;
  } friends[] = {{"Tumbo/Reach", driver.get("Main-Board/Tumbo")},
                 {"Pemmi/Reach", driver.get("Main-Board/Pemmi")},
                 {"Main-Board/Zorbi/Reach",
                  LionSpineAnimationController::Instance()->LionSpineSkeletonAnimation->object()}};
  for (const auto& [reach, body] : friends) {
    driver.tap(reach);
    driver.wait(0.1);
    EXPECT_NE(body->placement().scale().x, 1) << reach;
    driver.wait(1);
    EXPECT_EQ(body->placement().scale().x, 1) << reach;
  }
}

TEST_F(GoodJobTest, AHandPointsAtABalloonUntilTheChildKnows) {
  struct Case {
    int feasts, popped, poppedInSecond;
    bool shows;
  };
  ASSERT_TRUE(child.choose("Multiplication"));
  for (const Case& c :
       {Case{0, 0, 0, true}, {3, 0, 0, true}, {1, 1, 0, false}, {2, 1, 0, true}, {2, 1, 1, false}}) {
    store().SetCurrentChildValue("Goodjob_HandAnima_Count", std::to_string(c.feasts), false);
    store().SetCurrentChildValue("IsShownHandAnimation_Goodjob", std::to_string(c.popped), false);
    store().SetCurrentChildValue("IsPopBalloonInSecondShow", std::to_string(c.poppedInSecond), false);
    ASSERT_TRUE(child.earn("GoodJob"));
    ASSERT_TRUE(child.waitForNext());
    EXPECT_FALSE(isSeen("Main-Board/Hand"));
    driver.wait(2.4);
    EXPECT_EQ(isSeen("Main-Board/Hand"), c.shows) << c.feasts << c.popped << c.poppedInSecond;
    ASSERT_TRUE(child.next());
  }
}
