// The garden with both friends standing in it, and a child's finger that carries them.
#pragma once

#include "core/screens/PackedScreens.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvases.h"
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

  static ICharacter& who(CharacterName name) { return *ICharacter::find(name); }
  static Lawns& lawns() { return *Lawns::Instance(); }
  static Ref<GardenStateInfo> toy(const Driver& driver, const char* name) {
    return driver.get(name).get<GardenStateInfo>();
  }
  /// In pixels: a place of the garden that is seen, and one on the screen.
  static Vec2 at(Vec2 place) { return engine::canvases().toPixels(lawns().toScreen(place)); }
  static Vec2 on(const ICharacter& one, float aboveFeet = 70) {
    return engine::canvases().toPixels(one.CharacterTransform().placement().toScreen().apply({0, aboveFeet}));
  }
  static Vec2 feet(const ICharacter& one) {
    return lawns().fromScreen(one.CharacterTransform().placement().toScreen().apply({}));
  }
  static const std::string& line(const ICharacter& one) { return one.CharacterTransform().parent()->name(); }

  /// Brings the garden to a place, and somebody to stand there on the path.
  void meet(CharacterName name, float x) {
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

  /// Both play on a toy, one after the other, until they stand beside it again.
  void expectToPlayOn(const char* where) {
    const Ref<GardenStateInfo> place = toy(driver, where);
    for (const CharacterName name : both) {
      meet(name, lawns().fromScreen(place->placement().toScreen().apply({})).x);
      lift(name, engine::canvases().toPixels(place->seat->placement().toScreen().apply({})));
      driver.wait(.3);
      driver.release();
      EXPECT_FALSE(place->IsactivityFree()) << where;
      EXPECT_GT(who(name).CurrentStatus(), Status::TummyDragActivity);
      expectToStand(where, 30);
      EXPECT_TRUE(place->IsactivityFree());
      EXPECT_EQ(line(who(name)), place->object().parent()->name());
    }
  }
  /// Takes them off a toy at one moment after the other, up to so many seconds.
  void expectToComeAwayFrom(const char* where, double last) {
    const Ref<GardenStateInfo> place = toy(driver, where);
    for (double moment = .1; moment < last; moment += 1.3) {
      const CharacterName name = both[static_cast<int>(moment * 10) % 2];
      meet(name, lawns().fromScreen(place->placement().toScreen().apply({})).x);
      place->EnterState(who(name));
      driver.wait(moment);
      const bool plays = !place->IsactivityFree();
      lift(name, engine::window().size() * .5f);
      if (isHeld(who(name))) {
        EXPECT_TRUE(place->IsactivityFree()) << where << " after " << moment;
      } else {
        EXPECT_TRUE(plays) << "only who leaps off can't be grabbed";
      }
      driver.release();
      expectToStand(where);
    }
  }
};
