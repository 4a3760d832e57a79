// The list of fun modes: what stands where, how a mode is fetched, and the way into it and back.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "content/AssetDeliveryGoogleController.h"
#include "core/GameUIController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Input.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Window.h"
#include "engine/ui/ScrollView.h"
#include "gameplay/GamePlayUI.h"
#include "profiles/MultiUserController.h"
#include "tests/CleanLog.h"
#include "tests/KeptAway.h"
#include "tools/builder/packs.h"
#include "tools/play/Child.h"
#include "tools/play/StandIns.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

constexpr const char* list = "FunModeSelectionScreen";
std::string top() { return StackManager::Instance()->GetPeekScreenName(); }

/// A game in which all modes are installed.
class FunModeListTest : public testing::Test {
 protected:
  FunModeListTest() { startGame(); }

  void startGame() {
    driver.reset();
    driver = std::make_unique<Driver>(standIns.setup());
    settings().set("network", "wifi");
    ASSERT_TRUE(Child(*driver).waitForMenu());
  }
  void openList() {
    ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }));
    driver->tap("Cards/FunModes");
    ASSERT_TRUE(driver->waitUntil([] { return top() == list && InputController::canInput(); }));
    driver->wait(1.5);
  }
  /// Shows so many of its modes to the child.
  static void allow(int count) {
    for (const char* mode :
         {"MathMunchies", "CrossMath", "MultiplySquare", "BalancedEquation", "WordProblem", "MultiplyPyramid",
          "MultiplicationCarry", "CountBy", "MultiplicationChart", "CarRacing", "Bingo",
          "MultiplicationPuzzle", "TileCrash", "MemoryMatchCards", "MultiplicationMatch"})
      MultiUserController::Instance()->SetCurrentChildValue(modeNamed(mode).childKey(),
                                                            count-- > 0 ? "0" : "1", false);
  }
  int cardsOn(const std::string& shelf) const {
    const Ref<Object> cards = driver->find(std::string(list) + "/MainContent/Rows/" + shelf + "/Cards");
    // The board that they stand on is one of them.
    return cards ? cards->childCount() - 1 : 0;
  }

  StandIns standIns;
  std::unique_ptr<Driver> driver;
};

}  // namespace

TEST_F(FunModeListTest, CardsStandOnShelvesUntilThereAreTooMany) {
  struct Case {
    int cards, above, below;
  };
  constexpr Case cases[] = {{1, 1, 0}, {2, 2, 0},  {3, 2, 1},  {5, 3, 2}, {8, 4, 4},
                            {9, 5, 4}, {10, 5, 5}, {11, 0, 0}, {15, 0, 0}};
  for (const auto& [cards, above, below] : cases) {
    SCOPED_TRACE(cards);
    allow(cards);
    StackManager::Instance()->SpawnUIScreen(list);
    driver->wait(0.6);
    EXPECT_EQ(cardsOn("Row_1"), above);
    EXPECT_EQ(cardsOn("Row_2"), below);
    const Ref<Object> view = driver->find("MainContent/Scroll View");
    EXPECT_EQ(view != nullptr, cards > 10);
    if (view) {
      // It begins at its end, so that the child sees that there is more.
      EXPECT_EQ(view->get<ScrollView>()->verticalPosition(), 0);
      driver->wait(1);
      EXPECT_EQ(view->get<ScrollView>()->verticalPosition(), 1);
    }
    StackManager::Instance()->OnBackButtonPressed(true);
    driver->wait(0.1);
  }
}

TEST_F(FunModeListTest, ATapCountsWhileItStillScrolls) {
  // Seconds after it has opened; it scrolls from 0.7 to 1.2.
  for (const double moment : {0.5, 0.65, 0.8, 1.0, 1.15}) {
    SCOPED_TRACE(moment);
    ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }));
    driver->tap("Cards/FunModes");
    ASSERT_TRUE(driver->waitUntil([] { return top() == list; }));
    driver->wait(moment);
    driver->tap("Content/MultiplyPyramid");
    EXPECT_TRUE(driver->waitUntil([] { return top() == "GamePlay"; }, 2));
    ASSERT_TRUE(Child(*driver).waitForQuestion() && Child(*driver).leave());
  }
}

TEST_F(FunModeListTest, ACardThatLacksSomethingSaysWhat) {
  CleanLog log;
  openList();
  Object& screen = driver->get(list);
  const auto complaint = [&] {
    log.taken();
    screen.setActive(false);
    screen.setActive(true);
    return log.taken();
  };
  log.allow("the card ");
  driver->get("Content/CountBy").setName("Sudoku");
  EXPECT_THAT(complaint(), testing::HasSubstr("\"Sudoku\" leads nowhere"));
  destroyNow(driver->get("Content/Bingo/Face/Alert"));
  EXPECT_THAT(complaint(), testing::HasSubstr("\"Bingo\" has no \"Alert\""));
}

TEST_F(FunModeListTest, TheMenuLeadsThereOnlyWhenSomethingIsToBeFound) {
  EXPECT_TRUE(driver->find("Cards/FunModes"));
  allow(0);
  MultiUserController::onVisibleModeChange.raise();
  driver->wait(1.5);
  EXPECT_FALSE(driver->find("Cards/FunModes"));
}

