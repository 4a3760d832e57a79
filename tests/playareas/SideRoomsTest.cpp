// The rooms of Zorbi's family and his friends, played as a child does who touches everything.
#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <set>

#include "app/Game.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/StackManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Skeleton.h"
#include "engine/object/Random.h"
#include "engine/platform/Window.h"
#include "engine/ui/EventSystem.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "playareas/room/FreindsRoomAnimations.h"
#include "playareas/room/GardenDoor.h"
#include "playareas/room/Resident.h"
#include "playareas/room/RoomProp.h"
#include "playareas/room/ZorbiRoomAudioController.h"
#include "tests/CleanLog.h"
#include "tools/play/Child.h"
#include "tools/play/ChildEars.h"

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
  Driver driver{gameSetup()};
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

TEST_F(SideRoomsTest, WithTheKeysEverythingIsFoundFramedAndPressed) {
  KeyboardNavigationController::isKeyBoardNavigation = true;
  StackManager::Instance()->OnBackButtonPressed(true);
  StackManager::Instance()->SpawnUIScreen(roomScreen);
  const auto press = [&](Key key) {
    driver.key(key);
    driver.wait(0.05);
  };
  for (const std::string next : {"Family", "Friends", "Zorbi"}) {
    std::set<std::string> found;
    const auto inHand = [] {
      const Ref<Object> one = eventSystem().selected();
      return one ? one->name() : std::string();
    };
    driver.wait(2.5);
    press(Key::Right);
    for (int i = 0; i < 45; ++i) {
      press(Key::Right);
      const Placement& frame = KeyboardNavigationController::Instance()->HighlightImage->placement();
      EXPECT_GT(std::min(frame.rect().width, frame.rect().height), 25) << inHand() << " has no frame";
      found.insert(inHand());
    }
    EXPECT_TRUE(found.contains("Touch")) << "Zorbi";
    for (const Ref<RoomProp>& thing : place().getAllBelow<RoomProp>())
      EXPECT_TRUE(found.contains(thing->object().name())) << thing->print();
    for (int i = 0; i < 60 && inHand() != next; ++i) press(Key::Right);
    driver.key(Key::Return);
    EXPECT_TRUE(driver.waitUntil([&] { return RoomState::ZorbiState == states.at(next); }, 10)) << next;
    here = next;
    driver.wait(2);
  }
}

TEST_F(SideRoomsTest, AFingerThatSlidesOffZorbiIsHeardOnce) {
  const auto zorbi = [this] { return driver.get("House/Zorbi").get<Skeleton>()->current().name; };
  for (const char* room : {"Family", "Friends"}) {
    go(room);
    driver.wait(6);  // in the middle of the introduction
    driver.press(driver.middle("Zorbi/Touch"));
    driver.moveTo({20, 20});
    driver.release();
    EXPECT_EQ(zorbi(), "Intro/Zorbi_Room_Touch/Zo_Hi_I'm_Zorbi") << "the introduction is over";
    driver.tap("Zorbi/Touch");
    EXPECT_EQ(zorbi(), "Intro/Zorbi_Room_Touch/Zo_Hi_I'm_Zorbi") << "a double tap means it once";
    driver.wait(1);
    // He can be tickled while he speaks; then he doesn't go on talking.
    driver.tap("Zorbi/Touch");
    EXPECT_THAT(zorbi(), testing::StartsWith("Intro/Zorbi_Room_Touch/Touch_"));
    EXPECT_FALSE(ZorbiRoomAudioController::Instance()->audioSource->isPlaying());
  }
}

TEST_F(SideRoomsTest, WhoIsCalledAwayDoesntBeginToDance) {
  go("Friends");
  driver.wait(2);
  driver.tap("people/Pemmi");  // ends the introduction
  driver.wait(5);
  for (const double before : {0.2, 0.4, 0.7}) {
    driver.tap("aquarium");
    driver.wait(14 - before);
    ASSERT_FALSE(RoomState::FriendsIDleCoroutineRunning);
    driver.key(Key::Escape);
    driver.wait(before);
    EXPECT_FALSE(RoomState::FriendsIDleCoroutineRunning) << before;
    EXPECT_TRUE(driver.waitUntil([] { return RoomState::ZorbiState == RoomState::ZorbiRoom; }, 6)) << before;
    here = "Zorbi";
    go("Friends");
    driver.wait(2);
    driver.tap("people/Pemmi");
    driver.wait(5);
  }
}

TEST_F(SideRoomsTest, WithSoundsOffTheHouseIsSilentAndAlive) {
  AudioManager::Instance()->SetSoundStatus(false);
  AudioManager::Instance()->SetMusicStatus(false);
  const ChildEars ears;
  for (const char* next : {"Family", "Friends", "Zorbi"}) {
    for (const Ref<RoomProp>& thing : place().getAllBelow<RoomProp>()) {
      driver.press(middleOf(*thing));
      driver.release();
      driver.wait(1);
    }
    driver.wait(25);
    go(next);
  }
  for (const std::string& sound : ears.sounds()) ADD_FAILURE() << sound;
  driver.key(Key::Escape);
  driver.wait(3);
  EXPECT_FALSE(BackgroundMusicController::Instance()->BackgroundSource->isPlaying());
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
      EXPECT_TRUE(driver.waitUntil([] { return !RoomState::FriendsIDleCoroutineRunning; }, 20));
      driver.wait(0.1);
      EXPECT_FALSE(ZorbiRoomAudioController::Instance()->audioSource->isPlaying());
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
