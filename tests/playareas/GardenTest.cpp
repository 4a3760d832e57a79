// The garden itself: it scrolls to its ends, everything in it answers a finger, and its sounds obey the
// child's switches.
#include <gmock/gmock.h>

#include "core/screens/PackedScreens.h"
#include "core/startup/GameAssetManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Skeleton.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScrollView.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/ICharacter.h"
#include "playareas/garden/Lawns.h"
#include "tests/PopupFixture.h"
#include "tools/play/Child.h"
#include "tools/play/ChildEars.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class GardenTest : public PopupFixture {
 protected:
  GardenTest() { Child(driver).fetch("zorbigarden"); }
  void enter() {
    StackManager::Instance()->SpawnUIScreen(gardenScreen);
    driver.wait(1);
  }
  static Lawns& lawns() { return *Lawns::Instance(); }
  static AudioControlNewCC& sounds() { return *AudioControlNewCC::Instance(); }
  static void beQuiet() {
    for (const CharacterName name : {CharacterName::Zorbi, CharacterName::Pemmi})
      sounds().StopCharacterAudioLoop(*ICharacter::find(name));
  }
  static Vec2 pixels(Vec2 place) { return canvases().toPixels(lawns().toScreen(place)); }
  static Vec2 feet(const Object& thing) { return lawns().fromScreen(thing.placement().toScreen().apply({})); }
  void bringIntoView(float x) {
    BackGroundMoving::Instance()->bringToMiddle(x);
    driver.wait(6);
  }
  /// What moves by itself, as it is now.
  static std::string looks(const Object& thing) {
    std::string looks;
    for (const Ref<Animator>& part : thing.getAllBelow<Animator>(Inactive::Include)) looks += part->state();
    looks +=
        std::to_string(thing.placement().scale().y) + std::to_string(thing.placement().localPosition().x);
    for (const Ref<Skeleton>& part : thing.getAllBelow<Skeleton>()) looks += part->current().name;
    return looks;
  }
};

TEST_F(GardenTest, AFingerScrollsItToItsEndsAndWhatIsFarPassesSlower) {
  enter();
  // Until then it follows Zorbi, who runs in.
  ASSERT_TRUE(driver.waitUntil([] { return BackGroundMoving::scrollHandler->horizontal; }, 15));
  const auto hills = driver.get("Hills").get<RawImage>(), woods = driver.get("Woods").get<RawImage>();
  const float left = lawns().seen().left, hill = hills->window().x, wood = woods->window().x;
  driver.press({900, 520});
  driver.moveTo({400, 520});
  const float way = lawns().seen().left - left;
  EXPECT_GT(way, 300);
  EXPECT_NEAR((hills->window().x - hill) * 1800, way * .15f, 1);
  EXPECT_NEAR((woods->window().x - wood) * 1800, way * .4f, 1);
  driver.wait(.5);
  EXPECT_NEAR(lawns().seen().left, left + way, .1);
  driver.release();
  for (const float end : {1.f, 0.f}) {
    for (int swipe = 0; swipe < 12; ++swipe) {
      driver.press({end == 1 ? 1000.f : 200.f, 520});
      driver.moveTo({end == 1 ? 200.f : 1000.f, 520}, .15);
      driver.release();
      // Nothing bare is seen beyond an end, not even for a frame.
      for (int frame = 0; frame < 12; ++frame, driver.wait(1. / 60)) {
        EXPECT_GE(lawns().seen().left, -.1f);
        EXPECT_LE(lawns().seen().right, lawns().width() + .1f);
      }
    }
    EXPECT_EQ(BackGroundMoving::scrollHandler->horizontalPosition(), end);
  }
}

TEST_F(GardenTest, EverythingAnswersATapInSight) {
  enter();
  int answers = 0;
  for (const Ref<Button>& button : lawns().object().getAllBelow<Button>()) {
    const Object& thing = button->object();
    if (thing.parent()->getAbove<Button>()) continue;  // a key of the piano
    const std::string before = looks(thing);
    PointerEvent tap;
    button->onPointerClick(tap);
    driver.wait(.1);
    EXPECT_NE(looks(thing), before) << thing.path();
    driver.wait(1.3);  // the flower pot shuts the gate
    ++answers;
  }
  EXPECT_GT(answers, 60);
}

