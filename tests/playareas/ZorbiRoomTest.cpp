// Zorbi's house, as a child has it under its fingers: everything answers at once, and nothing locks.
#include <gmock/gmock.h>

#include <cmath>
#include <filesystem>
#include <fstream>

#include "app/Game.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/animation/Skeleton.h"
#include "engine/object/Random.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Graphic.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "playareas/room/GardenDoor.h"
#include "playareas/room/ZorbiRoomCharacterAnimations.h"
#include "playareas/room/ZorbiTouchController.h"
#include "tests/CleanLog.h"
#include "tests/KeptAway.h"
#include "tools/builder/packs.h"
#include "tools/play/Child.h"
#include "tools/play/ChildEars.h"
#include "tools/play/StandIns.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

const std::string room = "ZorbiRoomRewamp";

class ZorbiRoomTest : public testing::Test {
 protected:
  explicit ZorbiRoomTest(const engine::Setup& setup = gameSetup(), const char* freeMegabytes = "1000")
      : driver(setup) {
    EXPECT_TRUE(child.waitForMenu());
    settings().set("free megabytes", freeMegabytes);
    child.fetch("zorbiroomrewamp");
    enter();
  }

  static std::string top() { return StackManager::Instance()->GetPeekScreenName(); }
  static Skeleton& zorbi() { return *ZorbiRoomCharacterAnimations::Instance()->ZorbiCCSkelton; }
  void enter() {
    StackManager::Instance()->SpawnUIScreen(room);
    driver.wait(0.5);
  }
  /// A place where a finger meets this thing and nothing before it.
  Vec2 pointOn(const std::string& path) const {
    const Object& thing = driver.get(path);
    for (const Ref<Graphic>& part : thing.getAllBelow<Graphic>()) {
      const Placement& place = part->placement();
      const Vec2 middle = canvases().fromLocal(place.rect().center(), place);
      const Ref<Graphic> hit = canvases().topmost(middle);
      if (hit && (&hit->object() == &thing || hit->object().isBelow(thing))) return middle;
    }
    throw std::runtime_error("nobody can touch " + path);
  }
  void touch(Vec2 point) {
    driver.press(point);
    driver.release();
  }
  /// In the middle of one of his eight places, as he stands now.
  static Vec2 pointOfZorbi(const std::string& place) {
    const Ref<ZorbiTouchController> skin = zorbi().object().getBelow<ZorbiTouchController>();
    const Rect all = skin->placement().rect();
    Vec2 sum;
    std::vector<Vec2> found;
    for (float x = all.x; x < all.x + all.width; x += 4)
      for (float y = all.y; y < all.y + all.height; y += 4)
        if (skin->placeAt({x, y}) == place) {
          found.push_back({x, y});
          sum = sum + found.back();
        }
    if (found.empty()) throw std::runtime_error("he has no " + place);
    const Vec2 mean = sum * (1 / static_cast<float>(found.size()));
    const auto away = [mean](Vec2 one) { return std::hypot(one.x - mean.x, one.y - mean.y); };
    const Vec2 nearest = *std::min_element(found.begin(), found.end(),
                                           [&](Vec2 one, Vec2 other) { return away(one) < away(other); });
    return canvases().fromLocal(nearest, skin->placement());
  }
  bool waitUntilFree(double atMost = 15) {
    return driver.waitUntil([] { return InputController::canInput() && RoomState::ButtonsClickble; }, atMost);
  }
  /// By the back key, as often as it takes.
  bool leave() {
    const double end = 40;
    for (double waited = 0; waited < end && top() != "MainScreen"; waited += 1) {
      driver.key(Key::Escape);
      driver.wait(1);
    }
    return top() == "MainScreen";
  }

  CleanLog cleanLog;
  Driver driver;
  Child child{driver};
};

