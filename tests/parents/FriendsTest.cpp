// The world outside: which games, videos and goods lead where, for the child behind the gate and for parents
// at once; and that nothing of it is there without an address.
#include <gmock/gmock.h>

#include "core/Constants.h"
#include "core/keys/KeyboardNavigationController.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/ui/EventSystem.h"
#include "profiles/MultiUserController.h"
#include "tests/OtherPrograms.h"
#include "tests/PopupFixture.h"
#include "tests/parents/Answer.h"

using namespace engine;

namespace {

// The links end in a slash because the name of a button is put right behind them; the store gets
// its app as a parameter instead.
constexpr const char *store = "https://store.example.org/details", *links = "https://example.org/go/",
                     *channel = "https://example.org/videos";

// The page for "whales" has id=whales. In the referrer, %3D and %26 stand for = and &, so that all
// of it remains one parameter. The line break at the end belongs to what the record of opened
// addresses gives back.
std::string storePage(const std::string& app) {
  return std::string(store) + "?id=" + app + "&referrer=utm_source%3DSA%26utm_campaign%3DZorbiTimes\n";
}
std::string page(const std::string& button) { return links + button + "\n"; }

// Sets addresses, presses what should lead to them, and reads from the programs which address was
// opened. The child's tests go through passGate in between; the parents' tests do without it.
class FriendsTest : public PopupFixture {
 protected:
  FriendsTest() {
    settings().set("network", "wifi");
    // This is static and outlives a test. One of the tests changes it, so it is set anew for each.
    Constants::isShopCountry = true;
  }

  static void setAddresses(const std::string& ofStore, const std::string& ofLinks,
                           const std::string& ofChannel) {
    settings().set("store address", ofStore);
    settings().set("links address", ofLinks);
    settings().set("video channel", ofChannel);
    // Raised after all three addresses are set, so whoever listens finds them complete. The menu's
    // own button comes and goes by this, without any screen being opened again.
    MultiUserController::onMoreAppData.raise();
  }
  // Expects that the gate is on its way, checks that nothing has been opened before the answer,
  // and types it. What opens afterwards is for the caller to check.
  void passGate() {
    ASSERT_TRUE(driver.waitUntil([] { return top() == "ParentSectionPopUp"; }));
    driver.wait(1);
    EXPECT_FALSE(programs.wasAsked("xdg-open"));
    for (const char digit : answerTo(questionAtGate(driver))) driver.tap(keyOf(digit));
    driver.wait(1.5);
  }
  /// As a parent, with all addresses set.
  void openTab() {
    // The addresses come before the screen, as its tabs and rows depend on them.
    setAddresses(store, links, channel);
    open("Setting_Panel");
    press("tab_ZorbiFriends");
    ASSERT_TRUE(arrives("FriendsTab"));
    driver.wait(0.2);
  }
  bool arrives(const std::string& thing) {
    return driver.waitForArrival([&] { return bool(driver.find(thing)); });
  }
  /// Rows move by themselves.
  void pressInRow(const std::string& button) {
    // The row is what stands before "/All/": "Apps/Row/All/app-9" lies in "Apps/Row".
    const std::string row = button.substr(0, button.find("/All/"));
    const float reach = driver.get(row).placement().size().x / 2;
    float place = 0;
    // Ready when the button is in the same place at two checks in a row, and that place is within
    // the row. With the row's middle at 600 and a width of 800, a button at 1100 is 500 away and
    // has to wait, while one at 700 can be pressed. A button that isn't found counts as 0, so the
    // first check after it appears can't succeed yet.
    ASSERT_TRUE(driver.waitUntil(
        [&] {
          const float before = std::exchange(place, driver.find(button) ? driver.middle(button).x : 0);
          return place > 0 && place == before && std::abs(place - driver.middle(row).x) < reach;
        },
        40));
    press(button);
  }
  void goBack() {
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(0.6);
  }

  // Made with the driver of the base class, which is there before any member of this one.
  OtherPrograms programs{driver};
};

}  // namespace

