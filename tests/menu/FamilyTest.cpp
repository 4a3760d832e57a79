// The first days of a new family: a language, a few pages, and the first round; nothing comes twice.
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <random>
#include <thread>

#include "app/Game.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "menu/help/OnBoardingHelpPopup.h"
#include "tests/CleanLog.h"
#include "tests/Speech.h"
#include "tools/play/Child.h"

using namespace engine;

namespace {

constexpr const char *pages = "OnBoardingHelpPopup", *next = "BottomButtonPanel/btnNext";
std::string top() { return StackManager::Instance()->GetPeekScreenName(); }

// The folder stands for the device and outlives the game: a new driver on it is another launch by
// the same family, an emptied folder is a new family.
class FamilyTest : public testing::Test {
 protected:
  /// The device is as its settings say.
  void start(const std::string& settings, bool isFirst) {
    // The running game has to end before its settings are written anew and the next one starts on
    // the same folder.
    driver.reset();
    std::ofstream(device.path + "/settings.txt") << "free megabytes = 1000\n" << settings;
    driver = std::make_unique<Driver>(gameSetup(), 1 / 60.0, Driver::Draws::WhenAsked, device.path);
    if (isFirst) driver->beNewFamily();
  }
  /// The family waits until it sees something to do.
  void launch(const std::string& settings, bool isFirst) {
    start(settings, isFirst);
    ASSERT_TRUE(Child(*driver).waitForMenu());
  }
  /// Voices arrive in real time.
  bool waitFor(const std::function<bool()>& condition) {
    // Each turn lets 10 ms of real time pass and moves the game on by 0.02 s, so it gives up after
    // 500 turns, about 10 s in the game. The condition is asked once more at the end.
    for (int i = 0; i < 500 && !condition(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      driver->wait(0.02);
    }
    return condition();
  }
  bool waitForScreen(const std::string& name) {
    return waitFor([&] { return top() == name && InputController::canInput(); });
  }
  /// Taps Next as fast as a finger can, or presses keys, and doesn't stop at once when the pages are over.
  void hurryThroughPages(bool byKeys) {
    Vec2 place;
    EXPECT_EQ(top(), pages) << "there are some to hurry through";
    // Once the pages are gone, eight more turns follow. At 200 turns it gives up, so pages that
    // never end fail at the check below.
    for (int i = 0, more = 8; i < 200 && more > 0; ++i) {
      if (top() != pages) --more;
      if (byKeys) {
        // The screen is asked before each key, because Right may close the last page and Return
        // would then press something in the menu.
        for (const Key key : {Key::Right, Key::Return})
          if (top() == pages) driver->key(key);
      } else {
        // Next is looked up as long as it exists. After that the last place is used, so the
        // surplus taps land on whatever the menu has there.
        if (driver->find(next)) place = driver->middle(next);
        driver->press(place);
        driver->release();
      }
      driver->wait(0.08);
    }
    EXPECT_EQ(top(), "MainScreen");
  }
  /// They are shown once.
  void lookAtButtonsForGrownUps(bool byKeys) {
    constexpr const char* tour = "changeLanguageInitialHelpPopup";
    EXPECT_EQ(top(), tour);
    // One press for each of the three pages. It stops early if the tour is gone, so that no key or
    // tap reaches the menu.
    for (int page = 0; page < 3 && top() == tour; ++page) {
      if (byKeys)
        driver->key(Key::Return);
      else
        driver->tap(std::string(tour) + "/Next");
      driver->wait(1.2);
    }
  }
  void playRound() {
    Child child(*driver);
    EXPECT_TRUE(child.waitForMenu() && child.choose("Learning"));
  }

  CleanLog cleanLog;
  TemporaryFolder device;
  std::unique_ptr<Driver> driver;
};

}  // namespace

TEST_F(FamilyTest, PlaysWithinAMinuteAndIsLeftAloneFromThenOn) {
  // An empty offer means that no language popup is awaited. The last family has a German device
  // but no network, and is still expected to hear English.
  const struct {
    const char *language, *settings, *offer;
    bool byKeys;
  } families[] = {
      {"EN", "language = en\ncountry = GB\nnetwork = wifi\n", "", false},
      {"EN", "language = en\ncountry = US\nnetwork = wifi\n", "SelectLanguagePopup", false},
      {"DE", "language = de\ncountry = DE\nnetwork = wifi\nkeyboard = yes\n", "InitialLanguageSelect", true},
      {"AR", "language = ar\ncountry = EG\nnetwork = wifi\n", "InitialLanguageSelect", false},
      {"HI", "language = hi\ncountry = IN\nnetwork = wifi\n", "InitialLanguageSelect", false},
      {"TH", "language = th\ncountry = TH\nnetwork = wifi\nkeyboard = yes\n", "InitialLanguageSelect", true},
      {"EN", "language = de\ncountry = DE\nnetwork = none\n", "", false},
  };
  for (const auto& family : families) {
    SCOPED_TRACE(family.settings);
    // The game is closed before its folder is deleted, so it can't write into the new family's
    // empty one.
    driver.reset();
    std::filesystem::remove_all(device.path);
    std::filesystem::create_directory(device.path);
    launch(family.settings, true);
    if (*family.offer) {
      ASSERT_TRUE(waitForScreen(family.offer)) << top();
      if (family.byKeys) {
        driver->wait(1);
        driver->key(Key::Return);
      } else {
        driver->tap("Panel/Continue");
      }
    }
    const std::string digits = "SelectNumber_locale";
    // Looks for the two letters within the text; only these three languages are asked about
    // digits.
    if (std::string_view("AR HI TH").find(family.language) != std::string_view::npos) {
      ASSERT_TRUE(waitFor([&] { return top() == digits; })) << "which digits shall it be?";
      // One key answers it: the first press chooses, the second one is content.
      driver->wait(1);
      for (int press = 0; press < 2; ++press) {
        if (family.byKeys)
          driver->key(Key::Return);
        else
          driver->tap(digits + "/Panel/Own");
        driver->wait(1);
      }
    }
    ASSERT_TRUE(waitFor([] { return top() == pages; })) << top();
    EXPECT_TRUE(speaks(family.language));
    // The back key must not close the pages: hurryThroughPages() first checks that they are still
    // there.
    driver->key(Key::Escape);
    hurryThroughPages(family.byKeys);
    playRound();
    EXPECT_LT(engine::clock().now(), 60);

    // These launches keep the folder. The 8 s give anything unwanted time to show up, and only the
    // third start may bring something, the tour for grown-ups.
    for (int start = 2; start <= 4; ++start) {
      launch(family.settings, false);
      driver->wait(8);
      if (start == 3) lookAtButtonsForGrownUps(family.byKeys);
      EXPECT_EQ(top(), "MainScreen") << "start " << start;
      EXPECT_TRUE(speaks(family.language));
      playRound();
    }
  }
}

TEST_F(FamilyTest, AKillOnAnyPageEndsTheFirstLaunch) {
  const std::string settings = "language = de\ncountry = DE\nnetwork = none\n";
  for (int page = 0; page < 3; ++page) {
    SCOPED_TRACE(page);
    std::filesystem::remove_all(device.path);
    std::filesystem::create_directory(device.path);
    // The game runs in a process of its own, so that killing it skips all cleanup and leaves the
    // folder just as it was at that moment. No driver exists in the parent here, since the loop
    // resets it at its end.
    const pid_t game = fork();
    if (game == 0) {
      launch(settings, true);
      // Asked again and again by waitUntil(): it taps Next until the wanted page is reached and
      // its tabs are there.
      const auto isThere = [&] {
        const auto shown = OnBoardingHelpPopup::Instance();
        if (shown && shown->currentPageCount == page && !shown->lstActiveTabs.empty()) return true;
        if (driver->find(next)) driver->tap(next);
        return false;
      };
      // Leaves without running the test framework's own ending in the child. The parent sees an
      // exit instead of a signal and fails.
      if (!driver->waitUntil(isThere, 30)) _exit(1);
      ::kill(getpid(), SIGKILL);
    }
    int status = 0;
    waitpid(game, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status)) << "the page never came";
    // Starts on what the killed game had stored, and not as a new family.
    launch(settings, false);
    driver->wait(4);
    EXPECT_EQ(top(), "MainScreen");
    // A language that is chosen later brings none of it back.
    LocaleManager::OnLanguageChosenEvent.raise();
    driver->wait(1);
    EXPECT_EQ(top(), "MainScreen");
    driver.reset();
  }
}

