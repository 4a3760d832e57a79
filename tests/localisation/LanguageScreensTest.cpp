// Somebody chooses another language: its voices come first, and whatever happens to them, texts and voices
// change together or stay as they were.
#include <gtest/gtest.h>

#include <fstream>
#include <future>
#include <thread>

#include "app/Game.h"
#include "content/AssetDeliveryGoogleController.h"
#include "core/GameUIController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/time/Tasks.h"
#include "engine/ui/PointerBindings.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "tests/CleanLog.h"
#include "tests/Speech.h"
#include "tools/play/Driver.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

/// The real game, with packs of its own to take away, spoil or hold back.
struct Packs {
  // The game's files are put together from links into the build, in the same layout: the packs
  // stand beside the resources, so a path to the one leads to the other.
  Packs() {
    const fs::path built = fs::path(gameSetup().assets).parent_path();
    for (const char* bundle : {"resources", "englishsound_en"})
      fs::create_directory_symlink(built / bundle, fs::path(folder.path) / bundle);
    // A real folder with one link for each pack, unlike the two linked as a whole above. An entry
    // can then be removed or replaced without changing the build.
    fs::create_directory(packs);
    for (const auto& pack : fs::directory_iterator(built / "packs"))
      fs::create_symlink(pack.path(), packs / pack.path().filename());
  }
  Setup setup() const {
    Setup setup = gameSetup();
    setup.assets = folder.path + "/resources";
    return setup;
  }
  // The link has to go first: opening it for writing would follow it and overwrite the pack in the
  // build. After that a plain file of one word stands under the pack's name.
  void spoil(const std::string& name) const {
    fs::remove(packs / name);
    std::ofstream(packs / name) << "nothing";
  }
  /// Nothing arrives until it is let through.
  void hold() {
    // A new promise for each hold. Holding again without letting through destroys the earlier
    // promise, which ends the wait of its tasks.
    held_.emplace();
    const std::shared_future<void> end = held_->get_future();
    // The future is captured by value, as the tasks outlive this call. All copies share one state,
    // so a single set_value frees every waiting task. The 0 is there only because the action takes
    // an int.
    const auto wait = [end] {
      end.wait();
      return 0;
    };
    // The hold works by keeping the workers busy, so that loading which is asked for later has to
    // queue behind these tasks. It needs at least as many of them as there are workers.
    for (int worker = 0; worker < 32; ++worker) tasks().run(wait, Action<int>());
  }
  // Does nothing when nothing is held, so the destructor of the test may call it after a test that
  // has already done so. The reset keeps set_value from being called twice on one promise, which
  // would throw.
  void letThrough() {
    if (held_) held_->set_value();
    held_.reset();
  }

  // Has to stay above the path below, which is built from it; the constructor needs both.
  TemporaryFolder folder;
  const fs::path packs = fs::path(folder.path) / "packs";

 private:
  std::optional<std::promise<void>> held_;
};

// Each test starts the whole game and begins on the main screen, in English, with wifi and the
// first choice of a language already behind it.
class LanguageScreensTest : public testing::Test {
 protected:
  LanguageScreensTest() {
    settings().set("network", "wifi");
    EXPECT_TRUE(driver.waitUntil([] { return top() == "MainScreen" && InputController::canInput(); }, 30));
    driver.wait(1);
    // Makes a later choice an ordinary change of language. The tests of a first launch set it back
    // to 0.
    preferences().set("LanguageDetectionCompleted", 1);
    EXPECT_TRUE(speaks("EN"));
  }
  // This body runs before the members are destroyed, so a test that ended early does not leave
  // tasks blocked while the driver shuts the game down.
  ~LanguageScreensTest() override { packs.letThrough(); }

  static std::string top() { return StackManager::Instance()->GetPeekScreenName(); }
  // The assertion leaves only this helper: if input stays blocked, the tap is left out and the
  // test goes on to its next expectation.
  void tap(const std::string& path) {
    ASSERT_TRUE(driver.waitUntil([] { return InputController::canInput(); }));
    driver.tap(path);
    driver.wait(0.1);
  }
  // Opens the list unless it is on top already, as it is after a failed attempt. The entry gets
  // its click directly instead of through a tap on the screen, and only Continue is tapped.
  void choose(const std::string& code) {
    if (top() != "SelectLanguagePopup") StackManager::Instance()->SpawnUIScreen("SelectLanguagePopup");
    driver.wait(0.8);
    // It may lie further down the list.
    tell(driver.get("SelectLanguagePopup").descendant(code), &PointerClickHandler::onPointerClick, click);
    driver.wait(0.6);
    tap("SelectLanguagePopup/Panel/Continue");
  }
  /// Files are read in real time.
  bool waitFor(const std::function<bool()>& condition) {
    // Each round lets 10 ms of real time and 0.02 s of game time pass, so that loading and the
    // screens both move on. 300 rounds give loading at least 3 real seconds.
    for (int i = 0; i < 300 && !condition(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      driver.wait(0.02);
    }
    // The condition is asked once more after half a second, so a state that only flashes by does
    // not count.
    driver.wait(0.5);
    return condition();
  }

  // The order matters: the driver is made from the packs' setup, and as the later member it is
  // destroyed before the log and the packs.
  Packs packs;
  CleanLog cleanLog;
  Driver driver{packs.setup()};
  PointerEvent click;
};

}  // namespace

