// The garden with both friends standing in it, and a child's finger that carries them.
#pragma once

#include <gmock/gmock.h>

#include "core/screens/PackedScreens.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvases.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/GardenStateInfo.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/characters/GrabArea.h"
#include "tests/PopupFixture.h"
#include "tools/play/Child.h"

class GardenFriends : public PopupFixture {
 protected:
  using Vec2 = engine::Vec2;
  static constexpr CharacterName both[] = {CharacterName::Zorbi, CharacterName::Pemmi};

  GardenFriends() {
    Child(driver).fetch("zorbigarden");
    StackManager::Instance()->SpawnUIScreen(gardenScreen);
    driver.wait(1);
    for (const CharacterName name : both) who(name).standInGarden();
  }
  /// What they were to be heard with is there.
  ~GardenFriends() override {
    EXPECT_THAT(cleanLog.taken(), testing::Not(testing::HasSubstr("clip is null")));
  }

  static ICharacter& who(CharacterName name) { return *ICharacter::find(name); }
  static Lawns& lawns() { return *Lawns::Instance(); }
  static Ref<GardenStateInfo> toy(const Driver& driver, const char* name) {
    return driver.get(name).get<GardenStateInfo>();
  }
  /// In pixels: a place of the garden that is seen, and one on the screen.
  static Vec2 at(Vec2 place) { return engine::canvases().toPixels(lawns().toScreen(place)); }
  /// Where a finger finds him: also in the middle of a leap, or behind the rim of a slide.
  static Vec2 on(const ICharacter& one) {
    const Object& body = one.CharacterTransform();
    const auto at = [&](float aboveFeet) {
      return engine::canvases().toPixels(body.placement().toScreen().apply({0, aboveFeet}));
    };
    for (float aboveFeet = 70; aboveFeet < 300; aboveFeet += 10)
      if (engine::canvases().topmost(at(aboveFeet)) == body.get<GrabArea>()) return at(aboveFeet);
    return at(70);
  }
  static Vec2 feet(const ICharacter& one) {
    return lawns().fromScreen(one.CharacterTransform().placement().toScreen().apply({}));
  }
  static const std::string& line(const ICharacter& one) { return one.CharacterTransform().parent()->name(); }

  /// Brings the garden to a place, and somebody to stand there on the path.
  void meet(CharacterName name, float x) {
    BackGroundMoving::scrollHandler->stopMotion();
    const Lawns::Span seen = lawns().seen();
    lawns().scroll(x - (seen.left + seen.right) / 2);
    Object& body = who(name).CharacterTransform();
    body.setParent(lawns().BGLayer.get());
    body.placement().setLocalPosition({x, 0});
    who(name).standInGarden();
    driver.wait(.1);
  }
  void grab(CharacterName name) { driver.press(on(who(name))); }
  void lift(CharacterName name, Vec2 to, double time = .4) {
    grab(name);
    driver.moveTo(to, time);
  }

  static bool isHeld(const ICharacter& one) { return one.CharacterTransform().parent()->name() == "Hand"; }
  static bool isFree(const ICharacter& one) {
    return one.CurrentStatus() == Status::Idle || (one.CurrentStatus() >= Status::IdleWalkingLeft &&
                                                   one.CurrentStatus() <= Status::HappyIdleWalkingLeft);
  }
  /// On one of the lines, upright, doing something, and ready for the next hand.
  static bool stands(const ICharacter& one) {
    const Object& body = one.CharacterTransform();
    const std::string& where = line(one);
    const bool isOnLine = where == "Layer4" || where == "Layer2" || where == "Layer1" || where == "BGLayer";
    return isFree(one) && isOnLine && body.placement().localPosition().y == 0 &&
           body.placement().rotation().z == 0 && !one.CharcterSkeleton().current().name.empty() &&
           body.get<GrabArea>()->takesTouches();
  }
  void expectToStand(const std::string& after, double atMost = 14) {
    for (const CharacterName name : both)
      EXPECT_TRUE(driver.waitUntil([&] { return stands(who(name)); }, atMost))
          << after << ": " << who(name).CharacterTransform().path();
  }

  /// Lets one of them go over a toy; the other stands aside.
  void putOn(CharacterName name, const GardenStateInfo& toy) {
    const float x = lawns().fromScreen(toy.placement().toScreen().apply({})).x;
    for (const CharacterName other : both)
      if (other != name) meet(other, x > 1000 ? x - 700 : x + 700);
    meet(name, x);
    const Vec2 aim = toy.object().get<engine::Collider>()->outline().bounds().center();
    lift(name, engine::window().size() * .5f, .2);
    driver.moveTo(engine::canvases().toPixels(aim * engine::Placement::unitsPerWorld));
    driver.wait(.3);
    driver.release();
    EXPECT_FALSE(toy.IsactivityFree()) << toy.object().name();
    EXPECT_GT(who(name).CurrentStatus(), Status::TummyDragActivity);
  }
  /// Both play on a toy, one after the other, until they stand beside it again.
  void expectToPlayOn(const char* where) {
    const Ref<GardenStateInfo> place = toy(driver, where);
    for (const CharacterName name : both) {
      putOn(name, *place);
      expectToStand(where, 30);
      EXPECT_TRUE(place->IsactivityFree());
      EXPECT_EQ(line(who(name)), place->object().parent()->name());
      EXPECT_TRUE(lawns().showsWhole(*place->object().parent(), feet(who(name)).x)) << where;
    }
  }
  /// Which parts of a thing are there to be seen.
  static std::string partsOf(const Object& thing) {
    std::string parts;
    for (const Ref<Object>& part : thing.children())
      if (part->activeSelf()) parts += part->name() + "(" + partsOf(*part) + ")";
    return parts;
  }
  /// Takes them off a toy at one moment after the other, up to so many seconds: it is as if they had never
  /// been there.
  void expectToComeAwayFrom(const char* where, double last) {
    const Ref<GardenStateInfo> place = toy(driver, where);
    meet(CharacterName::Zorbi, lawns().fromScreen(place->placement().toScreen().apply({})).x);
    const std::string parts = partsOf(place->object());
    for (double moment = .1; moment < last; moment += 1.3) {
      const CharacterName name = both[static_cast<int>(moment * 10) % 2];
      putOn(name, *place);
      driver.wait(moment);
      const bool leaps = !who(name).CharacterTransform().get<GrabArea>()->takesTouches();
      lift(name, {engine::window().size().x / 2, 40});
      EXPECT_NE(isHeld(who(name)), leaps) << where << " after " << moment;
      EXPECT_TRUE(leaps || place->IsactivityFree()) << where << " after " << moment;
      driver.release();
      expectToStand(where);
      EXPECT_EQ(partsOf(place->object()), parts) << where << " after " << moment;
    }
  }
};
