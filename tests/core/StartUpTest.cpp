// The start of the game: the friends' introduction, the content on the device, and the way to the menu.
#include <gtest/gtest.h>

#include "app/Game.h"
#include "core/startup/GameAssetManager.h"
#include "core/startup/LoadingScreen.h"
#include "engine/animation/Skeleton.h"
#include "engine/object/World.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "tests/CleanLog.h"
#include "tools/play/Driver.h"

using namespace engine;

namespace {

// Plays the real start of the game through a Driver and measures in the engine's time how long the
// menu takes. The constructor has already begun a start when a test's body runs, so a test that
// needs other preferences sets them and then calls startAgain(). The last test leaves the scene
// aside and asks a fresh GameAssetManager for its order of bundles.
class StartUpTest : public testing::Test {
 protected:
  StartUpTest() : driver(gameSetup()) { driver.wait(1 / 60.0); }
  /// Starts once more, now that the preferences are as the test wants them.
  void startAgain() {
    world().loadScene(0);
    driver.wait(1 / 60.0);
  }
  /// Seconds until the menu is there.
  double untilMenu() {
    const double from = engine::clock().now();
    // When the menu stays away for 15 seconds this fails but doesn't stop the test; the caller
    // then gets the time spent waiting.
    EXPECT_TRUE(driver.waitUntil([this] { return bool(driver.find("MainScreen")); }, 15));
    return engine::clock().now() - from;
  }
  static GameAssetManager& registry() { return *world().first<GameAssetManager>(); }

  // Stands before the driver, so it is built first and destroyed last and is there for the
  // driver's whole life.
  CleanLog cleanLog;
  Driver driver;
};

}  // namespace

TEST_F(StartUpTest, TheMenuComesWhenTheFriendsHaveSaidHello) {
  driver.wait(7);
  // How long the bar takes depends a little on its bursts.
  const Text& percentage = *driver.get("Bar/Percentage").get<Text>();
  EXPECT_TRUE(driver.waitUntil([&] { return percentage.string() == "100%"; }, 1.5));
  EXPECT_FALSE(driver.find("MainScreen"));
  EXPECT_LT(untilMenu(), 1);
  EXPECT_TRUE(registry().AssetBundles().contains("englishsound_en"));
}

TEST_F(StartUpTest, WithoutIntroductionItComesAfterTwoSeconds) {
  preferences().set("IsShowCharIntroOnLaunch", 0);
  startAgain();
  EXPECT_NEAR(untilMenu(), 2, 0.3);
}

TEST_F(StartUpTest, AtEveryOtherStartAnOwlLooksOn) {
  preferences().set("IsShowCharIntroOnLaunch", 0);
  // The passes build on each other: the owl alternates from start to start, so one more start
  // among them would turn the expected values round.
  for (const bool isThere : {false, true, false}) {
    startAgain();
    driver.wait(0.1);
    EXPECT_EQ(bool(world().find("Owl")), isThere);
    untilMenu();
    driver.wait(0.1);
  }
}

TEST_F(StartUpTest, TheFirstWordsAreInTheLettersOfTheirLanguage) {
  preferences().set("DisplayLoadingScreenLocale", "ZHSI");
  startAgain();
  EXPECT_EQ(world().first<LoadingScreen>()->txtLoadingScreen->font()->name(), "ZCOOL KuaiLe");
}

TEST_F(StartUpTest, ABrokenIntroductionKeepsNobodyWaiting) {
  cleanLog.allow("has no animation");
  // Takes the data from one friend while the introduction is running. That normally lasts over
  // seven seconds, so a menu within three shows that nobody waited for it.
  driver.get("Screen").descendant("Zorbi")->get<Skeleton>()->setData(nullptr);
  EXPECT_LT(untilMenu(), 3);
}

TEST_F(StartUpTest, TheVoicesOfTheLastLanguageComeFirst) {
  struct Case {
    std::string last;
    std::vector<std::string> first;
  };
  // A stored value that isn't the plain name of a bundle, as in the last case, adds nothing to the
  // front.
  const Case cases[] = {{"", {"englishsound_en", "moreappsbanner"}},
                        {"sound_hi", {"englishsound_en", "sound_hi", "moreappsbanner"}},
                        {"../sound_hi", {"englishsound_en", "moreappsbanner"}}};
  std::vector<std::string> others;
  for (const Case& one : cases) {
    preferences().set("OtherLanguageIs", one.last);
    const std::vector<std::string> names = Object::make("")->add<GameAssetManager>().GetAssetBundleNameList();
    ASSERT_TRUE(std::equal(one.first.begin(), one.first.end(), names.begin())) << one.last;
    const std::vector<std::string> rest(names.begin() + std::ssize(one.first), names.end());
    // The first case sets the measure for the later ones. With "sound_hi" the list is thus one
    // name longer, and nothing is missing further back.
    if (others.empty()) others = rest;
    EXPECT_EQ(rest, others) << "all the others follow, whatever was spoken";
  }
}