TEST_F(LanguageScreensTest, ALanguageComesWithItsVoices) {
  packs.hold();
  choose("DE");
  EXPECT_EQ(top(), "DownloadingLanguage");
  // The waiting screen already uses the language to come, while the current one is still English.
  EXPECT_EQ(driver.get("DownloadingLanguage/Panel/Side/Words/Title").get<Text>()->string(),
            LocaleManager::Instance()->GetTextFromIDByLocaleCode("txtReadyBundle", "DE"));
  EXPECT_EQ(LocaleManager::Instance()->currentLocale.languageLocale, "EN") << "until the voices are there";
  packs.letThrough();
  EXPECT_TRUE(waitFor([] { return speaks("DE"); }));
  EXPECT_EQ(top(), "MainScreen");
  // Without a network from here on: both changes have to manage with what is on the device.
  settings().set("network", "none");
  choose("EN");
  EXPECT_TRUE(waitFor([] { return speaks("EN"); }));
  choose("DE");
  EXPECT_TRUE(waitFor([] { return speaks("DE"); })) << "they stay on the device";
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(LanguageScreensTest, WhateverFailsTheGameStaysAsItWas) {
  const struct {
    // An empty popup name means that no message appears and the list of languages simply stays on
    // top.
    const char *what, *popup;
    std::function<void()> trouble;
  } cases[] = {
      {"offline", "NoInternetConnectionErrorPopup", [] { settings().set("network", "none"); }},
      {"no mobile data", "",
       [] {
         settings().set("network", "mobile");
         settings().set("mobile data", "denied");
       }},
      {"no room", "NewCCSpaceError", [] { settings().set("free megabytes", "0"); }},
      {"spoilt", "PackDamaged", [this] { packs.spoil("sound_fr.pack"); }},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.what);
    // Each case starts with a good network and enough room. Mobile data stays denied after the
    // second case, which does not matter to the later ones on wifi.
    settings().set("network", "wifi");
    settings().set("free megabytes", "1000");
    one.trouble();
    choose("FR");
    const std::string popup = *one.popup ? one.popup : "SelectLanguagePopup";
    EXPECT_TRUE(waitFor([&] { return top() == popup; })) << top();
    EXPECT_FALSE(driver.find("DownloadingLanguage"));
    EXPECT_TRUE(speaks("EN"));
    // Closing the message has to lead back to the list, where the next case makes its choice.
    if (*one.popup) tap(popup + "/Panel/Side/Buttons/Ok");
    EXPECT_TRUE(waitFor([] { return top() == "SelectLanguagePopup"; })) << top();
  }
  settings().set("free megabytes", "1000");
  // Only the French pack was spoilt, so German shows that the failures have not blocked later
  // requests.
  choose("DE");
  EXPECT_TRUE(waitFor([] { return speaks("DE"); })) << "another one still comes";
}

TEST_F(LanguageScreensTest, OfTwoLanguagesAskedForTheLastOneComes) {
  packs.hold();
  // Asks the controller directly, without the list, so that both requests are under way before
  // anything can arrive.
  for (const char* code : {"FR", "DE"}) AssetDeliveryGoogleController::Instance()->changeLanguage(code);
  driver.wait(1);
  packs.letThrough();
  EXPECT_TRUE(waitFor([] { return speaks("DE"); }));
  EXPECT_EQ(top(), "MainScreen") << "one screen to wait on for both";
}

TEST_F(LanguageScreensTest, SomebodyWhoWaitsForLongMayGiveUp) {
  packs.hold();
  choose("FR");
  // The button to give up is not there after 5 seconds, but it is after 11.
  driver.wait(5);
  EXPECT_FALSE(driver.find("DownloadingLanguage/Panel/Close"));
  driver.wait(6);
  tap("DownloadingLanguage/Panel/Close");
  EXPECT_EQ(top(), "SelectLanguagePopup");
  EXPECT_TRUE(speaks("EN"));
  // The French pack arrives after the player has given up: it is stored, but neither the language
  // nor the screen may change.
  packs.letThrough();
  const auto hasCome = [] { return AssetDeliveryGoogleController::Instance()->hasVoices("sound_fr"); };
  EXPECT_TRUE(waitFor(hasCome));
  EXPECT_TRUE(speaks("EN")) << "late voices are only kept";
  EXPECT_EQ(top(), "SelectLanguagePopup");
}