TEST_F(FriendsTest, TheChildsWaysLeadThroughTheGate) {
  setAddresses(store, links, channel);
  struct Way {
    const char *tab, *button;
    std::string leadsTo;
  };
  press("MoreAppButton");
  ASSERT_EQ(top(), "ShopPopUp");
  // The shop stays open all the while: after the gate it has to be on top again, so the next way
  // just needs to choose its tab.
  for (const auto& [tab, button, leadsTo] :
       {Way{"Btn_Apps", "AppsContent/Games/app-13", storePage("whales")},
        Way{"Btn_Youtube", "Videos/btn_abcBus", page("btn_abcBus")},
        Way{"Btn_Youtube", "YoutubeContent/btn_allVideos", channel + std::string("\n")},
        Way{"Btn_Books", "All/book3", page("book3")}, Way{"Btn_Books", "All/tshirt1", page("tshirt1")},
        Way{"Btn_Books", "Books/btn_ShopBook", page("btn_ShopBook")},
        Way{"Btn_Books", "Shirts/btn_ShopTShirt", page("btn_ShopTShirt")},
        Way{"Btn_WoodenToys", "Toys/Shapes_Puzzle", page("Shapes_Puzzle")}}) {
    SCOPED_TRACE(button);
    press(tab);
    ASSERT_TRUE(arrives(button));
    press(button);
    passGate();
    EXPECT_EQ(programs.asked("xdg-open"), leadsTo);
    EXPECT_EQ(top(), "ShopPopUp");
  }

  press("Btn_Apps");
  ASSERT_TRUE(arrives("btn_seeAll"));
  press("btn_seeAll");
  ASSERT_TRUE(driver.waitForArrival([] { return top() == "MoreAppsMainScreen"; }));
  EXPECT_FALSE(driver.find("ShopPopUp/Content")) << "it would shine through";
  for (const auto& [tab, button, leadsTo] :
       {Way{"", "Apps/Row/All/app-9", storePage("bears")},
        Way{"", "Videos/Row/All/btn_babylearning", page("btn_babylearning")},
        Way{"", "Videos/btn_allVideos", channel + std::string("\n")},
        Way{"", "Shop/btn_ShopBook", page("btn_ShopBook")},
        Way{"", "Shop/btn_ShopTShirt", page("btn_ShopTShirt")}}) {
    SCOPED_TRACE(button);
    // What lies in a row moves by itself and has to be waited for; the other buttons keep their
    // place.
    if (std::string_view(button).find("/All/") == std::string_view::npos)
      press(button);
    else
      pressInRow(button);
    passGate();
    EXPECT_EQ(programs.asked("xdg-open"), leadsTo);
    // The first call is already off the record, so one more would show here. The time gives the
    // shop, which is still open, a chance to make that mistake.
    driver.wait(1);
    EXPECT_FALSE(programs.wasAsked("xdg-open")) << "the shop below it has nothing to do with that";
  }
  // Closing this screen has to bring back the shop's content, which was gone while it was covered.
  press("Corner/Close");
  EXPECT_TRUE(driver.find("ShopPopUp/Content"));
  press("ShopPopUp/Content/Close");
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(FriendsTest, TheMenusWaysLeadThroughTheGate) {
  setAddresses(store, links, channel);
  MultiUserController::onVisibleModeChange.raise();
  driver.wait(1);
  for (const auto& [button, screen] :
       {std::pair{"buttonSettings", "Setting_Panel"}, std::pair{"btnLanguage", "SelectLanguagePopup"},
        std::pair{"btnWorksheet", "workSheetPopup"}}) {
    SCOPED_TRACE(button);
    press(button);
    passGate();
    EXPECT_EQ(top(), screen);
    goBack();
    driver.wait(1);
  }
  // This one leads to an address and not to a screen, so it stands apart from the others.
  press("btnVideo");
  passGate();
  EXPECT_EQ(programs.asked("xdg-open"), channel + std::string("\n"));
}

TEST_F(FriendsTest, WhoeverTurnsBackAtTheGateOpensNothing) {
  setAddresses(store, links, channel);
  open("ShopPopUp");
  ASSERT_TRUE(arrives("AppsContent/Games/app-13"));
  press("AppsContent/Games/app-13");
  ASSERT_TRUE(driver.waitUntil([] { return top() == "ParentSectionPopUp"; }));
  driver.wait(1);
  // The first app was chosen, but its gate is closed without an answer. If that choice were
  // remembered, passing the next gate would open "whales" as well as, or in place of, "puzzles".
  press("MainContent/Container/Close");
  ASSERT_EQ(top(), "ShopPopUp");
  press("AppsContent/Games/app-14");
  passGate();
  EXPECT_EQ(programs.asked("xdg-open"), storePage("puzzles"));
}

TEST_F(FriendsTest, ParentsAreThereAtOnce) {
  openTab();
  // There is no gate here: the address has to be opened by the press itself.
  for (const auto& [button, leadsTo] : std::vector<std::pair<const char*, std::string>>{
           {"FriendsTab/Parts/Left/Apps/Row/All/app-4", storePage("rockets")},
           {"FriendsTab/Parts/Left/Videos/Row/All/btn_learnabc", page("btn_learnabc")},
           {"FriendsTab/Parts/Left/Videos/btn_allVideos", channel + std::string("\n")},
           {"Shop/btn_ShopTShirt", page("btn_ShopTShirt")},
           {"Shop/btn_ShopBook", page("btn_ShopBook")}}) {
    SCOPED_TRACE(button);
    press(button);
    EXPECT_EQ(programs.asked("xdg-open"), leadsTo);
  }

  press("tab_ParentApps");
  ASSERT_TRUE(arrives("AppsTab"));
  // Its landscape comes in a pack.
  ASSERT_TRUE(arrives("Chosen/btnDownload"));
  // The button is the same for all the apps, so the app has to be chosen first; app-5 is the one
  // that leads to "fish".
  press("Rows/Row_2/app-5");
  press("Chosen/btnDownload");
  EXPECT_EQ(programs.asked("xdg-open"), storePage("fish"));
}

TEST_F(FriendsTest, WhatLeadsNowhereIsntThere) {
  struct Case {
    const char *store, *links;
    bool inShopCountry;
    // Looked up while the shop is open; what the settings should hold is worked out from the other
    // fields below.
    std::vector<const char*> there, missing;
  };
  const char *const apps = "Btn_Apps", *const videos = "Btn_Youtube", *const books = "Btn_Books",
                    *const toys = "Btn_WoodenToys", *const all = "YoutubeContent/btn_allVideos";
  // With just a store there are apps and nothing else. With just links it is the other way round,
  // and the button for all videos is missing because the channel is empty in every round. Outside
  // a shop country books and toys are gone, though their links are set.
  for (const Case& now : {Case{store, "", true, {apps}, {videos, books, toys}},
                          Case{"", links, true, {videos, books, toys}, {apps, all}},
                          Case{store, links, false, {apps, videos}, {books, toys}}}) {
    SCOPED_TRACE(std::string(now.store) + " " + now.links);
    // Changed before the addresses, because setting those is what tells the screens to look again.
    Constants::isShopCountry = now.inShopCountry;
    setAddresses(now.store, now.links, "");
    ASSERT_TRUE(driver.find("MoreAppButton"));
    // Set back in each round, or the 1 from the round before would be taken for the work of this
    // one.
    preferences().set("BadgeForMoreAppChild", 0);
    open("ShopPopUp");
    EXPECT_EQ(preferences().number("BadgeForMoreAppChild"), 1) << "it is no longer new";
    for (const char* thing : now.there) EXPECT_TRUE(driver.find(thing)) << thing;
    for (const char* thing : now.missing) EXPECT_FALSE(driver.find(thing)) << thing;
    goBack();
    open("Setting_Panel");
    EXPECT_TRUE(driver.find("tab_ZorbiFriends"));
    // The first character of an empty string is its closing zero, so this asks whether there is an
    // address at all.
    EXPECT_EQ(bool(driver.find("tab_ParentApps")), *now.store != 0);
    press("tab_ZorbiFriends");
    ASSERT_TRUE(arrives("FriendsTab"));
    driver.wait(0.2);
    EXPECT_EQ(bool(driver.find("Left/Apps")), *now.store != 0);
    EXPECT_EQ(bool(driver.find("Left/Videos")), *now.links != 0);
    EXPECT_EQ(bool(driver.find("Parts/Shop")), *now.links != 0 && now.inShopCountry);
    // With a tab open it takes two steps to the main screen, where the next round has to begin.
    goBack();
    goBack();
    ASSERT_EQ(top(), "MainScreen");
  }
  setAddresses("", "", "");
  EXPECT_FALSE(driver.find("MoreAppButton"));
  open("Setting_Panel");
  EXPECT_FALSE(driver.find("tab_ZorbiFriends") || driver.find("tab_ParentApps"));
}

TEST_F(FriendsTest, ALongRowShowsItsRestInTime) {
  openTab();
  EXPECT_FALSE(driver.find("Apps/Row/All/app-2")) << "its picture isn't wanted yet";
  // The place of the first app is the measure: an arrow has to bring its neighbour to just that
  // place, and the other arrow has to bring the first one back.
  const float first = driver.middle("Apps/Row/All/app-1").x;
  press("Arrows/Right");
  EXPECT_NEAR(driver.middle("Apps/Row/All/app-2").x, first, 1);
  press("Arrows/Left");
  EXPECT_NEAR(driver.middle("Apps/Row/All/app-1").x, first, 1);
  // Nobody presses anything in this row; it has to move on to its second picture by itself.
  EXPECT_TRUE(driver.waitUntil([this] { return bool(driver.find("Videos/Dots/Dot-2/Selected")); }, 8));
}

TEST_F(FriendsTest, KeysReachTheRestOfARow) {
  KeyboardNavigationController::isKeyBoardNavigation = true;
  setAddresses(store, links, channel);
  open("MoreAppsMainScreen");
  std::vector<std::string> reached;
  // Notes what has the highlight after each press, or an empty name if nothing has. The order
  // doesn't matter below, nor does what else is reached, as long as all four apps are among it.
  for (int i = 0; i < 8; ++i) {
    driver.key(Key::Right);
    driver.wait(1);
    reached.push_back(eventSystem().selected() ? eventSystem().selected()->name() : "");
  }
  EXPECT_THAT(reached, testing::IsSupersetOf({"app-4", "app-13", "app-21", "app-2"}));
}