TEST_F(FunModeListTest, TheMenusCardsKeepClearOfZorbiAndTheEdge) {
  for (const auto& [width, height] : {std::pair{1136, 640}, {1024, 768}, {1600, 720}, {960, 640}}) {
    SCOPED_TRACE(std::to_string(width) + "x" + std::to_string(height));
    window().resize(width, height);
    driver->wait(1);
    const Placement& screen = driver->get("MainScreen").placement();
    const Vec2 zorbi = driver->get("Land/Zorbi").placement().boundsIn(screen).center();
    const Ref<Object> upper = driver->find("MainButtonsContainer/Row_1/Cards");
    ASSERT_EQ(upper->childCount(), 1 + 6);
    const Rect row = upper->placement().boundsIn(screen);
    EXPECT_GT(row.x, zorbi.x + 100) << "his mane";
    EXPECT_LT(row.right(), screen.rect().right());
    const Rect button = driver->get("btn_showCase").placement().boundsIn(screen);
    const Rect lower = driver->get("MainButtonsContainer/Row_2/Cards").placement().boundsIn(screen);
    EXPECT_LT(lower.right(), button.x);
  }
}

TEST_F(FunModeListTest, AModeIsPlayedFromTheListAndLeadsBackToTheMenu) {
  preferences().set("CrossMathNewTag", 0);
  // Seconds after the card was tapped, until the child wants back
  for (const double moment : {0.3, 0.9, 1.2, 4.0}) {
    SCOPED_TRACE(moment);
    openList();
    EXPECT_EQ(driver->find("CrossMath/Face/Alert") != nullptr, moment == 0.3) << "new until it is played";
    driver->tap("Content/CrossMath");
    driver->wait(moment);
    bool wasIn = false;
    for (int i = 0; i < 40 && !(wasIn && top() == "MainScreen"); ++i) {
      driver->key(Key::Escape);
      driver->wait(0.4);
      wasIn |= top() == "GamePlay";
    }
    EXPECT_EQ(GameUIController::Instance()->gameModeName, "CrossMath");
    ASSERT_EQ(top(), "MainScreen");
    driver->wait(3);
    EXPECT_EQ(top(), "MainScreen");
  }
}

TEST_F(FunModeListTest, TheListIsLeftByItsButtonAndTheBackKey) {
  openList();
  driver->tap("btnBack");
  EXPECT_TRUE(driver->waitUntil([] { return top() == "MainScreen"; }, 1));
  openList();
  driver->key(Key::Escape);
  EXPECT_TRUE(driver->waitUntil([] { return top() == "MainScreen"; }, 1));
}

TEST_F(FunModeListTest, TheFirstChartIsASmallOneAndFromThenOnTheChildChooses) {
  constexpr const char* level = "MultiplicationChart_LevelCount_5x5";
  MultiUserController::Instance()->SetCurrentChildValue(level, "-1", true);
  openList();
  driver->tap("Content/MultiplicationChart");
  Child child(*driver);
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_EQ(GameUIController::Instance()->gameModeName, "MultiplicationChart");
  EXPECT_EQ(GameUIController::Instance()->selectedMultiplicationChart, MultiplicationChart::Chart_5x5);
  EXPECT_EQ(MultiUserController::Instance()->GetCurrentChildValueInt(level), 0);
  StackManager::Instance()->OnBackButtonPressed(true);
  StackManager::Instance()->OnBackButtonPressed(true);
  ASSERT_TRUE(driver->waitUntil([] { return top() == "MainScreen"; }));

  openList();
  driver->tap("Content/MultiplicationChart");
  ASSERT_TRUE(driver->waitUntil([] { return top() == "Chart_Mode_Difficulties"; }, 2));
  driver->wait(1);
  driver->tap("Chart_10x10");
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_EQ(GameUIController::Instance()->selectedMultiplicationChart, MultiplicationChart::Chart_10x10);
}

namespace {

/// The same, where bingo has to be fetched first.
class FetchedModeTest : public FunModeListTest {
 protected:
  FetchedModeTest() {
    driver.reset();
    const fs::path folder = standIns.folder();
    fs::remove(folder / "packs");
    fs::create_directory(folder / "stamps");
    builder::writePacks({{"bingomode", folder / "bingomode", "1"}}, folder / "packs", folder / "stamps");
    fs::remove_all(folder / "bingomode");
    startGame();
    // With little room nothing comes before somebody asks for it.
    settings().set("free megabytes", "499");
    driver->wait(3);
    settings().set("free megabytes", "1000");
    allow(0);
    MultiUserController::Instance()->SetCurrentChildValue("isModeBingo", "0", false);
    openList();
  }
  /// What stands on its card.
  std::string sign() const {
    std::string signs;
    for (const char* one : {"Download", "ProgressIcon", "Alert"})
      if (driver->find(std::string("Bingo/Face/") + one)) signs += one;
    return signs;
  }
  void tap() const {
    ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }));
    driver->tap("Cards/Bingo");
  }
  bool waitForSign(const std::string& wanted) const {
    return driver->waitForArrival([&] { return sign() == wanted; });
  }
  static int hasArrived() { return preferences().number("isNewBingoModeAvilable", 0); }
};

}  // namespace

