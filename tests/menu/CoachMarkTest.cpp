// Zorbi shows grown-ups round the menu: what he points at is seen and not pressed, and works again
// afterwards.
#include <gtest/gtest.h>

#include "app/Game.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Canvas.h"
#include "menu/IntialHelpController.h"
#include "menu/LionSpineMainScreenController.h"
#include "menu/MainScreen.h"
#include "menu/help/ChangeLanguageHelp.h"
#include "tests/CleanLog.h"
#include "tools/play/Child.h"
#include "tools/play/ChildEyes.h"

using namespace engine;

namespace {

std::string top() { return StackManager::Instance()->GetPeekScreenName(); }

// Each test begins with play(), since openTour() and the lookups through MainScreen::Instance()
// need the menu to be up.
class CoachMarkTest : public testing::Test {
 protected:
  // The language is stored before the wait for the menu. A failed ASSERT in here leaves only this
  // helper, and the test itself runs on.
  void play(const std::string& language) {
    preferences().set("currentLocaleCode", language);
    ASSERT_TRUE(Child(driver).waitForMenu());
    driver.wait(1);
  }
  void openTour() {
    tour =
        StackManager::Instance()->SpawnUIScreen("changeLanguageInitialHelpPopup")->get<ChangeLanguageHelp>();
    driver.wait(0.2);
  }
  // Waits until input is open, then gives the change of page 1.2 s to finish. Tests that want a
  // hasty tap call driver.tap() directly.
  void press(const std::string& button) {
    ASSERT_TRUE(driver.waitUntil([] { return InputController::canInput(); }));
    driver.tap(button);
    driver.wait(1.2);
  }
  // A button counts as lifted as long as it carries a Canvas of its own.
  static bool isLifted(const Ref<Object>& button) { return bool(button->get<Canvas>()); }

  // Declared before the driver, so it is destroyed after it and still exists while the game shuts
  // down.
  CleanLog cleanLog;
  Driver driver{gameSetup()};
  Ref<ChangeLanguageHelp> tour;
};

}  // namespace

TEST_F(CoachMarkTest, TheTourShowsOneButtonAfterAnother) {
  play("EN");
  openTour();
  const Ref<MainScreen> menu = MainScreen::Instance();
  EXPECT_TRUE(driver.find("Screen-1"));
  driver.tap("Next");
  // This tap comes with no pause after the first and must not count: the tour goes from page 1 to
  // page 2, not to 3.
  driver.tap("Next");
  driver.wait(1.2);
  EXPECT_EQ(tour->currentPageCount, 2);
  EXPECT_TRUE(isLifted(menu->btnLanguage) && !isLifted(menu->buttonSettings));
  // Neither the back key nor the lifted button itself may end the tour or open anything.
  driver.key(Key::Escape);
  press("btnLanguage");
  EXPECT_EQ(top(), "changeLanguageInitialHelpPopup");
  EXPECT_TRUE(driver.find("Hint"));
  press("Next");
  EXPECT_TRUE(!isLifted(menu->btnLanguage) && isLifted(menu->buttonSettings));

  press("Story");
  EXPECT_EQ(top(), "AboutUs_Popup");
  EXPECT_FALSE(isLifted(menu->buttonSettings)) << "it would shine through";
  StackManager::Instance()->OnBackButtonPressed(true);
  driver.wait(0.5);
  EXPECT_EQ(tour->currentPageCount, 3);
  EXPECT_TRUE(isLifted(menu->buttonSettings));
  press("Next");
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_FALSE(isLifted(menu->buttonSettings));
  driver.key(Key::Escape);
  EXPECT_EQ(top(), "QuitConfirmPopup") << "the back key works again";
}

/// It comes at a start, and perhaps to a child who can't read.
TEST_F(CoachMarkTest, AChildAloneGetsOutOfTheTour) {
  play("EN");
  openTour();
  driver.tap("ScreenContent");
  EXPECT_EQ(top(), "changeLanguageInitialHelpPopup");
  driver.tap("Cards/Practics");
  driver.wait(0.1);
  EXPECT_EQ(top(), "MainScreen");

  openTour();
  // Twice 20 s is more than the tour stays open untouched, so the press in between has to start
  // the count again.
  driver.wait(20);
  press("Next");
  driver.wait(20);
  press("Next");
  press("Story");
  driver.wait(40);
  ASSERT_EQ(top(), "AboutUs_Popup") << "it closes only itself";
  StackManager::Instance()->OnBackButtonPressed(true);
  // The 40 s beneath the other popup don't count. After the return the tour still stands at 29 s
  // and is gone at 31 s.
  driver.wait(29);
  EXPECT_EQ(top(), "changeLanguageInitialHelpPopup");
  driver.wait(2);
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(CoachMarkTest, WhoHasChosenALanguageIsSpokenToInIt) {
  play("DE");
  openTour();
  EXPECT_EQ(tour->currentPageCount, 2);
  EXPECT_TRUE(isLifted(MainScreen::Instance()->btnLanguage));
}

TEST_F(CoachMarkTest, TheStoryIsATapAway) {
  play("EN");
  // Two ways out: the cross, and the lifted button itself, which here does take the tap. The
  // button comes last because it leaves the story open for the check after the loop.
  for (const char* button : {"Screen/ScreenContent/Close", "WhyItsFreeBtn"}) {
    IntialHelpController::Instance()->InvokeOurStoryHelp();
    driver.wait(0.2);
    EXPECT_TRUE(isLifted(MainScreen::Instance()->WhyItsFreeBtn));
    press(button);
    EXPECT_FALSE(isLifted(MainScreen::Instance()->WhyItsFreeBtn));
  }
  EXPECT_EQ(top(), "AboutUs_Popup");
}

TEST_F(CoachMarkTest, TheSwitchForDigitsIsLitInEveryWindowAndNothingHidesTheAnswers) {
  play("HI");
  preferences().set("NumberLocalizeHelpDisplayed", 0);
  StackManager::Instance()->SpawnUIScreen("SelectNumber_locale");
  driver.wait(1.5);
  // The window changes its shape while the popup is open, so the switch has to follow the menu's
  // panel each time, to within 2 units.
  for (const Vec2 window : {Vec2{1280, 720}, Vec2{1024, 768}, Vec2{1600, 700}}) {
    driver.resize(static_cast<int>(window.x), static_cast<int>(window.y));
    driver.wait(0.5);
    const Rect button = eyes::roomOf(*MainScreen::Instance()->mainPanel);
    const Vec2 way = eyes::roomOf(driver.get("SelectNumber_locale/Switch")).center() - button.center();
    EXPECT_LT(way.length(), 2) << window.x << " x " << window.y;
  }
  EXPECT_FALSE(isLifted(LionSpineMainScreenController::Instance()->object()));
}
