// The treasure tree: what a child has won is found there, by the child that won it.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "app/Game.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "gameplay/GamePlayUI.h"
#include "profiles/MultiUserController.h"
#include "tests/CleanLog.h"
#include "tools/play/Child.h"

using namespace engine;

namespace {

// The driver is held by pointer so that a test can throw the game away and start another on the
// same folder. The constructor waits for the menu, so each test begins there.
class CollectionTest : public testing::Test {
 protected:
  CollectionTest() { EXPECT_TRUE(Child(*driver).waitForMenu()); }

  static std::string top() { return StackManager::Instance()->GetPeekScreenName(); }
  static MultiUserController& store() { return *MultiUserController::Instance(); }
  // Input has to be open first, or the tap could be lost. The extra second lets the screen settle
  // before its items are read or tapped.
  void open() {
    ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }));
    driver->tap("btn_showCase");
    ASSERT_TRUE(driver->waitUntil([] { return top() == "StickerScreen"; }, 2));
    driver->wait(1);
  }
  void close() {
    ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }));
    driver->tap("StickerScreen/Content/Close");
    ASSERT_EQ(top(), "MainScreen");
    driver->wait(0.1);
  }
  /// What is shown as won, in its order. Behind it stand only shapes.
  std::string won(const std::string& page) const {
    std::string names;
    bool isOver = false;
    for (const Ref<Object>& item : StackManager::Instance()
                                       ->PeekScreen()
                                       ->descendant("Screen-" + page)
                                       ->child("Container")
                                       ->children()) {
      // An item whose image has a material set is a mere shape. Once one has been met, isOver
      // stays true, and any won item after it fails the test.
      const bool isShape = item->get<Image>()->material().has_value();
      EXPECT_FALSE(isOver && !isShape) << item->name() << " stands behind a shape";
      isOver |= isShape;
      // Each name is followed by a space, also the last one, as in "Toy-3 Toy-7 ". Expected texts
      // need that space, and counting the spaces counts the items.
      if (!isShape) names += item->name() + " ";
    }
    return names;
  }
  /// Plays nine rounds and what comes between them, then looks into the tree. All that can be touched is
  /// touched so many times, again and again, with a pause before each time. Tells what there was.
  std::string playThrough(double pause, int taps) {
    std::string played;
    Child child(*driver);
    EXPECT_TRUE(child.choose("Multiplication"));
    const GamePlayUI& host = *GamePlayUI::Instance();
    // Nine rounds and the four modes between them make 13 slots. Rounds are solved by the child,
    // and only the names of the others go into the result.
    for (int slot = 0; slot < 13; ++slot) {
      const Ref<Object> here = host.currentGameMode;
      if (host.isGameInBackground())
        child.solve();
      else
        played += here->name() + " ";
      // A slot is over when the host holds another mode object than the one it began with.
      const auto isOver = [&] { return host.currentGameMode != here; };
      // The limit turns a slot that can't be left into a failure instead of an endless loop.
      for (int i = 0; i < 1000 && !isOver(); ++i) {
        driver->wait(pause);
        for (int tap = 0; tap < taps; ++tap) touchAll();
      }
      EXPECT_TRUE(isOver()) << "there is no way on from " << slot;
    }
    EXPECT_TRUE(child.leave());
    return played;
  }
  // Each path is looked up again right before its tap, because the tap before may have removed it.
  // What isn't there is skipped, so this works in each of the modes between the rounds.
  void touchAll() {
    for (const char* path : {"Main-Board/GiftBox", "MainPanel1", "MainPanel2", "Next/NextButton"})
      if (driver->find(path)) driver->tap(path);
    // Takes whichever sticker lies first in the tray, and does nothing when the tray is empty.
    if (const Ref<Object> tray = driver->find("StickerParent"); tray && tray->childCount() > 0)
      driver->drag("StickerParent/" + tray->child(0)->name(), "ParentObject/Block9");
  }
  /// The same device, switched on again.
  void restart() {
    // The old game must be gone before the new one is built, since both use the same folder.
    // Assigning alone would build the new one first.
    driver.reset();
    driver = start();
    ASSERT_TRUE(Child(*driver).waitForMenu());
  }
  std::unique_ptr<Driver> start() const {
    return std::make_unique<Driver>(gameSetup(), 1 / 60.0, Driver::Draws::WhenAsked, device.path);
  }

  CleanLog cleanLog;
  // Must stand before the driver, whose initializer calls start() and reads this path. In the same
  // way the driver is destroyed before its folder.
  TemporaryFolder device;
  std::unique_ptr<Driver> driver = start();
};

}  // namespace

