// A mode that comes in a pack of its own brings its pictures, sounds and effects along, from the sources to
// the round.
#include <gmock/gmock.h>

#include "app/Game.h"
#include "core/GameUIController.h"
#include "core/effects/ParticleSpawner.h"
#include "core/screens/StackManager.h"
#include "core/startup/GameAssetManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Template.h"
#include "engine/object/Types.h"
#include "engine/object/World.h"
#include "engine/platform/Packs.h"
#include "engine/ui/Image.h"
#include "gameplay/GamePlayUI.h"
#include "tests/CleanLog.h"
#include "tools/builder/Build.h"
#include "tools/play/Child.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

// Builds a small pack in a temporary folder, then either plays it in the real game or spoils one
// name in it and reads what the build complains of. The fixture's constructor writes the sources,
// build() turns them into packs and checks them, and game() links the result beside the real
// bundles, so a successful build has to come first. The component here holds a template and a
// sound, so references from plain fields are tested besides those of Image and AudioSource.
class Stones : public Component {
 public:
  Asset<Template> burst;
  Asset<AudioClip> crash;
};

class PackModeTest : public testing::Test {
 protected:
  PackModeTest() {
    // Registered before anything is built or played, as the template of the mode below has a
    // Stones element with these two fields.
    types().add<Stones>().fields<&Stones::burst, &Stones::crash>();
    write("templates/Common.xml", "<object/>");
    // A picture is asked for by file and group, "stones/red", but its own name is the group's id
    // alone, "red".
    write("packs/tilecrashmode/pictures/stones.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8">
        <g id="red" data-box="0 0 8 8"><rect width="8" height="8" fill="red"/></g></svg>)");
    write("packs/tilecrashmode/sounds/stones.xml", R"(<sounds>
        <instrument name="stone" partials="1 0 .1"/>
        <sound name="crash"><play instrument="stone" beat=".1">c3</play></sound></sounds>)");
    // Referred to by its path, "Effects/stone-burst"; the object's name, "Burst", plays no part in
    // finding it.
    write("packs/tilecrashmode/templates/Effects/stone-burst.xml", R"(<object name="Burst">
        <ParticleSystem pictures="stones/red" life="0.5"><burst count="3"/></ParticleSystem></object>)");
    write("packs/tilecrashmode/templates/TileCrash_Mode.xml", mode("stones/red", "crash", "stone-burst"));
  }
  static std::string mode(const std::string& picture, const std::string& sound, const std::string& effect) {
    return "<object name=\"TileCrash_Mode\">\n<Image picture=\"" + picture + "\"/>\n<AudioSource clip=\"" +
           sound + "\"/>\n<Stones crash=\"" + sound + "\" burst=\"Effects/" + effect + "\"/></object>";
  }
  void write(const std::string& path, const std::string& text) const {
    const fs::path file = fs::path(folder.path) / "assets" / path;
    fs::create_directories(file.parent_path());
    builder::writeFile(file, text);
  }
  // The checks run only when the build itself went through, and the first failure ends the chain.
  bool build() const {
    builder::Build build(folder.path + "/assets", "", folder.path + "/built");
    builder::addPictures(build);
    builder::addSounds(build);
    builder::addTexts(build);
    return build.run() && builder::checkPacks(build) && builder::checkTemplates(build);
  }
  /// The real game, with the packs that were built here.
  engine::Setup game() const {
    const fs::path real = fs::path(gameSetup().assets).parent_path(), own = folder.path;
    // Throws when a link exists already, so a test can call this once per folder.
    for (const char* bundle : {"resources", "englishsound_en"})
      fs::create_directory_symlink(real / bundle, own / bundle);
    fs::create_directory_symlink(own / "built/packs", own / "packs");
    engine::Setup setup = gameSetup();
    // The packs are found beside this folder, which is why the real bundles are linked in next to
    // the built ones.
    setup.assets = own / "resources";
    return setup;
  }

  TemporaryFolder folder;
};

}  // namespace

TEST_F(PackModeTest, TheHostPlaysItWithAllThatItsPackBrings) {
  ASSERT_TRUE(build());
  // Made before the driver and so destroyed after it, which covers the game's end as well.
  CleanLog cleanLog;
  Driver driver(game());
  Child child(driver);
  ASSERT_TRUE(child.waitForMenu());
  const Packs::Request pack = packs().retrieveBundle("tilecrashmode");
  ASSERT_TRUE(driver.waitForArrival([&] { return pack->done(); }));
  // Entered before the mode is chosen, since the screen spawned below has to find the mode's
  // object in this bundle.
  world().first<GameAssetManager>()->AssetBundles().emplace("tilecrashmode", pack->bundle());
  GameUIController::Instance()->setGameModeAndName("TileCrash");
  StackManager::Instance()->SpawnUIScreen("GamePlay");
  ASSERT_TRUE(driver.waitUntil([] { return bool(GamePlayUI::Instance()->currentGameMode); }, 10));

  const Ref<Object> mode = GamePlayUI::Instance()->currentGameMode;
  EXPECT_EQ(mode->get<Image>()->picture()->name(), "red");
  EXPECT_EQ(mode->get<AudioSource>()->clip()->name(), "crash");
  EXPECT_EQ(mode->get<Stones>()->crash->name(), "crash");
  EXPECT_TRUE(mode->get<Stones>()->burst->make(&*mode));
  // The pool takes the bare name, without "Effects/", unlike the field above.
  EXPECT_TRUE(ParticleSpawner::ParticlePool->spawn("stone-burst", *mode));
}

TEST_F(PackModeTest, WhatItLacksFailsTheBuildWithFileAndLine) {
  // One name is wrong in each case and the other two stay good, so the fault can come from that
  // name alone.
  const std::pair<std::string, const char*> cases[] = {
      {mode("stones/blue", "crash", "stone-burst"), "TileCrash_Mode.xml:2: no picture \"stones/blue\""},
      {mode("stones/red", "crack", "stone-burst"), "TileCrash_Mode.xml:3: no sound \"crack\""},
      {mode("stones/red", "crash", "dust"), "TileCrash_Mode.xml:4: no template \"Effects/dust\""}};
  for (const auto& [text, fault] : cases) {
    write("packs/tilecrashmode/templates/TileCrash_Mode.xml", text);
    // Begun anew for each case, because googletest allows one capture of a stream at a time.
    testing::internal::CaptureStderr();
    EXPECT_FALSE(build());
    EXPECT_THAT(testing::internal::GetCapturedStderr(),
                testing::HasSubstr(std::string("packs/tilecrashmode/templates/") + fault));
  }
}
