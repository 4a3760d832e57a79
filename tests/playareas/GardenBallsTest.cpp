// Football, paper plane, blueberry ball, bench, tub and pear: both friends play there, and whoever is taken
// away leaves nothing behind.
#include <sstream>

#include "engine/physics/Collider.h"
#include "engine/ui/Graphic.h"
#include "tests/playareas/GardenFriends.h"
#include "tools/play/ChildEars.h"

namespace {

struct Toy {
  const char* name;
  /// A visit takes so many seconds.
  double length;
};
constexpr Toy toys[] = {{"FootBall", 6}, {"Carpet", 6},  {"BouncyBall", 6.6},
                        {"Bench", 19},   {"Tube", 12.6}, {"WoobleToy", 9.6}};

class GardenBallsTest : public GardenFriends {
 protected:
  /// Lets somebody go over a toy, while the other is far away, and gives him time to play.
  void letPlay(CharacterName name, const char* where, double time) {
    driver.wait(.6);  // until the garden stands still
    const Object& place = driver.get(where);
    const float x = lawns().fromScreen(place.placement().toScreen().apply({})).x;
    for (const CharacterName other : both)
      if (other != name) meet(other, x > 1000 ? x - 900 : x + 900);
    meet(name, x);
    const Vec2 middle = place.get<engine::Collider>()->outline().bounds().center();
    lift(name, engine::canvases().toPixels(middle * engine::Placement::unitsPerWorld));
    driver.release();
    EXPECT_FALSE(toy(driver, where)->IsactivityFree()) << where;
    driver.wait(time);
  }
  /// Down to the path, where no toy is near.
  void takeAway(CharacterName name) { lift(name, {engine::window().size().x / 2, 20}, .2); }

  /// What of a toy is seen, and how it lies, stands or leans.
  static std::string looks(const Object& toy) {
    std::ostringstream looks;
    const auto rounded = [](float number) { return std::lround(number * 20); };
    for (const Ref<engine::Graphic>& part : toy.getAllBelow<engine::Graphic>()) {
      const engine::Rect place = part->placement().boundsIn(toy.placement());
      if (place.width > 0)
        looks << part->object().name() << ' ' << rounded(place.x) << ' ' << rounded(place.y) << ' '
              << rounded(place.width) << ' ' << rounded(place.height) << '\n';
    }
    return looks.str();
  }
  void expectToLookLike(const std::string& before, const Object& toy) {
    EXPECT_TRUE(driver.waitUntil([&] { return looks(toy) == before; }, 5)) << toy.name() << " was\n"
                                                                           << before << "and is now\n"
                                                                           << looks(toy);
  }
};

TEST_F(GardenBallsTest, BothPlayThereAndLeaveEverythingAsItWas) {
  for (const auto& [where, length] : toys) {
    const Object& place = driver.get(where);
    const std::string before = looks(place);
    const auto touchable = [&] {
      const auto parts = place.getAllBelow<engine::Graphic>(engine::Inactive::Include);
      return std::count_if(parts.begin(), parts.end(), [](const auto& part) { return part->takesTouches(); });
    };
    const auto touched = touchable();
    for (const CharacterName name : both) {
      letPlay(name, where, length * .8);
      EXPECT_FALSE(toy(driver, where)->IsactivityFree()) << where;
      expectToStand(where, length * .5);
      EXPECT_TRUE(toy(driver, where)->IsactivityFree()) << where;
      EXPECT_EQ(line(who(name)), place.parent()->name());
      expectToLookLike(before, place);
      EXPECT_EQ(touchable(), touched) << where;
    }
  }
}

TEST_F(GardenBallsTest, TheChildMayTakeThemAwayAtAnyMoment) {
  for (const auto& [where, length] : toys) {
    const Object& place = driver.get(where);
    const std::string before = looks(place);
    int visits = 0;
    for (double moment = .1; moment < length; moment += 1.1) {
      const CharacterName name = both[++visits % 2];
      letPlay(name, where, moment);
      // While he leaps, a finger goes through him, and might carry away the flowers behind him.
      if (who(name).CharacterTransform().get<GrabArea>()->takesTouches()) {
        takeAway(name);
        EXPECT_TRUE(isHeld(who(name))) << where << " after " << moment;
        EXPECT_TRUE(toy(driver, where)->IsactivityFree()) << where << " after " << moment;
        driver.release();
      }
      expectToStand(where);
      expectToLookLike(before, place);
    }
  }
}

TEST_F(GardenBallsTest, WhoIsTakenFromItsMiddleTakesItsEffectsAlong) {
  struct Case {
    const char* toy;
    double moment;
    /// Seen then, and no more when he is away.
    const char* seen;
  };
  for (const CharacterName name : both)
    for (const Case& one : {Case{"Bench", 8, "Zorbi_Zzz"}, Case{"WoobleToy", 6, "ZorbiDizziness"},
                            Case{"Carpet", 3.5, "Carpet/PaperPlane"}}) {
      letPlay(name, one.toy, one.moment);
      EXPECT_TRUE(driver.find(one.seen)) << one.seen;
      takeAway(name);
      EXPECT_FALSE(driver.find(one.seen)) << one.seen;
      driver.release();
      expectToStand(one.toy);
    }
}

TEST_F(GardenBallsTest, ThePlaneLiesThereUntilHeHasTakenIt) {
  const Object& plane = driver.get("Carpet/PlaneShadow");
  ChildEars ears;
  for (const double moment : {.3, 1.6}) {
    letPlay(CharacterName::Zorbi, "Carpet", moment);
    EXPECT_EQ(plane.activeSelf(), moment < 1);
    takeAway(CharacterName::Zorbi);
    EXPECT_EQ(ears.heard("Ball_Appear_1"), moment > 1) << "out of a puff";
    driver.release();
    expectToStand("carpet");
    EXPECT_EQ(plane.placement().scale().x, 1);
  }
}

TEST_F(GardenBallsTest, ThreeTouchesAndAShotAlsoAfterAnInterruptedGame) {
  letPlay(CharacterName::Zorbi, "FootBall", 1.3);  // two touches
  takeAway(CharacterName::Zorbi);
  driver.release();
  expectToStand("football");
  ChildEars ears;
  letPlay(CharacterName::Pemmi, "FootBall", 2);
  EXPECT_TRUE(ears.heard("Ball_Bounce"));
  EXPECT_FALSE(ears.heard("Ball_Kick"));
  driver.wait(.5);
  EXPECT_TRUE(ears.heard("Ball_Kick"));
}

TEST_F(GardenBallsTest, ThePearIsKickedThenPunchedAndAlwaysSwingsBack) {
  const engine::Placement& pear = driver.get("WoobleToy/wobble-body").placement();
  const auto lean = [&] { return std::remainder(pear.rotation().z, 360.f); };
  for (const char* const shout : {"Zo_Kick_Left_kung_fu", "Zo_punch_Left_kung_fu", "Zo_Kick_Left_kung_fu"}) {
    ChildEars ears;
    letPlay(CharacterName::Zorbi, "WoobleToy", 1);
    EXPECT_TRUE(driver.waitUntil([&] { return lean() < -15; }, 3)) << "away from him";
    EXPECT_TRUE(ears.heard(shout));
    EXPECT_TRUE(driver.waitUntil([&] { return lean() > 25; }, 4)) << "into his face";
    expectToStand("pear");
  }
}

}  // namespace