TEST_F(CollectionTest, WhatAChildHasWonIsFoundByThatChildAlsoAfterARestart) {
  // The last three fit nothing.
  for (const char* toy : {"3", "45", "7", "3", "46", "", "../Toys/5"}) store().OnWriteGiftData(toy);
  store().OnWriteStampData("33", "Block1");
  for (const char* sticker : {"91", "1"}) store().OnWriteStickersData(sticker, "Block2");
  const auto expectAll = [&] {
    open();
    // The order is that of the numbers, not of winning: 3, 45, 7, 3 is shown as 3, 7, 45, and the
    // second 3 adds nothing.
    EXPECT_EQ(won("Toy"), "Toy-3 Toy-7 Toy-45 ");
    EXPECT_EQ(won("Stamp"), "Stamp-33 ");
    EXPECT_EQ(won("Sticker"), "Sticker-1 Sticker-91 ");
    close();
  };
  expectAll();
  // The new child becomes the active one, so its pages have to be empty although the other child's
  // prizes are still stored.
  store().OnAddNewUser("Mia", true);
  open();
  for (const char* page : {"Toy", "Stamp", "Sticker"}) EXPECT_EQ(won(page), "");
  close();
  restart();
  // Names the child outright, so the check doesn't depend on who is active after a restart.
  store().SetCurrentActiveChild(MultiUserController::DefaultChildName, true);
  expectAll();
}

TEST_F(CollectionTest, EveryFingerWinsOneOfEachKindForItsOwnChild) {
  struct Case {
    const char* child;
    double pause;
    int taps;
  };
  const auto look = [&] {
    open();
    const std::string all = won("Toy") + won("Stamp") + won("Sticker");
    close();
    return all;
  };
  std::map<std::string, std::string> found;
  // Hasty touches every 0.05 s, Slow every 20 s, and Twice touches everything two times without a
  // pause, which must not win a second prize.
  for (const auto& [name, pause, taps] : {Case{"Hasty", 0.05, 1}, {"Slow", 20, 1}, {"Twice", 1, 2}}) {
    SCOPED_TRACE(name);
    store().OnAddNewUser(name, true);
    EXPECT_EQ(playThrough(pause, taps), "GoodJob GiftBox CollectSticker StampCollection ");
    // The pattern allows exactly one item on each page. The assignment inside keeps the text, so
    // that it can be compared after the restart.
    EXPECT_THAT(found[name] = look(), testing::MatchesRegex("Toy-[0-9]+ Stamp-[0-9]+ Sticker-[0-9]+ "));
  }
  restart();
  for (const auto& [name, all] : found) {
    store().SetCurrentActiveChild(name, true);
    EXPECT_EQ(look(), all) << name;
  }
}

TEST_F(CollectionTest, EveryRewardHasItsPlace) {
  // Fifty is enough to fill the longest page. The other two have to stop at their own 45 and 33.
  Child::hasWon(50);
  open();
  const auto count = [&](const char* page) {
    const std::string names = won(page);
    return std::count(names.begin(), names.end(), ' ');
  };
  EXPECT_EQ(count("Toy"), 45);
  EXPECT_EQ(count("Stamp"), 33);
  EXPECT_EQ(count("Sticker"), 50);
}

TEST_F(CollectionTest, NewStickersAreAnnouncedUntilTheyHaveBeenSeen) {
  // The number goes from 0 to 1 when the tree is opened with the badge showing, and to 2 once the
  // sticker page has been looked at. A device without news starts at 2.
  EXPECT_EQ(preferences().number("IsNewStickers", 0), 2);
  preferences().set("IsNewStickers", 0);
  open();
  EXPECT_EQ(preferences().number("IsNewStickers", 0), 1);
  EXPECT_TRUE(driver->find("btn-Sticker/StickerBadge"));
  driver->tap("btn-Sticker");
  EXPECT_EQ(preferences().number("IsNewStickers", 0), 2);
  EXPECT_FALSE(driver->find("btn-Sticker/StickerBadge"));
  EXPECT_TRUE(driver->find("Screen-Sticker"));
  EXPECT_FALSE(driver->find("Screen-Toy"));
  StackManager::Instance()->OnBackButtonPressed(true);
  driver->wait(1);
  open();
  EXPECT_FALSE(driver->find("btn-Sticker/StickerBadge")) << "the next visit";
}

