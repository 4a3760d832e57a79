// Zorbi and Pemmi in the child's hand. Whatever becomes of them there, they end on their feet, awake.
#include <gmock/gmock.h>

#include "engine/object/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "playareas/garden/drawing/TexturePainter.h"
#include "profiles/MultiUserController.h"
#include "tests/playareas/GardenFriends.h"

namespace {

constexpr const char* toys[] = {"Trampoline", "Swing", "Slide"};

class FriendsInHandTest : public GardenFriends {
 protected:
  /// A toy of which he hides a part.
  static std::string toyBehind(const ICharacter& one) {
    for (const float height : {60.f, 90.f, 120.f}) {
      const Vec2 point = lawns().toScreen(feet(one) + Vec2{0, height});
      if (const Ref<GardenStateInfo> toy = GardenStateInfo::under(point, point)) return toy->object().name();
    }
    return "";
  }
};

TEST_F(FriendsInHandTest, TheyAreSetDownOnTheLawnBelowThem) {
  struct Case {
    float above;
    const char* line;
  };
  for (const CharacterName name : both)
    for (const auto& [height, expected] : std::initializer_list<Case>{
             {-300, "Layer4"}, {-400, "Layer2"}, {-510, "Layer1"}, {-600, "BGLayer"}}) {
      const float x = name == CharacterName::Zorbi ? 2600.f : 2720.f;
      meet(name, x);
      // Hanging by the tummy, his feet are 70 below the finger.
      lift(name, at({x, height + 70}));
      EXPECT_TRUE(isHeld(who(name)));
      driver.wait(2);  // until he hangs still
      driver.release();
      expectToStand(expected);
      EXPECT_EQ(line(who(name)), expected);
      EXPECT_NEAR(feet(who(name)).x, x, 40);
    }
}

TEST_F(FriendsInHandTest, TheyAreSetDownBesideEachOther) {
  struct Case {
    float pemmi, zorbi;
    /// Of the finger: from the sky, or with his feet on the ground already.
    float height;
  };
  const float end = lawns().width();
  for (const auto& [pemmi, zorbi, height] :
       {Case{130, 100, -300}, Case{130, 100, -600}, Case{2650, 2630, -300}, Case{2650, 2630, -600},
        Case{end - 130, end - 100, -200}}) {
    meet(CharacterName::Zorbi, zorbi);
    meet(CharacterName::Pemmi, pemmi);
    lift(CharacterName::Zorbi, at({zorbi, height}));
    driver.wait(1);
    driver.release();
    expectToStand("one beside the other");
    const float way = std::abs(feet(who(CharacterName::Zorbi)).x - feet(who(CharacterName::Pemmi)).x);
    EXPECT_TRUE(way > 90 && way < 230) << way << " at " << pemmi << " from " << height;
  }
}

TEST_F(FriendsInHandTest, AThrowGoesWhereTheFingerPoints) {
  for (const CharacterName name : both)
    for (const auto& [way, height] :
         {std::pair{-1.f, -220.f}, {1.f, -220.f}, {-1.f, -560.f}, {1.f, -560.f}}) {
      meet(name, 2650);
      lift(name, at({2650, height}));
      driver.wait(.5);
      driver.moveTo(at({2650 + way * 200, height + 40}), .1);
      driver.release();
      EXPECT_FALSE(isHeld(who(name)));
      EXPECT_THAT(who(name).CharcterSkeleton().current().name, testing::EndsWith("_Flying"));
      expectToStand("throw");
      EXPECT_GT((feet(who(name)).x - 2650) * way, 350);
      const Lawns::Span seen = lawns().seen();
      EXPECT_TRUE(feet(who(name)).x > seen.left && feet(who(name)).x < seen.right)
          << "the child sees him land";
    }
}

TEST_F(FriendsInHandTest, TheChildsEyesFollowWhoWasThrownLast) {
  meet(CharacterName::Zorbi, 2600);
  meet(CharacterName::Pemmi, 2750);
  const auto fling = [&](CharacterName name, float way) {
    const float x = feet(who(name)).x;
    lift(name, at({x, -250}), .1);
    driver.moveTo(at({x + way * 200, -200}), .1);
    driver.release();
  };
  fling(CharacterName::Zorbi, -1);
  fling(CharacterName::Pemmi, 1);
  for (float left = lawns().seen().left; !stands(who(CharacterName::Pemmi)); left = lawns().seen().left) {
    driver.wait(.05);
    EXPECT_GE(lawns().seen().left, left) << "the garden doesn't go to and fro";
  }
  EXPECT_TRUE(who(CharacterName::Pemmi).isInScreen());
}

TEST_F(FriendsInHandTest, LeftAloneTheyStayWithTheChild) {
  MultiUserController::Instance()->SetCurrentChildValue("IsIntroHandhelp", "1", false);
  for (const CharacterName name : both)
    who(name).setCurrentStatus(Status::TummyDragActivity);  // no more intro
  meet(CharacterName::Zorbi, 3000);
  meet(CharacterName::Pemmi, 3200);
  const float begin = feet(who(CharacterName::Zorbi)).x;
  bool hasWalked = false;
  for (int seconds = 0; seconds < 90; ++seconds) {
    driver.wait(1);
    for (const CharacterName name : both) EXPECT_TRUE(who(name).isInScreen());
    if (feet(who(CharacterName::Zorbi)).x != begin) hasWalked = true;
    const ICharacter& zorbi = who(CharacterName::Zorbi);
    const bool rests = hasWalked && zorbi.CurrentStatus() == Status::Idle;
    EXPECT_EQ(rests ? toyBehind(zorbi) : "", "") << feet(zorbi).x;
  }
  EXPECT_TRUE(hasWalked);
  lawns().scroll(1700);
  for (const CharacterName name : both)
    EXPECT_TRUE(driver.waitUntil([&] { return who(name).isInScreen(); }, 90)) << "they come after the child";
}

TEST_F(FriendsInHandTest, TheyDontStandBeforeTheChildsPicture) {
  for (const CharacterName name : both)
    who(name).setCurrentStatus(Status::TummyDragActivity);  // no more intro
  for (const int width : {853, 1400}) {
    driver.resize(width, 640);
    meet(CharacterName::Pemmi, 5380);
    meet(CharacterName::Zorbi, 5300);
    const auto standsBefore = [](CharacterName name) {
      return TexturePainter::Instance()->wayAside(feet(who(name)).x) != 0;
    };
    driver.wait(6);
    for (int seconds = 0; seconds < 60; ++seconds, driver.wait(1))
      for (const CharacterName name : both) {
        EXPECT_FALSE(standsBefore(name)) << width;
        EXPECT_TRUE(who(name).isInScreen()) << width;
      }
  }
}

TEST_F(FriendsInHandTest, TheHelpSetsZorbiOnAToyWithoutHidingPemmi) {
  MultiUserController::Instance()->SetCurrentChildValue("IsIntroHandhelp", "0", false);
  for (const CharacterName name : both)
    who(name).setCurrentStatus(Status::TummyDragActivity);  // no more intro
  struct Case {
    float pemmi;
    const char* seat;
  };
  for (const auto& [pemmi, seat] : {Case{900, "bench-rider"}, Case{560, "Table/rider"}}) {
    meet(CharacterName::Pemmi, pemmi);
    meet(CharacterName::Zorbi, 675);
    const auto copy = [&] { return driver.find("HandHelp/Mover/Zorbi"); };
    const auto place = [](const Object& thing) { return thing.placement().toScreen().apply({}); };
    EXPECT_TRUE(driver.waitUntil([&] { return bool(copy()); }, 3));
    Vec2 last;
    for (; copy(); driver.wait(.05)) {
      last = place(*copy());
      EXPECT_GT(std::abs(lawns().fromScreen(last).x - feet(who(CharacterName::Pemmi)).x), 90) << pemmi;
    }
    EXPECT_LT((last - place(driver.get(seat))).length(), 2) << pemmi;
  }
  lift(CharacterName::Zorbi, engine::window().size() * .4f);
  driver.release();
  EXPECT_FALSE(driver.waitUntil([&] { return driver.find("HandHelp/Mover/Zorbi") != nullptr; }, 12));
}

TEST_F(FriendsInHandTest, TheyPlayOnEachToyAndComeBack) {
  for (const char* const where : toys) expectToPlayOn(where);
}

TEST_F(FriendsInHandTest, TheChildMayTakeThemAwayAtAnyMoment) {
  for (const char* const where : toys) expectToComeAwayFrom(where, 12);
}

TEST_F(FriendsInHandTest, WhoHasHoppedOffIsGrabbedAtOnce) {
  for (const char* const where : {"Trampoline", "Bench", "Scooter"}) {
    putOn(CharacterName::Zorbi, *toy(driver, where));
    const Object& body = who(CharacterName::Zorbi).CharacterTransform();
    const auto mayBeGrabbed = [&] { return body.get<GrabArea>()->takesTouches(); };
    EXPECT_TRUE(driver.waitUntil([&] { return !mayBeGrabbed(); }, 25)) << where;
    EXPECT_TRUE(driver.waitUntil(mayBeGrabbed, 1)) << where;
    EXPECT_EQ(body.placement().localPosition().y, 0) << where;
    driver.wait(.05);
    lift(CharacterName::Zorbi, {engine::window().size().x / 2, 40});
    EXPECT_TRUE(isHeld(who(CharacterName::Zorbi))) << where;
    driver.release();
    expectToStand(where);
  }
}

TEST_F(FriendsInHandTest, AToyKeepsItsSizeHoweverManyPassOverIt) {
  const Ref<GardenStateInfo> trampoline = toy(driver, "Trampoline");
  meet(CharacterName::Zorbi, 1960);
  lift(CharacterName::Zorbi, driver.middle("Trampoline/rider"));
  for (int times = 0; times < 12; ++times) {
    driver.moveTo({engine::window().size().x / 2, 600}, .1);
    driver.moveTo(driver.middle("Trampoline/rider"), .1);
  }
  EXPECT_LT(trampoline->placement().scale().x, 1.06f);
  driver.moveTo({engine::window().size().x / 2, 600}, .1);
  driver.wait(.3);
  EXPECT_EQ(trampoline->placement().scale().x, 1);
  driver.release();
}

TEST_F(FriendsInHandTest, AToyTakesOneAtATime) {
  const Ref<GardenStateInfo> trampoline = toy(driver, "Trampoline");
  trampoline->EnterState(who(CharacterName::Zorbi));
  meet(CharacterName::Pemmi, 1960);
  lift(CharacterName::Pemmi, driver.middle("Trampoline/rider"));
  driver.release();
  driver.wait(1);
  EXPECT_EQ(who(CharacterName::Zorbi).CurrentStatus(), Status::TrampolineActivity);
  EXPECT_EQ(who(CharacterName::Pemmi).CurrentStatus(), Status::Idle);
  expectToStand("a taken toy");
}

TEST_F(FriendsInHandTest, WhatHeHasWithHimComesBack) {
  const Ref<GardenStateInfo> trampoline = toy(driver, "Trampoline");
  const Ref<Object> mat = trampoline->object().child("trampoline");
  trampoline->hidden = {mat};
  meet(CharacterName::Zorbi, 1960);
  for (const double moment : {.1, .2, 4.}) {
    trampoline->EnterState(who(CharacterName::Zorbi));
    driver.wait(moment);
    EXPECT_FALSE(mat->activeSelf());
    lift(CharacterName::Zorbi, engine::window().size() * .4f, .1);
    EXPECT_TRUE(mat->activeSelf());
    driver.release();
    expectToStand("trampoline");
  }
  driver.wait(.3);
  EXPECT_EQ(mat->placement().scale().x, 1);
}

TEST_F(FriendsInHandTest, AFingerFindsWhoIsSeenOverAToysEmptyCorner) {
  // He stands behind the elephant's trunk.
  meet(CharacterName::Zorbi, 6760);
  Object& body = who(CharacterName::Zorbi).CharacterTransform();
  body.setParent(lawns().Layer2.get());
  const Vec2 tummy = at(feet(who(CharacterName::Zorbi)) + Vec2{0, 60});
  const auto parts = driver.get("Slide").getAllBelow<engine::Graphic>();
  const auto reaches = [&](const auto& part) {
    const std::optional<Vec2> point = engine::canvases().toLocal(tummy, part->placement());
    return point && part->placement().rect().contains(*point);
  };
  ASSERT_TRUE(std::any_of(parts.begin(), parts.end(), reaches));
  EXPECT_EQ(engine::canvases().topmost(tummy), body.get<GrabArea>());
  // Over the banana, between its ends, lies the carpet.
  meet(CharacterName::Zorbi, 3330);
  who(CharacterName::Zorbi).CharacterTransform().placement().setLocalPosition({3900, 0});
  const auto touched = [&](Vec2 place) {
    return engine::canvases().topmost(at(place))->object().getAbove<engine::Button>()->object().name();
  };
  EXPECT_EQ(touched({3330, -555}), "SkateRamp");
  EXPECT_EQ(touched({3130, -436}), "Carpet");
}

TEST_F(FriendsInHandTest, QuickTapsDontSquashThem) {
  meet(CharacterName::Zorbi, 900);
  for (int i = 0; i < 12; ++i) {
    grab(CharacterName::Zorbi);
    driver.release();
    driver.wait(.05);
  }
  driver.wait(1);
  const Vec3 size = who(CharacterName::Zorbi).CharacterTransform().placement().scale();
  EXPECT_NEAR(size.x, 1, .001);
  EXPECT_NEAR(size.y, 1, .001);
}

TEST_F(FriendsInHandTest, WhoIsTakenByHisHeadHangsByIt) {
  const ICharacter& zorbi = who(CharacterName::Zorbi);
  const GrabArea& body = *zorbi.CharacterTransform().get<GrabArea>();
  for (const int pointer : {0, engine::Input::mouse})
    for (const auto& [part, status] :
         {std::pair{"head", Status::FaceDragActivity}, {"body", Status::TummyDragActivity}}) {
      meet(CharacterName::Zorbi, 2600);
      float height = 0;
      while (height < 300 && body.partAt({0, height}) != part) height += 10;
      Finger finger(engine::runtime(), pointer);
      finger.press(engine::canvases().toPixels(body.placement().toScreen().apply({0, height + 10})));
      finger.moveTo(at({2700, -300}));
      EXPECT_EQ(zorbi.CurrentStatus(), status) << part << " by pointer " << pointer;
      finger.release();
      expectToStand(part);
    }
}

TEST_F(FriendsInHandTest, OneOfThemIsInTheHand) {
  meet(CharacterName::Pemmi, 2800);
  meet(CharacterName::Zorbi, 2600);
  lift(CharacterName::Zorbi, at({2600, -220}));
  Finger second(engine::runtime(), 2);
  second.press(on(who(CharacterName::Pemmi)));
  second.moveTo(at({2900, -220}));
  EXPECT_TRUE(isHeld(who(CharacterName::Zorbi)));
  EXPECT_FALSE(isHeld(who(CharacterName::Pemmi)));
  second.release();
  EXPECT_TRUE(isHeld(who(CharacterName::Zorbi))) << "it isn't the finger that holds him";
  driver.release();
  expectToStand("two fingers");
}

TEST_F(FriendsInHandTest, WhatTakesThemOutOfTheHandSetsThemDown) {
  for (const CharacterName name : both) {
    meet(name, 2000);
    lift(name, driver.middle("Trampoline/rider"));
    engine::eventSystem().loseAll();
    EXPECT_TRUE(toy(driver, "Trampoline")->IsactivityFree()) << "nobody let him go there";
    expectToStand("paused");
    driver.release();

    lift(name, at({2100, -200}));
    driver.resize(853, 640);
    driver.wait(.2);
    driver.release();
    driver.resize(1400, 640);
    expectToStand("another window");
    driver.resize(1136, 640);
  }
}

TEST_F(FriendsInHandTest, TheGardenComesAlongAtItsEdge) {
  meet(CharacterName::Zorbi, 2000);
  const float before = lawns().seen().left;
  lift(CharacterName::Zorbi, {engine::window().size().x - 20, 300});
  driver.wait(2);
  EXPECT_GT(lawns().seen().left, before + 900);
  driver.moveTo({5, 300});
  driver.wait(12);
  EXPECT_NEAR(lawns().seen().left, 0, 1) << "as far as the garden goes";
  driver.release();
  expectToStand("edge");
}

TEST_F(FriendsInHandTest, TheGardenMayBeLeftAtAnyMoment) {
  const auto leave = [&] {
    StackManager::Instance()->OnBackButtonPressed(false);
    driver.wait(1.5);
    driver.release();
    EXPECT_FALSE(StackManager::hasScreen(gardenScreen) && Lawns::Instance());
    StackManager::Instance()->SpawnUIScreen(gardenScreen);
    driver.wait(1);
  };
  leave();  // while Zorbi runs in
  meet(CharacterName::Zorbi, 2600);
  lift(CharacterName::Zorbi, at({2600, -300}));
  leave();
  meet(CharacterName::Pemmi, 2600);
  lift(CharacterName::Pemmi, at({2700, -200}), .1);
  driver.release();
  leave();
  toy(driver, "Slide")->EnterState(who(CharacterName::Zorbi));
  driver.wait(1.4);
  leave();
  meet(CharacterName::Zorbi, 2600);
  lift(CharacterName::Zorbi, at({2600, -300}));
  EXPECT_TRUE(isHeld(who(CharacterName::Zorbi))) << "nobody is in the hand any more";
  driver.release();
  meet(CharacterName::Pemmi, 1300);
  expectToStand("another visit");
}

TEST_F(FriendsInHandTest, AWildChildDoesNoHarm) {
  engine::random().seed(28);
  const auto any = [](float from, float to) { return engine::random().real(from, to); };
  for (int grabs = 0; grabs < 120; ++grabs) {
    const CharacterName name = both[grabs % 3 == 0];
    const Vec2 size = engine::window().size();
    if (!who(name).isInScreen() || any(0, 1) < .1f) meet(name, any(100, 7100));
    grab(name);
    for (int moves = 0; moves < 3; ++moves) driver.moveTo({any(0, size.x), any(0, size.y)}, any(.05f, .6f));
    driver.release();
    driver.wait(any(0, 2.5f));
  }
  expectToStand("a wild child", 30);
}

}  // namespace