TEST_F(GardenTest, MushroomsLandWhereTheyAreSeen) {
  enter();
  bringIntoView(1000);
  const Ref<Object> mushroom = driver.get("MushRoom");
  struct Case {
    Vec2 to;
    const char* line;
    float x;
  };
  const Case cases[] = {
      {{1000, -470}, "Layer1", 1000},  // over the front lawn
      {{1000, -390}, "Layer2", 1000},
      {{620, -200}, "Layer4", 620},
      {{500, -630}, "BGLayer", 500},
  };
  // Its neighbour was only tapped.
  driver.press(pixels({1190, -535}));
  driver.release();
  for (const Case& one : cases) {
    driver.press(pixels(feet(*mushroom) + Vec2{0, 30}));
    driver.moveTo(pixels(one.to + Vec2{0, 30}), .3);
    driver.release();
    driver.wait(1);
    EXPECT_EQ(mushroom->parent()->name(), one.line);
    EXPECT_NEAR(feet(*mushroom).x, one.x, 4);
    EXPECT_EQ(mushroom->placement().localPosition().y, 0);
  }
}

TEST_F(GardenTest, AKeyBringsItsSoundsInTheirTime) {
  enter();
  driver.wait(8);  // the greeting
  beQuiet();
  ChildEars ears;
  const auto hear = [&](const std::string& key, double time,
                        CharacterName who = CharacterName::None) -> const ChildEars& {
    ears.forget();
    sounds().SetSpicificAudio(key, 2.5f, who);
    driver.wait(time);
    return ears;
  };
  EXPECT_TRUE(hear("Car_Horn_1", .3).heard("Car_Horn_1"));
  EXPECT_FALSE(ears.heard("I love My Car_Ring_Done"));
  driver.wait(2);
  EXPECT_TRUE(ears.heard("I love My Car_Ring_Done"));
  EXPECT_FALSE(hear("Wobble_toy_Zorbi_Laugh", 2).heard("Wobble toy Zorbi Laugh"));
  driver.wait(1);
  EXPECT_TRUE(ears.heard("Wobble toy Zorbi Laugh"));
  EXPECT_TRUE(hear("BgPianoSound2", .3).heard("keyboard_music_2"));
  EXPECT_FALSE(hear("horse_Loop", 3).heard("horse_Loop"));  // nobody rides
  EXPECT_TRUE(hear("horse_Loop", 3, CharacterName::Pemmi).heard("horse_Loop"));
  beQuiet();
}

