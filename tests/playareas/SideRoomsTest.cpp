// The rooms of Zorbi's family and his friends, played as a child does who touches everything.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "core/screens/PackedScreens.h"
#include "core/screens/StackManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Skeleton.h"
#include "engine/object/Random.h"
#include "engine/platform/Window.h"
#include "playareas/room/FreindsRoomAnimations.h"
#include "playareas/room/GardenDoor.h"
#include "playareas/room/Resident.h"
#include "playareas/room/RoomProp.h"
#include "tests/CleanLog.h"
#include "tools/play/Child.h"
#include "tools/play/ChildEars.h"
#include "tools/play/StandIns.h"

using namespace engine;

namespace {

class SideRoomsTest : public testing::Test {
 protected:
  SideRoomsTest() {
    engine::random().seed(1);
    Child child(driver);
    EXPECT_TRUE(child.waitForMenu());
    child.fetch("zorbiroomrewamp");
    StackManager::Instance()->SpawnUIScreen(roomScreen);
    driver.wait(2);
  }

  /// To "Family", "Friends" or "Zorbi", by a door or the close button, as soon as it opens.
  void go(const std::string& room) {
    const std::string log = places.at(here) + "/Log/Doors/";
    EXPECT_TRUE(driver.waitUntil([] { return RoomState::ButtonsClickble; }, 20));
    EXPECT_TRUE(driver.waitUntil([] { return !RoomState::FriendsIDleCoroutineRunning; }, 20));
    driver.wait(0.5);  // the doors come back
    driver.tap(log + room);
    here = room;
    EXPECT_TRUE(driver.waitUntil([&] { return RoomState::ZorbiState == states.at(room); }, 10)) << room;
  }
  Object& place() { return driver.get(places.at(here)); }
  /// Where to touch a thing: on its first picture, since a thing of several has no size of its own.
  static Vec2 middleOf(const RoomProp& thing) {
    return Finger::middle(thing.object().getBelow<Graphic>()->object());
  }
  /// Until the introduction is over.
  void listen() { driver.wait(32); }

  /// Nobody stands frozen: after all that they do they breathe.
  void expectLife() {
    driver.wait(12);
    for (const Ref<Resident>& one : place().getAllBelow<Resident>()) {
      const Ref<Skeleton> body = one->object().get<Skeleton>();
      const std::string before = body->current().name;
      bool goesOn = false;
      body->started.add(one->bind([&goesOn](const AnimationEntry&) { goesOn = true; }));
      EXPECT_TRUE(driver.waitUntil([&] { return goesOn; }, 12)) << one->print() << " stays at " << before;
      body->started.removeAll();
    }
  }

  CleanLog log;
  StandIns standIns;
  Driver driver{standIns.setup()};
  std::string here = "Zorbi";
  const std::map<std::string, std::string> places = {
      {"Zorbi", "ZorbiRoom"}, {"Family", "FamilyRoom"}, {"Friends", "FriendsRoom"}};
  const std::map<std::string, RoomState::PresentRoom> states = {{"Zorbi", RoomState::ZorbiRoom},
                                                                {"Family", RoomState::FamilyRoom},
                                                                {"Friends", RoomState::FriendsRoom}};
};

}  // namespace

TEST_F(SideRoomsTest, EachThingMovesAndSoundsAtOnce) {
  for (const char* room : {"Family", "Friends"}) {
    go(room);
    listen();
    for (const Ref<RoomProp>& thing : place().getAllBelow<RoomProp>(Inactive::Include)) {
      if (thing->states.empty()) continue;
      driver.wait(2.5);
      ASSERT_TRUE(driver.waitUntil([] { return !RoomState::FriendsIDleCoroutineRunning; }, 20));
      const ChildEars ears;
      driver.press(middleOf(*thing));
      driver.wait(0.1);
      driver.release();
      const Ref<Animator> animator = thing->animator ? thing->animator : thing->object().get<Animator>();
      EXPECT_EQ(animator->state(), thing->states.front()) << thing->print();
      const bool sounds =
          thing->sounds.empty() || std::any_of(thing->sounds.begin(), thing->sounds.end(),
                                               [&](const auto& sound) { return ears.heard(sound->name()); });
      EXPECT_TRUE(sounds) << thing->print();
    }
  }
}

TEST_F(SideRoomsTest, WhoeverIsTouchedInWhateverOrderNobodyFreezesAndEveryDoorOpens) {
  for (const char* room : {"Family", "Friends", "Family"}) {
    go(room);
    const std::vector<Ref<RoomProp>> things = place().getAllBelow<RoomProp>(Inactive::Include);
    Finger second(runtime(), 1);
    // From the introduction on, fast, and two at once.
    for (int i = 0; i < 150; ++i) {
      const auto any = [&] {
        const int number = engine::random().whole(0, static_cast<int>(things.size()));
        return middleOf(*things[static_cast<std::size_t>(number)]);
      };
      driver.press(any());
      second.press(any());
      driver.wait(engine::random().real(0.02f, 0.4f));
      second.release();
      driver.release();
      driver.wait(engine::random().real(0, 0.3f));
    }
    expectLife();
  }
  go("Zorbi");
}