TEST_F(FamilyTest, ASwipeTurnsOnePage) {
  launch("network = none\n", true);
  ASSERT_TRUE(waitForScreen(pages));
  const Ref<OnBoardingHelpPopup> popup = OnBoardingHelpPopup::Instance();
  // The finger stays down for 2.5 s after its move, so a page that kept turning under a held
  // finger would be noticed. Returns the page reached.
  const auto swipe = [&](float way) {
    driver->press({600, 300});
    driver->moveTo({600 + way, 300});
    driver->wait(2.5);
    driver->release();
    driver->wait(0.5);
    return popup->currentPageCount;
  };
  // 40 to the left is too short and 70 is enough. 60 to the right changes nothing either, as there
  // is no page before the first.
  EXPECT_EQ(swipe(-40), 0);
  EXPECT_EQ(swipe(60), 0);
  EXPECT_EQ(swipe(-70), 1);
  driver->tap("BottomButtonPanel/btnPrev");
  driver->wait(2);
  EXPECT_EQ(popup->currentPageCount, 0);
  // There is none before it.
  driver->tap("BottomButtonPanel/btnPrev");
  driver->wait(2);
  EXPECT_EQ(popup->currentPageCount, 0);
  // What lies on top of the pages leaves them as they are.
  swipe(-70);
  StackManager::Instance()->SpawnUIScreen("QuitConfirmPopup");
  // Hides the pages while another popup lies on top. Going back has to show them again, still on
  // the second page.
  popup->object().setActive(false);
  driver->wait(1);
  StackManager::Instance()->OnBackButtonPressed(true);
  driver->wait(1);
  EXPECT_EQ(top(), pages);
  EXPECT_TRUE(driver->find("OurstoryTab"));
  driver->tap("CloseFrame/Close");
  driver->wait(2);
  EXPECT_EQ(top(), "MainScreen");
  driver->key(Key::Escape);
  EXPECT_EQ(top(), "QuitConfirmPopup") << "the back key works again";
}