/// The house is on the device, a small garden has to be fetched.
class GardenToFetch {
 protected:
  GardenToFetch() {
    const fs::path folder = standIns.folder(), garden = folder / "garden";
    fs::create_directory(garden);
    std::ofstream(garden / "index.tsv") << "template\tScreen-5\tgarden.xml\n";
    std::ofstream(garden / "garden.xml") << "<object name=\"Garden\" anchors=\"0 0 1 1\" size=\"0 0\"/>";
    fs::remove(folder / "packs");
    fs::create_directory(folder / "stamps");
    builder::writePacks({{"zorbigarden", garden, "1"}}, folder / "packs", folder / "stamps");
    fs::create_directory_symlink(fs::path(gameSetup().assets).parent_path() / "unpacked" / "zorbiroomrewamp",
                                 folder / "zorbiroomrewamp");
  }

  StandIns standIns;
};

class GardenDoorTest : GardenToFetch, public ZorbiRoomTest {
 protected:
  /// With little room nothing comes before somebody asks for it.
  GardenDoorTest() : ZorbiRoomTest(standIns.setup(), "499") { settings().set("free megabytes", "1000"); }

  /// What stands at the door.
  std::string sign() const {
    std::string signs;
    for (const char* one : {"DownloadICon", "ProgressIcon", "AlertICon"})
      if (driver.find(door + "/Badges/" + one)) signs += one;
    return signs;
  }
  bool waitForSign(const std::string& wanted) {
    return driver.waitForArrival([&] { return sign() == wanted; });
  }
  void tap() {
    ASSERT_TRUE(waitUntilFree());
    driver.tap(door);
  }
  fs::path pack() const { return fs::path(standIns.folder()) / "packs/zorbigarden.pack"; }

  const std::string door = "ZorbiRoom/Log/Doors/Garden";
};

}  // namespace

TEST_F(GardenDoorTest, IsNewUntilSomebodyHasBeenThere) {
  EXPECT_EQ(sign(), "DownloadICon");
  tap();
  EXPECT_EQ(sign(), "ProgressIcon");
  ASSERT_TRUE(waitForSign("AlertICon"));
  std::vector<std::string> told;
  StackManager::OnScreenStatusUpdatedEvent.add(
      unowned([&](bool, const std::string& screen) { told.push_back(screen); }));
  ASSERT_TRUE(waitUntilFree());
  touch(pointOn("ZorbiRoom/garden-door/garden-gate"));
  EXPECT_TRUE(driver.waitUntil([] { return top() == "NewActivityCC"; }, 2));
  driver.wait(0.1);
  EXPECT_FALSE(driver.find(room));
  EXPECT_THAT(told, testing::Not(testing::Contains("MainScreen"))) << "the menu flashed up";
  StackManager::OnScreenStatusUpdatedEvent.removeAll();

  ASSERT_TRUE(leave());
  enter();
  EXPECT_TRUE(driver.find(door));
  EXPECT_EQ(sign(), "");
}

TEST_F(GardenDoorTest, WhatKeepsTheGardenAwayIsToldAndItCanBeAskedForAgain) {
  expectReasonsToBeTold([this] { tap(); }, [this] { return sign(); }, "DownloadICon");
  // It breaks off on its way.
  const fs::path whole = pack().string() + "-whole";
  fs::copy(pack(), whole);
  fs::resize_file(pack(), 9);
  tap();
  EXPECT_EQ(sign(), "ProgressIcon");
  EXPECT_TRUE(waitForSign("DownloadICon"));
  EXPECT_EQ(top(), "PackDamaged");
  StackManager::Instance()->OnBackButtonPressed(true);
  fs::rename(whole, pack());
  tap();
  ASSERT_TRUE(waitForSign("AlertICon"));

  // Nor does it lock the child in when it comes to harm on the device.
  cleanLog.allow("zorbigarden");
  cleanLog.allow("garden.xml");
  for (const auto& file : fs::recursive_directory_iterator(dataFolder().path()))
    if (file.is_regular_file() && file.path().string().find("zorbigarden") != std::string::npos)
      fs::resize_file(file, 30);
  tap();
  EXPECT_TRUE(waitForSign("ProgressIcon"));
  EXPECT_EQ(top(), room);
  ASSERT_TRUE(waitForSign("AlertICon"));
  tap();
  EXPECT_TRUE(driver.waitUntil([] { return top() == "NewActivityCC"; }, 2));
}