TEST_F(FetchedModeTest, ATapFetchesItAndTheNextOneStartsIt) {
  int answers = 0;
  Event<bool>& answered = AssetDeliveryGoogleController::bundleOf("Bingo")->onDownload;
  answered.add(unowned([&](bool isHere) { answers += isHere; }));
  EXPECT_EQ(sign(), "Download");
  tap();
  EXPECT_EQ(sign(), "ProgressIcon");
  EXPECT_TRUE(waitForSign("Alert"));
  EXPECT_EQ(hasArrived(), 1);
  driver->wait(1);
  EXPECT_EQ(answers, 1);
  answered.removeAll();
  EXPECT_EQ(top(), list);
  tap();
  ASSERT_TRUE(Child(*driver).waitForQuestion());
  EXPECT_EQ(GamePlayUI::Instance()->currentGameMode->name(), "BingoMode_Mode(Clone)");
}

TEST_F(FetchedModeTest, WhatKeepsItAwayIsToldAndItCanBeAskedForAgain) {
  expectReasonsToBeTold([this] { tap(); }, [this] { return sign(); }, "Download");
  // It arrives damaged, on a device that had it once.
  preferences().set("isNewBingoModeAvilable", 1);
  const fs::path pack = fs::path(standIns.folder()) / "packs/bingomode.pack",
                 whole = pack.string() + "-whole";
  fs::copy(pack, whole);
  fs::resize_file(pack, 9);
  tap();
  EXPECT_EQ(sign(), "ProgressIcon");
  EXPECT_TRUE(waitForSign("Download"));
  EXPECT_EQ(hasArrived(), 0);
  EXPECT_EQ(top(), "PackDamaged");
  StackManager::Instance()->OnBackButtonPressed(true);
  // Who has something else in front of him isn't disturbed.
  tap();
  StackManager::Instance()->SpawnUIScreen("QuitConfirmPopup");
  EXPECT_TRUE(waitForSign("Download"));
  driver->wait(1);
  EXPECT_EQ(top(), "QuitConfirmPopup");
  StackManager::Instance()->OnBackButtonPressed(true);
  driver->wait(1);
  fs::rename(whole, pack);
  // A grown-up doesn't want it over mobile data.
  settings().set("network", "mobile");
  settings().set("mobile data", "denied");
  tap();
  EXPECT_EQ(sign(), "ProgressIcon");
  EXPECT_TRUE(waitForSign("Download"));
  EXPECT_EQ(top(), list);
  settings().set("network", "wifi");
  tap();
  EXPECT_TRUE(waitForSign("Alert"));
}

TEST_F(FetchedModeTest, WhatIsOnTheDeviceNeedsNoInternet) {
  const Packs::Request pack = packs().retrievePack("bingomode");
  ASSERT_TRUE(driver->waitForArrival([&] { return pack->done(); }));
  settings().set("network", "none");
  tap();
  EXPECT_EQ(top(), list);
  EXPECT_TRUE(waitForSign("Alert"));
}

TEST_F(FunModeListTest, WhatAParentSwitchedOffStaysAway) {
  const auto isSeen = [this](const std::string& card) { return bool(driver->find("Cards/" + card)); };
  for (const char* mode : {"Multiplication", "Learning", "LearnTimeTable", "Exam", "Practics"}) {
    EXPECT_TRUE(isSeen(mode)) << mode;
    MultiUserController::Instance()->SetCurrentChildValue(std::string("isMode") + mode, "1", true);
    MultiUserController::onVisibleModeChange.raise();
    driver->wait(1.5);
    EXPECT_FALSE(isSeen(mode)) << mode;
  }
  allow(9);
  MultiUserController::Instance()->SetCurrentChildValue(modeNamed("CountBy").childKey(), "1", true);
  openList();
  EXPECT_TRUE(isSeen("CrossMath"));
  EXPECT_FALSE(isSeen("CountBy"));
  // Nor does it come back after a round.
  driver->tap("Cards/MultiplyPyramid");
  ASSERT_TRUE(Child(*driver).waitForQuestion() && Child(*driver).leave());
  driver->wait(2);
  EXPECT_FALSE(isSeen("Multiplication"));
}

TEST_F(FunModeListTest, TheMenuLeadsToTheListForASingleMode) {
  allow(0);
  MultiUserController::Instance()->SetCurrentChildValue("isModeBingo", "0", false);
  MultiUserController::onVisibleModeChange.raise();
  driver->wait(1.5);
  EXPECT_TRUE(driver->find("Cards/FunModes"));
}

TEST_F(FetchedModeTest, WhatIsOnItsWayIsntAskedForTwiceAlsoFromANewList) {
  AssetDeliveryGoogleController::bundleOf("Bingo")->isRequested = true;
  StackManager::Instance()->OnBackButtonPressed(true);
  openList();
  EXPECT_EQ(sign(), "ProgressIcon");
  tap();
  driver->wait(2);
  EXPECT_EQ(sign(), "ProgressIcon");
}