TEST_F(CollectionTest, DotsTellHowFarAPageIsScrolled) {
  struct Case {
    const char* page;
    float position;
    const char* dot;
  };
  // Positions run from 0 to 1 and are tried on both sides of a change. With three dots the first
  // change lies between .32 and .34, the second between .65 and .665, a little before two thirds.
  // Two dots change around .5, and four were tried around .25.
  constexpr Case cases[] = {
      {"Toy", 0, "Dot-1"},        {"Toy", .32f, "Dot-1"},     {"Toy", .34f, "Dot-2"},
      {"Toy", .65f, "Dot-2"},     {"Toy", .665f, "Dot-3"},    {"Toy", 1, "Dot-3"},
      {"Stamp", .49f, "Dot-1"},   {"Stamp", .51f, "Dot-2"},   {"Sticker", .24f, "Dot-1"},
      {"Sticker", .26f, "Dot-2"}, {"Sticker", .74f, "Dot-3"}, {"Sticker", 1, "Dot-4"}};
  open();
  for (const auto& [page, position, dot] : cases) {
    driver->tap(std::string("btn-") + page);
    driver->get(std::string("Screen-") + page).get<ScrollView>()->setHorizontalPosition(position);
    driver->wait(0.05);
    // Gathers every dot that is lit, so two at once would give "Dot-1Dot-2" and fail as well.
    std::string lit;
    for (const Ref<Object>& each : driver->get(std::string("Dots-") + page).children())
      if (each->child("Selected")->activeSelf()) lit += each->name();
    EXPECT_EQ(lit, dot) << page << " at " << position;
  }
}

TEST_F(CollectionTest, OnlyWhatWasWonAnswersATapAndNotTwiceAtOnce) {
  store().OnWriteGiftData("5");
  open();
  driver->wait(1);
  // A tap that is answered hangs an effect beneath the toy as a child, so the number of children
  // tells how many are running.
  const auto effects = [&](const char* toy) { return driver->get(toy).childCount(); };
  driver->tap("Toy-1");
  EXPECT_EQ(effects("Toy-1"), 0);
  ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }, 2));
  driver->tap("Toy-5");
  // Comes while the first effect is still running and must not add a second one.
  driver->tap("Toy-5");
  EXPECT_EQ(effects("Toy-5"), 1);
  driver->wait(1.5);
  EXPECT_EQ(effects("Toy-5"), 0);
  // The answer may change the toy's size for a while, but afterwards it has to be back at exactly
  // 1.
  EXPECT_EQ(driver->get("Toy-5").placement().scale().xy(), (Vec2{1, 1}));
}

TEST_F(CollectionTest, HastyFingersOpenOneTreeAndLeaveNothingSmall) {
  ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }));
  driver->tap("btn_showCase");
  // The second tap and the one on the card come before the tree has opened. Neither may open
  // anything more.
  driver->tap("btn_showCase");
  driver->tap("Cards/Multiplication");
  driver->wait(0.9);
  EXPECT_EQ(top(), "StickerScreen");
  driver->tap("btn-Sticker");
  driver->wait(0.5);
  // The two taps follow each other without a pause, so the sticker page is left and shown again at
  // once. Its items must still end at full size.
  driver->tap("btn-Toy");
  driver->tap("btn-Sticker");
  driver->wait(0.5);
  for (const Ref<Object>& item : driver->get("Screen-Sticker/Container").children())
    EXPECT_EQ(item->placement().scale(), (Vec3{1, 1, 1})) << item->name();
  // Beneath its X the menu has a button that leads to the parents' gate.
  const Vec2 cross = driver->middle("StickerScreen/Content/Close");
  // The place was taken beforehand because the cross may be gone after the first click. The later
  // clicks, 0.15 s apart, hit the same spot while the tree closes and must not reach the button
  // beneath.
  for (int click = 0; click < 3; ++click) {
    driver->press(cross);
    driver->wait(0.05);
    driver->release();
    driver->wait(0.1);
  }
  driver->wait(3);
  EXPECT_EQ(top(), "MainScreen");
}