TEST_F(GardenTest, AllSoundsOfItsTableAreThere) {
  enter();
  cleanLog.taken();
  for (const char* key : {"Zorbi_running_break_skid_1",
                          "Quack_Quack",
                          "Zo_Football_Kick_Laugh",
                          "Yahoo_2",
                          "Trampoline_Jumping1",
                          "Trampoline_Jumping2",
                          "Trampoline_Jumping_Happy1",
                          "Zorbi_Dizzy_Effect",
                          "Hey_Pemmi",
                          "Zorbi_sneezing",
                          "Zorbi_Zzz",
                          "Paper_plain_Release",
                          "Paper_Plane_woohhoooo",
                          "Zo_Kick_Left_kung_fu",
                          "Zo_punch_Left_kung_fu",
                          "Mooo_I_am_a_cow",
                          "Mooo_Mooo",
                          "oinky_oinky",
                          "oinky_oinky_here_comes_pig",
                          "Quack_Quack_here_comes",
                          "Zorbi_Jump",
                          "Mouth_Swoosh",
                          "Yahhhh1",
                          "Zorbi_Pick_up",
                          "Zorbi_Entry_In_Garden",
                          "Ohh2",
                          "Lets_have_some_fun",
                          "Hi_i_am_Zorbi",
                          "Zo_Ball_Jump",
                          "Pin_power_touch_Object",
                          "Hehehehehe_Laugh3",
                          "Hummmm",
                          "wooohhhh",
                          "Hello4",
                          "Hehehehehe_Balloon_pop",
                          "Blink",
                          "hurray_horse",
                          "Zo_Laugh_3",
                          "Zo_Bath_Tube_1time",
                          "lets_go_Starting",
                          "Wobble_toy_Zorbi_Laugh",
                          "PM_Hummmm",
                          "PM_sneezing",
                          "PM_Zzz",
                          "PM_Ball_Jump",
                          "PM_Dizzy_Effect",
                          "PM_Bath_Tube_1time",
                          "PM_hurray_horse",
                          "PM_Football_Kick_Laugh",
                          "PM_Hello4",
                          "PM_Ohh2",
                          "PM_Wobble toy PM Laugh",
                          "PM_punch_Left_kung_fu",
                          "PM_Kick_Left_kung_fu",
                          "PM_Quack_Quack",
                          "PM_Mooo_Mooo",
                          "PM_oinky_oinky",
                          "PM_wooohhhh",
                          "PM_Hehehehehe _Balloon_pop",
                          "PM_Hehehehehe_Laugh3",
                          "PM_Yahoo_2",
                          "PM_Yahhhh1",
                          "PM_Pick_up",
                          "PM_Jump",
                          "PM_Hi i am Pemmi",
                          "PM_Hi_i_am_Pemmi",
                          "PM_Laugh_3",
                          "yes_Zorbi _PEMMI",
                          "PM_Paper_Plane_woohhoooo",
                          "PM_Lets play_Pemmi",
                          "horse_Loop_Pemmi",
                          "Punch_Wobble_toy",
                          "Punch",
                          "Balloon_Appear_1",
                          "Ball_Appear_1",
                          "Lag_1",
                          "Lag_2",
                          "Car_Change",
                          "Ball_Bounce",
                          "Wobble_toy_Toing",
                          "Car_Start",
                          "Ball_Kick",
                          "Car_Engine_loop",
                          "BgPianoSound1",
                          "BgPianoSound2",
                          "Pin_Power_Apper",
                          "Pin power touch Object",
                          "Plane_Music",
                          "Radio_Dance",
                          "horse_Voice",
                          "horse_Loop",
                          "Car_Horn_1",
                          "PM_Whoa This car is amazing",
                          "FrontTree",
                          "BackTree",
                          "Bushes",
                          "MushRoom",
                          "Zo_Slide_1",
                          "Zo_Slide_2",
                          "Scooter_Zo",
                          "PM_Slide_1",
                          "PM_Slide_2",
                          "Scooter"})
    sounds().SetSpicificAudio(key, 0, CharacterName::Zorbi);
  for (const char* list : {"ZorbipickUpSounds", "PM_pickUpSounds", "SkateRampActivity", "PM_SkateBoardSounds",
                           "BathTubActivity", "PM_BathTubSounds", "PianoActivity", "Balloonpop"})
    for (int i = 0; i < 8; ++i) sounds().SetRandomAudioFromList(list, 0, CharacterName::Zorbi);
  EXPECT_THAT(cleanLog.taken(), testing::Not(testing::HasSubstr("is null")));
}

TEST_F(GardenTest, IsQuietWhereTheFamilyWantsIt) {
  AudioManager::Instance()->SetSoundStatus(false);
  AudioManager::Instance()->SetMusicStatus(false);
  const ChildEars ears;
  enter();
  sounds().SetSpicificAudio("Car_Engine_loop", 0, CharacterName::Zorbi);
  sounds().PlayClip("Mooo_Mooo");
  sounds().StartBackgroundAudioClip();
  driver.wait(6);
  EXPECT_THAT(ears.sounds(), ElementsAre());
}

TEST_F(GardenTest, ASignLeadsToWhoIsOutOfSight) {
  enter();
  bringIntoView(6000);
  ASSERT_TRUE(driver.find("ArrowRight/Pemmi"));
  EXPECT_FALSE(driver.find("ArrowLeft/Pemmi"));
  driver.tap("ArrowRight/Pemmi/Sign/finder-left");
  // A finger on the lawn doesn't stop it half way.
  driver.wait(.6);
  driver.press({600, 600});
  driver.release();
  driver.wait(5);
  EXPECT_TRUE(BackGroundMoving::scrollHandler->horizontal);
  EXPECT_TRUE(ICharacter::find(CharacterName::Pemmi)->isInScreen());
  EXPECT_FALSE(driver.find("ArrowRight/Pemmi"));
}

TEST_F(GardenTest, LeadsBackIntoZorbisRoomOrToTheMenu) {
  const auto music = [] { return BackgroundMusicController::Instance()->BackgroundSource->volume(); };
  auto& packs = world().first<GameAssetManager>()->AssetBundles();
  enter();
  driver.waitForArrival([&] { return packs.contains("zorbiroomrewamp"); });
  packs.erase("zorbiroomrewamp");
  EXPECT_EQ(music(), 0);
  press("Back");
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_EQ(music(), 1);
  Child(driver).fetch("zorbiroomrewamp");
  enter();
  press("Back");
  EXPECT_EQ(top(), roomScreen);
  EXPECT_FALSE(driver.find(gardenScreen));
  EXPECT_EQ(music(), 1);
}

}  // namespace