TEST_F(ZorbiRoomTest, EveryThingAnswersAtOnce) {
  for (const auto& [thing, sound] :
       std::vector<std::pair<std::string, std::string>>{{"teddy", "TeddySound"},
                                                        {"duck", "DuckSound"},
                                                        {"duck", "DuckSound"},
                                                        {"pen-stand", "PenStandSound"},
                                                        {"zorbi-lamp", "LampTapSound"},
                                                        {"pot", "PotSounds_2"},
                                                        {"pot", "PotSounds_3"},
                                                        {"pot", "PotSounds_1"},
                                                        {"book-1", "BookSound"},
                                                        {"book-2", "BookSound"},
                                                        {"chest", "DrawerOpenSound"},
                                                        {"chest", "DrawerCloseSound"},
                                                        {"monkey", "MonkeyjumpSound"}}) {
    ASSERT_TRUE(waitUntilFree()) << "before " << thing;
    const ChildEars ears;
    touch(pointOn("ZorbiRoom/" + thing));
    driver.wait(0.1);
    EXPECT_TRUE(ears.heard(sound)) << thing;
    driver.wait(1);  // until it is still again
  }
}

/// Each gives a little, whatever its own animator holds.
TEST_F(ZorbiRoomTest, WhatCantAnswerGivesWay) {
  RoomState::ButtonsClickble = false;
  InputController::Instance()->DisableInputForDelay(60);
  for (const std::string thing : {"monkey", "bed", "flute", "garden-door", "Log/Doors/Dance"}) {
    const Placement& place = driver.get("ZorbiRoom/" + thing).placement();
    touch(pointOn("ZorbiRoom/" + thing));
    driver.wait(0.07);
    EXPECT_GT(std::abs(place.rotation().z), 1) << thing;
    driver.wait(0.5);
    EXPECT_EQ(place.rotation().z, 0) << thing;
    EXPECT_EQ(place.scale().x, 1) << thing;
  }
}

TEST_F(ZorbiRoomTest, ManyHandsAreAllAnswered) {
  Finger second(runtime(), 1);
  const ChildEars ears;
  driver.press(pointOn("ZorbiRoom/teddy"));
  second.press(pointOn("ZorbiRoom/duck"));
  driver.release();
  second.release();
  touch(pointOfZorbi("Ray_Tummy"));
  driver.wait(0.1);
  for (const char* sound : {"TeddySound", "DuckSound", "Touch_Tummy1"})
    EXPECT_TRUE(ears.heard(sound)) << sound;
}

TEST_F(ZorbiRoomTest, HeTakesWhatHePlaysAndItComesBack) {
  for (const auto& [thing, sound, clip] :
       std::vector<std::array<std::string, 3>>{{"flute", "_FluteSound", "Music_Game/Zo_Flute"},
                                               {"whistle", "Blowing_Whistle", "Blowing_Whistle"},
                                               {"bugle", "_Front_BugalSound_1", "Music_Game/Zo_Front_Bugal"},
                                               {"bugle", "_Front_BugalSound_2", "Music_Game/Zo_Front_Bugal"},
                                               {"trumpet", "_TrumpetSound", "Music_Game/Zo_Trumpet"},
                                               {"saxophone", "_SexophoneSound", "Music_Game/Zo_Sexophone"},
                                               {"balls", "juggleSound", "Zo_Juggling"}}) {
    ASSERT_TRUE(waitUntilFree()) << "before " << thing;
    const ChildEars ears;
    touch(pointOn("ZorbiRoom/" + thing));
    EXPECT_TRUE(driver.waitUntil([&] { return zorbi().current().name == clip; }, 2)) << thing;
    EXPECT_TRUE(driver.waitUntil([&] { return ears.heard(sound); }, 1)) << thing;
    EXPECT_FALSE(driver.find("ZorbiRoom/" + thing)) << thing << " hangs there twice";
    EXPECT_TRUE(driver.waitUntil([&] { return driver.find("ZorbiRoom/" + thing) != nullptr; })) << thing;
  }
}

