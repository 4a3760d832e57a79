// The balloon stand: he pops the first balloon, the child the others, and whatever happens, there are new
// ones.
#include "engine/physics/Collider.h"
#include "playareas/garden/activities/Balloons.h"
#include "tests/playareas/GardenFriends.h"
#include "tools/play/ChildEars.h"

namespace {

constexpr const char* stand = "BallonStand";
constexpr int allOfThem = 13;

class BalloonStandTest : public GardenFriends {
 protected:
  Ref<Balloons> balloons = driver.get(stand).get<Balloons>();
  bool isOpen() const { return driver.get(stand).get<engine::Collider>()->enabled(); }

  void send(CharacterName name) {
    meet(name, 1190);
    toy(driver, stand)->EnterState(who(name));
  }
  bool waitForPin() {
    return driver.waitUntil([&] { return balloons->left() == allOfThem - 1; }, 8);
  }
  /// Touches one after the other, from the nearest on, until so many are left.
  void pop(int until) {
    driver.wait(.4);  // until the child may
    for (int tries = 0; balloons->left() > until && tries < 60; ++tries) {
      const std::vector<Ref<Object>> all = balloons->Ballons->children();
      for (const Ref<Object>& one : all)
        if (one && one->activeSelf() && !one->name().starts_with("balloon_Pop")) {
          driver.press(Finger::middle(*one->children().front()));
          driver.release();
          break;
        }
      driver.wait(.15);
    }
    EXPECT_EQ(balloons->left(), until);
  }
  void expectNewOnes(const std::string& after) {
    EXPECT_FALSE(isOpen()) << after << ": nobody begins with an empty stand";
    EXPECT_TRUE(driver.waitUntil([&] { return isOpen(); }, 20)) << after;
    EXPECT_EQ(balloons->left(), allOfThem) << after;
  }
};

TEST_F(BalloonStandTest, TheLastBalloonIsAFeast) {
  for (const CharacterName name : both) {
    send(name);
    ASSERT_TRUE(waitForPin());
    pop(1);
    driver.wait(1);
    const ChildEars ears;
    pop(0);
    EXPECT_TRUE(driver.find("Balloons_Gone"));
    driver.wait(1);
    EXPECT_TRUE(ears.heard("Balloons_Gone"));
    EXPECT_TRUE(ears.heard(name == CharacterName::Zorbi ? "Yahoo_2" : "PM_Yahoo_2"));
    expectToStand("the last balloon");
    EXPECT_EQ(line(who(name)), "Layer2");
    expectNewOnes("the last balloon");
  }
}

TEST_F(BalloonStandTest, WhoeverForgetsThemFindsNewOnes) {
  send(CharacterName::Pemmi);
  ASSERT_TRUE(waitForPin());
  driver.wait(8);
  EXPECT_EQ(balloons->left(), allOfThem - 1) << "there is time";
  EXPECT_TRUE(driver.waitUntil([&] { return balloons->left() == 0; }, 12));
  expectToStand("forgotten");
  expectNewOnes("forgotten");
}

TEST_F(BalloonStandTest, TheyAreAllThereWhenTheGardenComesBack) {
  send(CharacterName::Zorbi);
  ASSERT_TRUE(waitForPin());
  pop(5);
  Object& garden = driver.get(gardenScreen);
  garden.setActive(false);
  driver.wait(1);
  garden.setActive(true);
  driver.wait(2);
  EXPECT_TRUE(isOpen());
  EXPECT_EQ(balloons->left(), allOfThem);
  meet(CharacterName::Zorbi, 1190);
  expectToStand("away");
}

TEST_F(BalloonStandTest, BalloonsAreOnlyPoppedWhereSomebodyPlays) {
  meet(CharacterName::Zorbi, 1500);
  driver.press(driver.middle("Balloons/plum/balloon-plum"));
  driver.release();
  driver.wait(1);
  EXPECT_EQ(balloons->left(), allOfThem);
}

TEST_F(BalloonStandTest, TheChildMayTakeThemAwayAtAnyMoment) {
  for (double moment = .1; moment < 16; moment += 1.7) {
    const CharacterName name = both[static_cast<int>(moment * 10) % 2];
    send(name);
    driver.wait(moment);
    const bool hasBegun = balloons->left() < allOfThem;
    // Away from all toys, or he plays again
    lift(name, at({975, -250}));
    EXPECT_TRUE(isHeld(who(name))) << moment;
    driver.wait(.5);  // until he hangs still
    driver.release();
    expectToStand(stand);
    if (hasBegun) expectNewOnes("taken away after " + std::to_string(moment));
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(balloons->left(), allOfThem);
  }
}

}  // namespace
