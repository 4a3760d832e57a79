// In a pack, figures of the game have the pack's own clips, which last as long as its voices do.
#include "app/Game.h"
#include "engine/animation/SkeletonData.h"
#include "engine/audio/AudioClip.h"
#include "tests/Fixture.h"

using namespace engine;

class PackCharacterTest : public EngineTest {
 protected:
  static engine::Setup built() {
    engine::Setup setup;
    setup.assets = gameSetup().assets;
    return setup;
  }
  PackCharacterTest() : EngineTest(built()) {}
  // Packs lie unpacked beside the game's own bundle, in the folder that Build::folderOf() gives
  // them.
  static Bundle pack(const std::string& name) {
    return {name, (std::filesystem::path(gameSetup().assets) / "../unpacked" / name).string()};
  }
};

/// Somebody who opens and shuts his mouth after his line, or is cut off in it, looks like a puppet.
TEST_F(PackCharacterTest, ClipsLastAsLongAsTheirLines) {
  int lines = 0;
  for (const char* name : {"zorbiroomrewamp", "zorbigarden"}) {
    const Bundle bundle = pack(name);
    // A line spoken in the pack's own sounds comes first; only if the pack has none is it looked
    // for in the game's resources.
    const auto voice = [&](const std::string& line) {
      const Asset<AudioClip> own = bundle.load<AudioClip>(line);
      return own ? own : resources().load<AudioClip>(line);
    };
    for (const AssetEntry* entry : bundle.entries("skeleton")) {
      const Asset<SkeletonData> figure = bundle.load<SkeletonData>(entry->name);
      ASSERT_TRUE(figure) << entry->name;
      for (const SkeletonData::Clip& clip : figure->clips) {
        const std::string what = entry->name + " in " + name + ": " + clip.name;
        // Clips without a voice are free in their length, but one that has a voice must match it
        // to the millisecond.
        if (!clip.voice.empty()) {
          ASSERT_TRUE(voice(clip.voice)) << what << " says " << clip.voice;
          EXPECT_NEAR(clip.length, voice(clip.voice)->length(), .001) << what;
        }
        // A clip can also hold several phrases, each with its own voice and beginning. The last
        // may outlast the clip by 0.1 s at most: one that begins at 2 s and lasts 1.5 s needs a
        // clip of at least 3.4 s.
        for (const SkeletonData::Phrase& phrase : clip.phrases) {
          if (phrase.voice.empty()) continue;
          ASSERT_TRUE(voice(phrase.voice)) << what << " says " << phrase.voice;
          EXPECT_NEAR(phrase.length, voice(phrase.voice)->length(), .001) << what;
          EXPECT_LE(phrase.begin + phrase.length, clip.length + .1) << what << " ends before its line";
          ++lines;
        }
      }
    }
  }
  // Counts the voiced phrases alone, so that the checks above can't pass for want of anything to
  // check.
  EXPECT_GT(lines, 20);
}

// The figure loaded from the pack has every clip name of the game's figure, with the pack's
// version where both have one. It works in one direction only: the game's figure stays without the
// clips of the pack.
TEST_F(PackCharacterTest, APacksClipTakesThePlaceOfEverybodys) {
  const Bundle garden = pack("zorbigarden");
  const auto pemmi = garden.load<SkeletonData>("characters/pemmi");
  const auto everywhere = resources().load<SkeletonData>("characters/pemmi");
  EXPECT_LT(pemmi->clip("Idle")->length, 1.5) << "or she would seldom get to her hello";
  EXPECT_GT(everywhere->clip("Idle")->length, 4);
  for (const SkeletonData::Clip& clip : everywhere->clips) EXPECT_TRUE(pemmi->clip(clip.name)) << clip.name;
  EXPECT_FALSE(everywhere->clip("Idle_New")) << "the menu doesn't carry the garden's";
}
