// Football, paper plane, blueberry ball, bench, tub and pear: both friends play there, and whoever is taken
// away leaves nothing behind.
#include <sstream>

#include "engine/ui/Graphic.h"
#include "tests/playareas/GardenFriends.h"
#include "tools/play/ChildEars.h"

namespace {

struct Toy {
  const char* name;
  /// A visit takes so many seconds.
  double length;
};

class GardenMomentsTest : public GardenFriends {
 protected:
  /// Somebody plays on a toy, so long already.
  void playOn(const char* where, CharacterName name, double time) {
    const Ref<GardenStateInfo> place = toy(driver, where);
    meet(name, lawns().fromScreen(place->placement().toScreen().apply({})).x);
    place->EnterState(who(name));
    driver.wait(time);
  }
};

class GardenBallsTest : public GardenFriends, public testing::WithParamInterface<Toy> {
 protected:
  /// What of a toy is seen, and how it lies, stands or leans.
  static std::string looks(const Object& toy) {
    std::ostringstream looks;
    const auto rounded = [](float number) { return std::lround(number * 20); };
    for (const Ref<engine::Graphic>& part : toy.getAllBelow<engine::Graphic>()) {
      const engine::Rect place = part->placement().boundsIn(toy.placement());
      looks << part->object().name() << ' ' << rounded(place.x) << ' ' << rounded(place.y) << ' '
            << rounded(place.width) << ' ' << rounded(place.height) << '\n';
    }
    return looks.str();
  }
  void expectToLookLike(const Object& toy, const std::string& before) {
    EXPECT_TRUE(driver.waitUntil([&] { return looks(toy) == before; }, 5)) << before << "\nis now\n"
                                                                           << looks(toy);
  }
};

TEST_P(GardenBallsTest, BothPlayThereAndLeaveItAsItWas) {
  const Object& toy = driver.get(GetParam().name);
  const std::string before = looks(toy);
  expectToPlayOn(GetParam().name);
  expectToLookLike(toy, before);
}

TEST_P(GardenBallsTest, TheChildMayTakeThemAwayAtAnyMoment) {
  const Object& toy = driver.get(GetParam().name);
  const std::string before = looks(toy);
  expectToComeAwayFrom(GetParam().name, GetParam().length);
  expectToLookLike(toy, before);
}

INSTANTIATE_TEST_SUITE_P(All, GardenBallsTest,
                         testing::Values(Toy{"FootBall", 6}, Toy{"Carpet", 6}, Toy{"BouncyBall", 6.5},
                                         Toy{"Bench", 19}, Toy{"Tube", 12.5}, Toy{"WoobleToy", 9.5}),
                         [](const auto& toy) { return std::string(toy.param.name); });

TEST_F(GardenMomentsTest, WhoIsTakenFromItsMiddleTakesItsEffectsAlong) {
  struct Case {
    const char* toy;
    double moment;
    /// Seen then, and no more when he is away.
    const char* seen;
  };
  for (const CharacterName name : both)
    for (const Case& one : {Case{"Bench", 8, "Zorbi_Zzz"}, Case{"WoobleToy", 6, "ZorbiDizziness"},
                            Case{"Carpet", 3.5, "Carpet/PaperPlane"}}) {
      playOn(one.toy, name, one.moment);
      EXPECT_TRUE(driver.find(one.seen)) << one.seen;
      lift(name, engine::window().size() * .5f, .1);
      EXPECT_FALSE(driver.find(one.seen)) << one.seen;
      driver.release();
      expectToStand(one.toy);
    }
}

TEST_F(GardenMomentsTest, ThreeTouchesAndAShotAlsoAfterAnInterruptedGame) {
  playOn("FootBall", CharacterName::Zorbi, 1.3);  // two touches
  lift(CharacterName::Zorbi, engine::window().size() * .5f);
  driver.release();
  expectToStand("football");
  ChildEars ears;
  playOn("FootBall", CharacterName::Pemmi, 2);
  EXPECT_TRUE(ears.heard("Ball_Bounce"));
  EXPECT_FALSE(ears.heard("Ball_Kick"));
  driver.wait(.5);
  EXPECT_TRUE(ears.heard("Ball_Kick"));
}

TEST_F(GardenMomentsTest, ThePearIsKickedThenPunchedAndAlwaysSwingsBack) {
  const engine::Placement& body = driver.get("WoobleToy/wobble-body").placement();
  const auto lean = [&] { return std::remainder(body.rotation().z, 360.f); };
  for (const char* const shout : {"Zo_Kick_Left_kung_fu", "Zo_punch_Left_kung_fu", "Zo_Kick_Left_kung_fu"}) {
    ChildEars ears;
    playOn("WoobleToy", CharacterName::Zorbi, 1);
    EXPECT_TRUE(driver.waitUntil([&] { return lean() < -15; }, 3)) << "away from him";
    EXPECT_TRUE(ears.heard(shout));
    EXPECT_TRUE(driver.waitUntil([&] { return lean() > 25; }, 4)) << "into his face";
    expectToStand("pear");
  }
}

}  // namespace