TEST_F(LanguageScreensTest, TheFirstLaunchEndsInALanguage) {
  // The game is running already, so a first launch is imitated: the choice counts as not made, the
  // device is set to Hindi in India, and the list is opened by hand.
  const auto beginAnew = [this] {
    preferences().set("LanguageDetectionCompleted", 0);
    preferences().set("getDeviceSystemLanguage", "HI");
    settings().set("country", "in");
    StackManager::Instance()->SpawnUIScreen("SelectLanguagePopup");
    driver.wait(1);
  };
  beginAnew();
  // The list greets the player in the language of the device, although the game still speaks
  // English.
  EXPECT_EQ(driver.get("SelectLanguagePopup/Panel/Ribbon/Text").get<Text>()->string(),
            LocaleManager::Instance()->GetTextFromIDByLocaleCode("txtSelectLanguage", "HI"));
  settings().set("network", "none");
  tap("SelectLanguagePopup/Panel/Continue");
  EXPECT_EQ(top(), "NoInternetConnectionErrorPopup");
  EXPECT_TRUE(speaks("EN"));
  tap("NoInternetConnectionErrorPopup/Panel/Side/Buttons/Ok");
  driver.wait(1);
  EXPECT_EQ(top(), "SelectLanguagePopup");
  // Leaving the list without a language leads to the menu, and English stays.
  driver.key(Key::Escape);
  driver.wait(1);
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_TRUE(speaks("EN"));

  settings().set("network", "wifi");
  beginAnew();
  tap("SelectLanguagePopup/Panel/Continue");
  // Hindi is followed by the question which digits to use, so the main screen is not on top yet.
  EXPECT_TRUE(waitFor([] { return speaks("HI") && top() == "SelectNumber_locale"; })) << top();
}

TEST_F(LanguageScreensTest, ASlowFirstLaunchGoesOnInEnglish) {
  preferences().set("LanguageDetectionCompleted", 0);
  preferences().set("getDeviceSystemLanguage", "DE");
  StackManager::Instance()->SpawnUIScreen("SelectLanguagePopup");
  driver.wait(1);
  // Held only now, so that the list itself could still load.
  packs.hold();
  tap("SelectLanguagePopup/Panel/Continue");
  driver.wait(11);
  EXPECT_EQ(top(), "SlowInternetConnectionErrorPopup");
  tap("Buttons/Wait");
  driver.wait(1);
  EXPECT_EQ(top(), "DownloadingLanguage");
  // Waiting is no final answer: after about ten more seconds the same question comes again.
  driver.wait(10);
  EXPECT_EQ(top(), "SlowInternetConnectionErrorPopup");
  tap("Buttons/Skip");
  driver.wait(1);
  EXPECT_EQ(top(), "MainScreen");
  packs.letThrough();
  // The pack that came too late is noted under a key ending in its own name, and the language
  // stays as it is.
  EXPECT_TRUE(waitFor([] { return preferences().text("showPopupinmainmenu_sound_de") == "sound_de"; }))
      << "the menu may offer it later";
  EXPECT_TRUE(speaks("EN"));
}

TEST_F(LanguageScreensTest, ALanguageWithItsOwnDigitsAsksForThemOnce) {
  preferences().set("AppLaunchCountForHelp", 2);  // the first pages have been seen
  StackManager::Instance()->SpawnUIScreen("SelectLanguageFromSetting");
  driver.wait(0.5);
  // In the settings one tap on a flag is enough; there is no Continue.
  tap("Flags/BN");
  EXPECT_TRUE(waitFor([] { return speaks("BN") && top() == "SelectNumber_locale"; })) << top();
  const Ref<Text> sample = driver.get("SelectNumber_locale/Panel/Own/Text").get<Text>();
  EXPECT_TRUE(waitFor([&] { return sample->string() == "১ ২ ৩"; })) << sample->string();  // texts come later
  // Speaking Bengali does not change the digits in the rounds; that takes the tap on the player's
  // own digits below.
  EXPECT_FALSE(GameUIController::isGameplayLocalize());
  tap("SelectNumber_locale/Panel/Own");
  EXPECT_TRUE(GameUIController::isGameplayLocalize());
  EXPECT_TRUE(driver.find("Own/Mark") && !driver.find("Western/Mark"));
  tap("SelectNumber_locale/Panel/Close");
  driver.wait(1);
  EXPECT_EQ(top(), "MainScreen");
  // The settings are opened a second time to show that closing them leads to the main screen and
  // not to the question about digits again.
  StackManager::Instance()->SpawnUIScreen("SelectLanguageFromSetting");
  driver.wait(0.5);
  tap("SelectLanguageFromSetting/Panel/Close");
  driver.wait(1);
  EXPECT_EQ(top(), "MainScreen");
}