TEST_F(ZorbiRoomTest, TheMusicOfTheHouseMakesRoomForHis) {
  const AudioSource& music = *driver.find("House/Music")->get<AudioSource>();
  EXPECT_TRUE(music.isPlaying());
  touch(pointOn("ZorbiRoom/flute"));
  driver.wait(2);
  EXPECT_FALSE(music.isPlaying());
  ASSERT_TRUE(waitUntilFree());
  driver.wait(0.5);
  EXPECT_TRUE(music.isPlaying());
}

TEST_F(ZorbiRoomTest, WhenHeIsTickledHePutsItBack) {
  touch(pointOn("ZorbiRoom/flute"));
  driver.wait(2);
  ASSERT_FALSE(driver.find("ZorbiRoom/flute"));
  touch(pointOfZorbi("Ray_Face_Mid"));
  driver.wait(0.6);
  EXPECT_TRUE(driver.find("ZorbiRoom/flute"));
  EXPECT_TRUE(RoomState::ButtonsClickble);
}

/// The third time is funnier than the first.
TEST_F(ZorbiRoomTest, HeFeelsWhereHeIsTouched) {
  using Reactions = std::vector<std::string>;
  for (const auto& [place, expected] : std::vector<std::pair<std::string, Reactions>>{
           {"Ray_Tummy", {"Touch_Tummy1", "Touch_Tummy4"}},
           {"Ray_Left_Leg",
            {"Touch_Left_Leg", "Touch_Left_Leg", "Touch_Left_Leg", "Touch_Left_Leg_Jump", "Touch_left_Leg2",
             "Touch_Left_Leg"}},
           {"Ray_Right_Leg",
            {"Touch_Right_Leg", "Touch_Right_Leg", "Touch_Right_Leg", "Touch_Right_Leg_Jump",
             "Touch_Right_Leg2"}},
           {"Ray_Left_Hand",
            {"Touch_Left_Hand", "Touch_Left_Hand", "Touch_Left_Hand", "Saying_No_1", "Touch_Left_Hand"}},
           {"Ray_Right_Hand", {"Touch_Right_Hand", "Touch_Right_Hand", "Touch_Right_Hand", "Saying_No"}},
           {"Ray_Face_Left", {"Touch_Face_Left", "Touch_Face_Left"}},
           {"Ray_Face_Right", {"Touch_Face_Right", "Touch_Face_Fun"}},
           {"Ray_Face_Mid", {"Touch_Face_Mid"}}}) {
    for (const std::string& reaction : expected) {
      ASSERT_TRUE(waitUntilFree());
      ASSERT_TRUE(driver.waitUntil([] { return zorbi().current().name.starts_with("Room_Game/Zo_N_Idle"); }));
      driver.wait(0.2);
      touch(pointOfZorbi(place));
      EXPECT_EQ(zorbi().current().name, "Intro/Zorbi_Room_Touch/" + reaction) << place;
    }
  }
}

/// While he laughs his paws lie on his tummy, and a tickled foot is in the air.
TEST_F(ZorbiRoomTest, AFingerThatTapsOnMeansTheSamePlace) {
  for (const auto& [place, last] : std::vector<std::pair<std::string, std::string>>{
           {"Ray_Tummy", "Touch_Tummy4"}, {"Ray_Right_Leg", "Touch_Right_Leg_Jump"}}) {
    driver.wait(4);
    const Vec2 point = pointOfZorbi(place);
    const int touches = place == "Ray_Tummy" ? 2 : 4;
    for (int i = 0; i < touches; ++i) {
      touch(point);
      driver.wait(0.4);
    }
    EXPECT_EQ(zorbi().current().name, "Intro/Zorbi_Room_Touch/" + last);
  }
}

