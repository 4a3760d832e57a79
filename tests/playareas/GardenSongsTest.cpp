// What sings and makes music in the garden, and what rocks: piano, radio, masks, the egg friend, the
// strawberry plane and the banana.
#include <gmock/gmock.h>

#include "engine/audio/AudioSource.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/GardenEggControl.h"
#include "tests/playareas/GardenFriends.h"
#include "tools/play/ChildEars.h"

using testing::AllOf;
using testing::AnyOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;

namespace {

class GardenSongsTest : public GardenFriends {
 protected:
  void putOn(CharacterName name, const char* where) { GardenFriends::putOn(name, *toy(driver, where)); }
  void waitFor(const char* where) {
    EXPECT_TRUE(driver.waitUntil([&] { return toy(driver, where)->IsactivityFree(); }, 20)) << where;
  }
  /// He himself, or what he plays on.
  static bool sounds(const ICharacter& one) {
    const AudioControlNewCC& all = *AudioControlNewCC::Instance();
    return (one.characterName() == CharacterName::Zorbi ? all.zorbiAudioSource : all.pemmiAudioSource)
        ->isPlaying();
  }
  static bool gardenPlays() { return AudioControlNewCC::Instance()->BgAudioSource->isPlaying(); }
  static float placeOf(const Object& thing) {
    return lawns().fromScreen(thing.placement().toScreen().apply({})).x;
  }
};

TEST_F(GardenSongsTest, BothFriendsPlay) {
  for (const char* const where : {"Piano", "Table", "AnimalMask", "Egg", "Plane", "SkateRamp"})
    expectToPlayOn(where);
}

TEST_F(GardenSongsTest, TheyMayBeTakenAwayAtAnyMoment) {
  struct Case {
    const char* toy;
    double length;
  };
  for (const auto& [where, length] : std::initializer_list<Case>{
           {"Piano", 14}, {"Table", 12}, {"AnimalMask", 7}, {"Egg", 10}, {"Plane", 7}, {"SkateRamp", 12}}) {
    expectToComeAwayFrom(where, length);
    EXPECT_TRUE(gardenPlays()) << where;
  }
}

TEST_F(GardenSongsTest, TheKeysOfThePianoGoDownUnderHisFeetInTime) {
  struct Case {
    float x;  // from its middle
    std::vector<int> keys;
  };
  const Case cases[] = {{-250, {1, 1, 2, 3, 4, 4, 3, 3, 2, 1, 1, 2, 3, 4, 4, 3, 3, 2}},
                        {0, {4, 4, 3, 4, 5, 5, 4, 3, 4, 4, 4, 3, 4, 5, 5, 4, 3, 4}},
                        {250, {6, 6, 5, 6, 7, 7, 6, 5, 6, 6, 6, 5, 6, 7, 7, 6, 5, 6}}};
  const Ref<GardenStateInfo> piano = toy(driver, "Piano");
  const auto lit = [&] {
    std::vector<int> down;
    for (int key = 1; key <= 7; ++key)
      if (piano->object().descendant("piano-key-" + std::to_string(key) + "-lit")->activeSelf())
        down.push_back(key);
    return down;
  };
  for (const Case& one : cases) {
    const CharacterName name = both[one.x == 0];
    meet(name, placeOf(piano->object()));
    lift(name, at({placeOf(piano->object()) + one.x, -300}));
    driver.wait(1);
    driver.release();
    driver.wait(1.3);  // two beats of the tune
    for (const int key : one.keys) {
      EXPECT_THAT(lit(), ElementsAre(key));
      const Object& seat = *piano->object().descendant("piano-key-" + std::to_string(key))->child("seat");
      EXPECT_NEAR(feet(who(name)).x, placeOf(seat), 12);
      driver.wait(.3);
      EXPECT_THAT(lit(), ElementsAre()) << "he is in the air";
      driver.wait(.3);
    }
    expectToStand("piano");
  }
}

TEST_F(GardenSongsTest, ThePianosTunesTakeTurns) {
  const ChildEars ears;
  for (const char* const tune : {"keyboard_music_2", "keyboard_music_1"}) {
    putOn(CharacterName::Zorbi, "Piano");
    EXPECT_TRUE(ears.heard(tune));
    driver.wait(.5);
    EXPECT_FALSE(gardenPlays());
    waitFor("Piano");
    EXPECT_TRUE(gardenPlays());
  }
}

TEST_F(GardenSongsTest, OneSongIsHeardAtATime) {
  const char* const places[] = {"Piano", "Egg", "AnimalMask", "Piano", "Table"};
  for (int i = 0; i + 1 < std::ssize(places); ++i) {
    const ICharacter &first = who(both[i % 2]), &second = who(both[1 - i % 2]);
    GardenStateInfo::takeAway(second);
    meet(second.characterName(), 3900);
    putOn(first.characterName(), places[i]);
    driver.wait(1.5);
    toy(driver, places[i + 1])->EnterState(who(second.characterName()));
    EXPECT_FALSE(sounds(first)) << places[i] << " before " << places[i + 1];
    EXPECT_TRUE(driver.waitUntil([&] { return stands(first); }, 2)) << "he listens";
    EXPECT_GT(second.CurrentStatus(), Status::TummyDragActivity);
  }
}

TEST_F(GardenSongsTest, WhoLeavesASongBehindHearsTheGardenAgain) {
  putOn(CharacterName::Zorbi, "Piano");
  const auto go = [&](float way) {
    lawns().scroll(way);
    driver.wait(.6);
    return gardenPlays();
  };
  EXPECT_FALSE(go(0));
  EXPECT_TRUE(go(-2000));
  EXPECT_FALSE(go(2000)) << "back at the piano";
}

TEST_F(GardenSongsTest, NobodyTalksOverASong) {
  putOn(CharacterName::Zorbi, "Table");
  const ChildEars ears;
  meet(CharacterName::Pemmi, 1000);
  waitFor("Table");
  EXPECT_THAT(ears.sounds(), ElementsAre());
}

TEST_F(GardenSongsTest, TwoWhoAreLeftAloneLetEachOtherFinish) {
  const ICharacter &zorbi = who(CharacterName::Zorbi), &pemmi = who(CharacterName::Pemmi);
  ChildEars ears;
  for (int tenths = 0; tenths < 1200; ++tenths, driver.wait(.1))
    EXPECT_FALSE(sounds(zorbi) && sounds(pemmi)) << "after " << tenths / 10. << " s";
  for (const char* const line : {"Hello4", "PM_Hello4", "Hummmm", "PM_Hummmm"})
    EXPECT_TRUE(ears.heard(line)) << line;

  // A child who lifts one of them isn't kept waiting.
  EXPECT_TRUE(driver.waitUntil([&] { return sounds(pemmi); }, 30));
  ears.forget();
  lift(CharacterName::Zorbi, engine::window().size() * .5f, .2);
  EXPECT_TRUE(ears.heard("Zorbi_Pick_up"));
}

TEST_F(GardenSongsTest, WhoStandsBeforeASingerMakesRoom) {
  const ICharacter &singer = who(CharacterName::Zorbi), &other = who(CharacterName::Pemmi);
  for (const char* const where : {"Egg", "AnimalMask"}) {
    putOn(singer.characterName(), where);
    meet(other.characterName(), feet(singer).x + 10);
    const auto isSeen = [&] { return std::abs(feet(singer).x - feet(other).x) > 90; };
    EXPECT_TRUE(driver.waitUntil(isSeen, 5)) << where;
    EXPECT_FALSE(toy(driver, where)->IsactivityFree()) << "he still sings";
  }
}

TEST_F(GardenSongsTest, TheChildPlaysThePianoToo) {
  meet(CharacterName::Pemmi, 3900);
  lawns().scroll(placeOf(driver.get("Piano")) - 3900);
  driver.wait(.2);
  const ChildEars ears;
  std::vector<std::string> notes;
  for (const char key : {'1', '2', '3', '4', '5', '6', '7', '7'}) {
    const std::string name = std::string("piano-key-") + key;
    driver.press(driver.middle(name) - Vec2{0, 20});
    driver.release();
    driver.wait(.1);
    EXPECT_TRUE(driver.find(name + "-lit")) << "it lights up";
    notes.push_back(std::string("Keyboard_Key_W_") + key);
  }
  EXPECT_EQ(ears.sounds(), notes);
}

TEST_F(GardenSongsTest, WhoIsTakenAwayFallsSilent) {
  for (const char* const where : {"Piano", "Table", "AnimalMask", "Egg", "Plane"}) {
    putOn(CharacterName::Pemmi, where);
    driver.wait(1);
    const auto sings = [&] {
      const Ref<engine::AudioSource> own = driver.get(where).get<engine::AudioSource>();
      return AudioControlNewCC::Instance()->pemmiAudioSource->isPlaying() || (own && own->isPlaying());
    };
    EXPECT_TRUE(sings()) << where;
    GardenStateInfo::takeAway(who(CharacterName::Pemmi));
    EXPECT_FALSE(sings()) << where;
    who(CharacterName::Pemmi).standInGarden();
  }
}

TEST_F(GardenSongsTest, TheCowComesFirstAndEachMaskHangsOnItsPegAgain) {
  for (int round = 0; round < 2; ++round) {
    std::vector<std::string> worn;
    for (int visit = 0; visit < 3; ++visit) {
      putOn(both[visit % 2], "AnimalMask");
      for (const char* const mask : {"cow", "duck", "pig"})
        if (!driver.get("AnimalMask").child(mask)->activeSelf()) worn.emplace_back(mask);
      waitFor("AnimalMask");
    }
    EXPECT_THAT(worn, AnyOf(ElementsAre("cow", "duck", "pig"), ElementsAre("cow", "pig", "duck")));
  }
}

TEST_F(GardenSongsTest, ChanceLeavesNothingOut) {
  ICharacter& zorbi = who(CharacterName::Zorbi);
  const auto visits = [&](const char* where) {
    std::string clips;
    for (int visit = 0; visit < 48; ++visit) {
      toy(driver, where)->EnterState(zorbi);
      driver.wait(.05);
      clips += zorbi.CharcterSkeleton().current().name + "; ";
      GardenStateInfo::takeAway(zorbi);
      zorbi.standInGarden();
    }
    return clips;
  };
  EXPECT_THAT(visits("Plane"), AllOf(HasSubstr("Plane_Fast"), HasSubstr("Plane_Slow")));
  // After the cow
  EXPECT_THAT(visits("AnimalMask"),
              AllOf(HasSubstr("cow; Animal/Zo_1Quack"), HasSubstr("cow; Animal/Zo_1oinky")));
  const Ref<GardenEggControl> egg = driver.get("Egg").get<GardenEggControl>();
  meet(CharacterName::Zorbi, placeOf(egg->object()) + 300);
  const ChildEars ears;
  for (int dance = 0; dance < 16; ++dance) {
    egg->OnEggTapped();
    driver.wait(1);
    egg->TriggerIntruption();
  }
  EXPECT_THAT(ears.sounds(), IsSupersetOf({"Dance_2_Hand_1", "Dance_2_Hand_2"}));
}

TEST_F(GardenSongsTest, TheEggFriendKnowsTwoSongs) {
  ChildEars ears;
  const auto sing = [&](double time) {
    ears.forget();
    putOn(CharacterName::Zorbi, "Egg");
    driver.wait(time);
    return ears.heard("Egg_N_I_am_so_happy_01")    ? "happy"
           : ears.heard("Wave_Wave_and_say_hello") ? "wave"
                                                   : "";
  };
  const auto takeAway = [&] {
    const Vec2 size = engine::window().size();
    lift(CharacterName::Zorbi, {size.x / 2, size.y - 40});
    driver.release();
    expectToStand("egg");
  };
  EXPECT_STREQ(sing(.5), "happy");
  takeAway();
  EXPECT_STREQ(sing(2.5), "happy") << "he hadn't sung its first line";
  takeAway();
  EXPECT_STREQ(sing(8), "wave");
  EXPECT_STREQ(sing(0), "happy");
  takeAway();
  // Only who sings laughs at its end.
  ears.forget();
  putOn(CharacterName::Pemmi, "Egg");
  expectToStand("egg", 30);
  EXPECT_TRUE(ears.heard("PM_Hehe_Laugh4"));
  EXPECT_FALSE(ears.heard("Jump_HappySmiling_05_6"));
}

}  // namespace