TEST_F(SideRoomsTest, ADoorLeadsAwayWhileSomebodySpeaks) {
  // At every half second of the introductions, and of what they tell by themselves.
  for (double after = 0; after < 28; after += 0.5)
    for (const char* room : {"Family", "Friends"}) {
      go(room);
      driver.wait(after);
    }
  go("Zorbi");
  driver.wait(2);
  EXPECT_TRUE(RoomState::ButtonsClickble);
}

TEST_F(SideRoomsTest, HalfAnHourOfTwoWildHandsLocksNothing) {
  Finger second(runtime(), 1);
  const auto anywhere = [] {
    const Vec2 size = window().size();
    return Vec2{engine::random().real(0, size.x), engine::random().real(0, size.y)};
  };
  const auto isOpen = [] { return StackManager::Instance()->GetPeekScreenName() == roomScreen; };
  const auto isFree = [&] {
    return !isOpen() || (RoomState::ButtonsClickble && !RoomState::FriendsIDleCoroutineRunning);
  };
  // Nobody would find the way back from the garden like this.
  const auto stayInside = [this] {
    for (const Ref<GardenDoor>& door : driver.get(roomScreen).getAllBelow<GardenDoor>(Inactive::Include))
      destroy(door->object());
  };
  stayInside();
  std::set<RoomState::PresentRoom> seen;
  for (int i = 0; i < 3000; ++i) {
    driver.press(anywhere());
    second.press(anywhere());
    driver.wait(engine::random().real(0, 0.5f));
    driver.release();
    second.release();
    driver.wait(engine::random().real(0, 0.5f));
    seen.insert(RoomState::ZorbiState);
    if (!isOpen()) {
      StackManager::Instance()->SpawnUIScreen(roomScreen);  // they have left
      stayInside();
      driver.wait(2);
    }
    if (i % 100 != 0) continue;
    ASSERT_TRUE(driver.waitUntil(isFree, 30)) << "after " << i << " touches";
  }
  EXPECT_EQ(seen.size(), 3u);
}

TEST_F(SideRoomsTest, AllThatIsDrawnAndSpokenForThemIsSeenToItsEndAndHeard) {
  std::set<std::string> missing;
  for (const char* room : {"FamilyRoom", "FriendsRoom"}) {
    for (const Ref<Resident>& one : driver.get(room).getAllBelow<Resident>(Inactive::Include)) {
      const Ref<Skeleton> body = one->object().get<Skeleton>();
      const std::string who = one->object().name() + ": ";
      for (const auto& clip : body->data()->clips)
        if (clip.name.starts_with("Room_Game/") || clip.name.starts_with("N2/") ||
            clip.name.starts_with("Hi/"))
          missing.insert(who + clip.name);
      body->completed.add(
          one->bind([&missing, who](const AnimationEntry& ended) { missing.erase(who + ended.name); }));
      for (const auto& sound : one->sounds) missing.insert(sound->name());
    }
    const Ref<SideRoom> life = driver.get(room).get<SideRoom>();
    for (const auto& voice : life->voices) missing.insert(voice->name());
    for (const auto& person : life->_Characters)
      for (const auto& voice : person.audioClip)
        if (voice) missing.insert(voice->name());
  }
  const ChildEars ears;
  const auto touch = [&](const std::string& what, int times, double pause) {
    while (times-- > 0) {
      driver.waitUntil([] { return !RoomState::FriendsIDleCoroutineRunning; }, 20);
      driver.tap(what);
      driver.wait(pause);
    }
  };
  // How the friends are introduced is drawn by lot.
  for (int visit = 0; visit < 40 && !missing.empty(); ++visit) {
    go("Friends");
    listen();
    if (visit == 0) {
      driver.wait(90);  // three dances
      for (const char* who : {"people/Pemmi", "people/Mossa", "people/Tumbo"}) touch(who, 6, 6);
      touch("friends-photo-frame", 1, 5);
    }
    go("Family");
    listen();
    if (visit == 0) {
      driver.wait(60);
      touch("family-photo-frame", 1, 5);
      touch("Zorbi/Touch", 1, 4);
      EXPECT_FALSE(ears.heard("Touch_Tummy1")) << "he laughs while he introduces himself";
    }
    touch("Cat", 4, 5);
    for (const std::string& sound : ears.sounds()) missing.erase(sound);
  }
  for (const std::string& one : missing) ADD_FAILURE() << one;
}
