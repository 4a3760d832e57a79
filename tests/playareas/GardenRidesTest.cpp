// The car and the scooter carry a friend through the garden, the horse rocks him. A ride ends well however it
// ends.
#include "playareas/garden/activities/GardenRide.h"

#include "core/screens/InputController.h"
#include "engine/ui/ScrollView.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/SpawnPartilcleControl.h"
#include "tests/playareas/GardenFriends.h"
#include "tools/play/ChildEars.h"

using engine::Vec2;

namespace {

class GardenRidesTest : public GardenFriends {
 protected:
  Ref<GardenRide> ride(const char* name) { return driver.get(name).get<GardenRide>(); }
  static float placeOf(const Object& thing) {
    return lawns().fromScreen(thing.placement().toScreen().apply({})).x;
  }
  static long count(const std::vector<std::string>& sounds, const char* name) {
    return std::count(sounds.begin(), sounds.end(), name);
  }
  /// The toy stands at its place, and the child may do whatever he likes.
  void expectToBeOver(const GardenRide& ride, const std::string& after) {
    driver.wait(.5);
    EXPECT_EQ(ride.vehicle->parent(), &ride.object()) << after;
    EXPECT_EQ(ride.vehicle->placement().localPosition().x, 0) << after;
    EXPECT_NEAR(ride.vehicle->placement().scale().x, 1, .001) << after;
    EXPECT_TRUE(InputController::canInput()) << after;
    EXPECT_TRUE(BackGroundMoving::scrollHandler->horizontal) << after;
  }
};

TEST_F(GardenRidesTest, BothFriendsRide) {
  for (const char* const where : {"Horse", "Car", "Scooter"}) expectToPlayOn(where);
}

TEST_F(GardenRidesTest, TheGardenPassesAndTheRideStaysInSight) {
  struct Case {
    const char *toy, *sound;
  };
  for (const auto& [where, sound] :
       std::initializer_list<Case>{{"Car", "Car_Horn_1"}, {"Scooter", "Scooter_Zo"}}) {
    const Ref<GardenRide> toy = ride(where);
    const ChildEars ears;
    putOn(CharacterName::Zorbi, *toy);
    double time = 0;
    for (; !toy->IsactivityFree() && time < 20; time += .1) {
      driver.wait(.1);
      if (toy->IsactivityFree() || toy->vehicle->parent() == &toy->object()) continue;
      const Lawns::Span seen = lawns().seen();
      const float x = placeOf(*toy->vehicle);
      EXPECT_TRUE(x > seen.left + 180 && x < seen.right - 180) << where << " after " << time;
    }
    EXPECT_LT(time, 12.5) << "a child can't wait longer";
    const Lawns::Span seen = lawns().seen();
    EXPECT_NEAR((seen.left + seen.right) / 2, toy->goal, 20);
    EXPECT_EQ(count(ears.sounds(), sound), 1);
    EXPECT_TRUE(who(CharacterName::Zorbi).isInScreen());
    expectToBeOver(*toy, where);
  }
}

TEST_F(GardenRidesTest, AFingerThatWipesMeanwhileMovesNothing) {
  const Ref<GardenRide> car = ride("Car");
  putOn(CharacterName::Zorbi, *car);
  driver.press({600, 560});
  driver.moveTo({300, 560}, 1);
  while (!car->IsactivityFree()) {
    const float left = lawns().seen().left;
    driver.moveTo({330, 560}, .05);
    driver.moveTo({300, 560}, .05);
    EXPECT_NEAR(lawns().seen().left, left, 200);
  }
  driver.release();
  driver.wait(1);
  const Lawns::Span seen = lawns().seen();
  EXPECT_NEAR((seen.left + seen.right) / 2, car->goal, 20);
}

TEST_F(GardenRidesTest, ARideThatFailsEndsWhole) {
  cleanLog.allow("SpawnPartilcleControl");
  const Ref<GardenRide> car = ride("Car");
  putOn(CharacterName::Zorbi, *car);
  driver.wait(1);
  engine::destroy(*SpawnPartilcleControl::Instance());  // the horn needs it
  expectToStand("a failure", 12);
  EXPECT_TRUE(car->IsactivityFree());
  expectToBeOver(*car, "a failure");
}

TEST_F(GardenRidesTest, TheHorseIsHeardUntilItsOwnRideIsOver) {
  driver.resize(2000, 640);  // both are in view
  meet(CharacterName::Zorbi, 1900);
  ride("Car")->EnterState(who(CharacterName::Zorbi));
  driver.wait(1);
  const Ref<GardenStateInfo> horse = toy(driver, "Horse");
  horse->EnterState(who(CharacterName::Pemmi));
  const Ref<engine::AudioSource> voice = AudioControlNewCC::Instance()->pemmiAudioSource;
  const auto rides = [&] {
    return who(CharacterName::Pemmi).CharcterSkeleton().current().name.starts_with("Toy_Garden/Sitting");
  };
  for (driver.wait(.1); rides(); driver.wait(.2))
    EXPECT_TRUE(voice->clip()->name() == "horse_Loop" && voice->time() > 0);
  EXPECT_EQ(voice->time(), 0);
}

TEST_F(GardenRidesTest, TheyMayBeTakenAwayAtAnyMoment) {
  expectToComeAwayFrom("Horse", 13);
  int taken = 0;
  for (const char* const where : {"Car", "Scooter"})
    for (double moment = .1; moment < 12; moment += 1.7) {
      const CharacterName name = both[static_cast<int>(moment * 10) % 2];
      const Ref<GardenRide> toy = ride(where);
      putOn(name, *toy);
      driver.wait(moment);
      // Real time may have opened it while the game stood still.
      InputController::Instance()->EnableInput();
      const Vec2 before = on(who(name));
      grab(name);
      driver.moveTo(before + Vec2{12, -12}, .05);
      if (isHeld(who(name))) {
        ++taken;
        EXPECT_TRUE(toy->IsactivityFree());
        EXPECT_NEAR(on(who(name)).x, before.x, 60) << "he stays in the hand";
      }
      driver.release();
      expectToStand(where);
      expectToBeOver(*toy, where + (" after " + std::to_string(moment)));
    }
  EXPECT_GT(taken, 0) << "nobody could be taken off";
}

TEST_F(GardenRidesTest, TheGateOpensWhenTheGardenIsLeftOnTheWay) {
  putOn(CharacterName::Pemmi, *ride("Car"));
  driver.wait(3);
  EXPECT_FALSE(InputController::canInput());
  StackManager::Instance()->OnBackButtonPressed(true);
  driver.wait(1);
  EXPECT_TRUE(InputController::canInput());
}

}  // namespace