TEST_F(ZorbiRoomTest, ATouchEndsWhatHeSays) {
  driver.wait(1);
  ASSERT_TRUE(driver.waitUntil([] { return zorbi().current().name.ends_with("Zo_Hi_I'm_Zorbi"); }, 20));
  driver.wait(0.3);
  touch(pointOfZorbi("Ray_Tummy"));
  EXPECT_EQ(zorbi().current().name, "Intro/Zorbi_Room_Touch/Touch_Tummy1");
  EXPECT_FALSE(ZorbiRoomCharacterAnimations::Instance()->audioSource->isPlaying());
  // Left alone for long, he tells his name, and keeps the room busy; a finger gives it free.
  ASSERT_TRUE(
      driver.waitUntil([] { return zorbi().current().name.ends_with("Do you remember my name"); }, 200));
  driver.wait(0.5);
  EXPECT_FALSE(RoomState::ButtonsClickble);
  touch(pointOfZorbi("Ray_Tummy"));
  EXPECT_TRUE(RoomState::ButtonsClickble);
}

TEST_F(ZorbiRoomTest, TheRoomIsLeftAtEveryMoment) {
  for (const std::string thing :
       {"flute", "monkey", "Log/Doors/Dance", "Log/Doors/Friends", "Log/Doors/Family"})
    for (const double after : {0.05, 0.5, 0.9, 2.5}) {
      ASSERT_TRUE(waitUntilFree());
      touch(pointOn("ZorbiRoom/" + thing));
      driver.wait(after);
      ASSERT_TRUE(leave()) << after << " s after " << thing;
      driver.wait(1);
      enter();
    }
  ASSERT_TRUE(waitUntilFree());
  touch(pointOn("SafeArea/Close"));
  driver.wait(1.2);
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_TRUE(BackgroundMusicController::Instance()->BackgroundSource->isPlaying());
}

TEST_F(ZorbiRoomTest, WhoWantsBackWhileTheGardenOpensComesBack) {
  child.fetch("zorbigarden");
  const Ref<AudioSource> music = BackgroundMusicController::Instance()->BackgroundSource;
  for (const double after : {0.02, 0.35, 0.6, 1.05}) {
    ASSERT_TRUE(leave());
    driver.wait(1);
    EXPECT_EQ(top(), "MainScreen") << after;
    EXPECT_TRUE(music->isPlaying() && music->volume() > 0) << after;
    enter();
    ASSERT_TRUE(waitUntilFree());
    touch(pointOn("ZorbiRoom/Log/Doors/Garden"));
    driver.wait(after);
  }
}

/// Two impatient hands on everything at once; then the room is as free as before.
TEST_F(ZorbiRoomTest, NothingLocksUnderTwoHands) {
  engine::random().seed(5);
  Random hands(7);
  Finger left(runtime(), 1), right(runtime(), 2);
  for (const Ref<GardenDoor>& door : driver.get(room).getAllBelow<GardenDoor>(Inactive::Include))
    destroy(door->object());
  const Vec2 screen = window().size();
  for (int i = 0; i < 400; ++i) {
    // Not on the X.
    const auto anywhere = [&] {
      return Vec2{hands.real(0.1f * screen.x, screen.x), hands.real(0, screen.y)};
    };
    left.press(anywhere());
    right.press(anywhere());
    left.release();
    right.release();
    driver.wait(hands.real(0, 0.6f));
  }
  ASSERT_EQ(top(), room);
  EXPECT_TRUE(waitUntilFree(30));
  EXPECT_TRUE(leave());
}