TEST_F(FamilyTest, TheKeysAreShownBeforeAllElseWhereThatIsWanted) {
  start("keyboard = yes\nnetwork = none\n", true);
  // Waits only until the menu exists, not until it can be used: the switch below has to be set
  // before the game decides what to show first.
  ASSERT_TRUE(driver->waitUntil([this] { return bool(driver->find("MainScreen")); }, 30));
  KeyboardNavigationController::Instance()->isKeyBoardHelpShowingOnLaunch = true;
  ASSERT_TRUE(waitForScreen("KeyBoardIntialHelp"));
  driver->wait(3);
  EXPECT_EQ(top(), "KeyBoardIntialHelp");
  driver->key(Key::Escape);
  EXPECT_TRUE(waitForScreen(pages));
}

TEST_F(FamilyTest, FingersThatTouchAnythingFindBackToTheMenu) {
  const char* settings[] = {"language = ar\ncountry = EG\nnetwork = wifi\nkeyboard = yes\n",
                            "language = en\ncountry = US\nnetwork = wifi\n", "network = none\n"};
  // The fixed seed gives the same touches in every run, so a failure can be repeated.
  std::mt19937 chance(7);
  // Gives a whole number from 0 to limit - 1, so below(4) == 0 is true about one time in four.
  const auto below = [&](int limit) { return static_cast<float>(chance() % static_cast<unsigned>(limit)); };
  for (const char* family : settings) {
    SCOPED_TRACE(family);
    driver.reset();
    std::filesystem::remove_all(device.path);
    std::filesystem::create_directory(device.path);
    start(family, true);
    for (int touch = 0; touch < 600; ++touch) {
      // Values inside braces are computed from left to right, so x always takes its number before
      // y and the sequence stays the same.
      driver->press({below(1136), below(640)});
      if (below(4) == 0) driver->moveTo({below(1136), below(640)}, 0.2);
      driver->release();
      if (below(40) == 0) driver->key(Key::Escape);
      driver->wait(0.02 * below(12));
    }
    const auto isHome = [] { return top() == "MainScreen" && InputController::canInput(); };
    // Asks before each key whether the menu is reached, because Escape there would open the
    // question about quitting. The pages need their own cross, as the back key doesn't close them.
    // Short and long waits take turns, so a key that came too early gets another chance.
    for (int i = 0; i < 30 && !isHome(); ++i) {
      if (top() == pages && driver->find("CloseFrame/Close")) driver->tap("CloseFrame/Close");
      driver->key(Key::Escape);
      driver->wait(i % 2 ? 1.5 : 0.3);
    }
    ASSERT_TRUE(isHome()) << top();
    // Being at the menu isn't enough: a round must still start after all those touches.
    playRound();
  }
}
