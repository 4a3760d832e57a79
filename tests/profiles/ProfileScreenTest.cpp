// The screens on which a grown-up adds, renames and deletes children.
#include <gtest/gtest.h>

#include "app/Game.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "localisation/LocaleManager.h"
#include "parents/worksheets/worksheetController.h"
#include "profiles/MultiUserController.h"
#include "tests/CleanLog.h"
#include "tests/FullDisk.h"
#include "tools/play/Child.h"

using namespace engine;
using Names = std::vector<std::string>;

namespace {

class ProfileScreenTest : public testing::Test {
 protected:
  ProfileScreenTest() : driver(gameSetup()) {
    driver.waitUntil([] { return InputController::canInput() && top() == "MainScreen"; }, 30);
    StackManager::Instance()->SpawnUIScreen("AddEditUser");
    driver.wait(1);
  }
  static std::string top() { return StackManager::Instance()->GetPeekScreenName(); }
  static MultiUserController& store() { return *MultiUserController::Instance(); }
  void tap(const std::string& button) {
    driver.tap(button);
    driver.wait(1.5);
  }
  void write(const std::string& name) {
    tap("Panel/Name");
    for (int i = 0; i < 20; ++i) driver.key(Key::Backspace);
    driver.type(name);
  }
  /// From top to bottom; the one whose toggle is on has a star.
  Names rows() {
    Names rows;
    for (const Ref<Object>& row : driver.get("AddEditUser/Panel/List/Rows").children())
      rows.push_back(row->name() + (row->child("Toggle")->get<Toggle>()->on() ? "*" : ""));
    return rows;
  }

  CleanLog cleanLog;
  Driver driver;
};

}  // namespace

TEST_F(ProfileScreenTest, ChildrenAreAddedRenamedChosenAndDeleted) {
  EXPECT_EQ(rows(), Names{"Child 1*"});
  tap("Child 1/btn_DeleteStudent");
  EXPECT_EQ(top(), "AddEditUser") << "the last child stays";

  tap("Panel/Add");
  write(" Mi/a ");
  tap("Panel/Confirm");
  EXPECT_EQ(rows(), (Names{"Mia*", "Child 1"}));
  tap("Panel/Add");
  write("MIA");
  tap("Panel/Confirm");
  EXPECT_EQ(top(), "AddUserDetails") << "the name is taken";
  write("Tom");
  tap("Panel/Confirm");

  tap("Mia/btn_EditStudentName");
  write("Ida");
  tap("Panel/Confirm");
  EXPECT_EQ(rows(), (Names{"Tom*", "Ida", "Child 1"}));
  tap("Ida/Toggle");
  tap("Ida/Toggle");
  EXPECT_EQ(rows(), (Names{"Tom", "Ida*", "Child 1"})) << "one always plays";
  EXPECT_EQ(store().CurrentActiveChildName, "Ida");

  driver.tap("Ida/btn_DeleteStudent");
  driver.wait(0.1);
  driver.tap("DeleteUserFromGame/Panel/Yes");
  EXPECT_EQ(rows().size(), 3u) << "a double tap deletes nobody";
  driver.wait(1);
  tap("DeleteUserFromGame/Panel/Yes");
  EXPECT_EQ(top(), "AddEditUser");
  EXPECT_EQ(rows(), (Names{"Tom", "Child 1*"}));
  EXPECT_EQ(preferences().number("IsFirstTimeUserAdd"), 1);
  tap("Tom/btn_DeleteStudent");
  tap("DeleteUserFromGame/Panel/Yes");
  EXPECT_EQ(preferences().number("IsFirstTimeUserAdd"), 0) << "one child needs no list on the menu";
}

TEST_F(ProfileScreenTest, NamesAreWrittenByKeysAlone) {
  const auto enter = [this] {
    driver.key(Key::Return);
    driver.wait(1.5);
  };
  tap("Panel/Add");
  enter();
  EXPECT_EQ(top(), "AddUserDetails") << "nothing was written";
  StackManager::Instance()->SpawnUIScreen("ThanksPopup");
  driver.wait(1);
  driver.type("to the popup");
  tap("ThanksPopup/Panel/Close");
  driver.type("Mia");
  enter();
  EXPECT_EQ(rows(), (Names{"Mia*", "Child 1"}));
  tap("Mia/btn_EditStudentName");
  driver.key(Key::Backspace);
  driver.type("o");
  enter();
  EXPECT_EQ(rows(), (Names{"Mio*", "Child 1"}));
  tap("Panel/Add");
  driver.key(Key::Escape);
  driver.wait(1);
  EXPECT_EQ(top(), "AddEditUser") << "one press leaves";
}

TEST_F(ProfileScreenTest, FamiliesWriteNamesInTheirOwnLetters) {
  cleanLog.allow("no font has the character");
  Names expected = {"Child 1"};
  for (const char* name : {"Zoë-Lou", "ليلى", "ज़ोया", "கவின்", "小雨"}) {
    tap("Panel/Add");
    write(name + std::string("ሚ"));  // which no font of the game shows
    tap("Panel/Confirm");
    expected.back() = expected.back().substr(0, expected.back().find('*'));
    expected.push_back(std::string(name) + "*");
    EXPECT_EQ(rows(), Names(expected.rbegin(), expected.rend()));
  }
}

TEST_F(ProfileScreenTest, ALongNameScrollsWithTheCaret) {
  tap("Panel/Add");
  write(std::string(20, 'W'));
  const auto caretAt = [this] {
    driver.wait(0.1);
    return driver.get("Room/Text/Caret").placement().boundsIn(driver.get("Name/Room").placement()).x;
  };
  const Rect room = driver.get("Name/Room").placement().rect();
  EXPECT_NEAR(caretAt(), room.right(), 5);
  driver.key(Key::Home);
  EXPECT_NEAR(caretAt(), room.x, 5);
}

TEST_F(ProfileScreenTest, TheMenusListScrollsToEveryChild) {
  preferences().set("IsFirstTimeUserAdd", 1);
  for (char name = 'A'; name <= 'K'; ++name) store().OnAddNewUser(std::string(1, name), true);
  tap("AddEditUser/Panel/Close");
  tap("UserNameLogo/Name");
  driver.drag("Item 7: F", "Item 1: Child 1");
  driver.wait(1);
  tap("Item 11: J");
  EXPECT_EQ(preferences().text("SelectChildName"), "J") << "whom a grown-up has yet to agree to";
  EXPECT_EQ(store().CurrentActiveChildName, "K");
}

TEST_F(ProfileScreenTest, TheMenusNameComesBackToItsPlace) {
  store().OnAddNewUser("Mia", true);
  preferences().set("IsFirstTimeUserAdd", 1);
  store().OnAddNewUser("Tom", true);
  tap("AddEditUser/Panel/Close");
  const Vec2 place = driver.middle("UserNameLogo/Name");
  StackManager::Instance()->SpawnUIScreen("SelectLanguagePopup");
  driver.wait(1);
  EXPECT_GT(driver.middle("UserNameLogo/Name").y, 640) << "out of sight in the meantime, over the upper edge";
  tap("SelectLanguagePopup/Panel/Close");
  EXPECT_EQ(driver.middle("UserNameLogo/Name"), place);
}

TEST_F(ProfileScreenTest, AMenuThatWasAwayKnowsWhoPlaysNow) {
  preferences().set("IsFirstTimeUserAdd", 1);
  Object& menu = driver.get("MainScreen");
  menu.setActive(false);
  store().OnAddNewUser("Mia", true);
  menu.setActive(true);
  EXPECT_EQ(menu.getBelow<DropDown>()->options().front(), "Mia");
}

TEST_F(ProfileScreenTest, TheFirstChildIsCalledSoInTheFamilysLanguage) {
  tap("AddEditUser/Panel/Close");
  LocaleManager::Instance()->ChangeLocale("DE");
  const auto isGerman = [] { return LocaleManager::Instance()->GetTextFromID("txt_yes") == "Ja"; };
  ASSERT_TRUE(driver.waitForArrival(isGerman));
  StackManager::Instance()->SpawnUIScreen("AddEditUser");
  driver.wait(1);
  EXPECT_EQ(driver.get("Child 1/Text").get<Text>()->string(), "Kind 1");
  tap("Panel/Add");
  write("kind 1");
  tap("Panel/Confirm");
  EXPECT_EQ(top(), "AddUserDetails") << "two would look alike";
  write("Mia");
  tap("Panel/Confirm");
  tap("AddEditUser/Panel/Close");
  tap("UserNameLogo/Name");
  tap("Item 1: Kind 1");
  EXPECT_EQ(preferences().text("SelectChildName"), "Child 1");
}

TEST_F(ProfileScreenTest, NamesThatCannotBe) {
  const auto canConfirm = [this] { return driver.get("Panel/Confirm").get<Button>()->interactable(); };
  tap("Panel/Add");
  EXPECT_FALSE(canConfirm());
  write("   ");
  EXPECT_FALSE(canConfirm());
  for (const char* name : {"child 1", "CHILD 1 ", "userdata"}) {
    write(name);
    driver.tap("Panel/Confirm");
    driver.wait(0.5);
    EXPECT_TRUE(driver.find("AddUserDetails/Panel/Taken")) << name;
    driver.wait(1);
  }
  tap("AddUserDetails/Panel/Close");
  tap("Child 1/btn_EditStudentName");
  write("Child 1");
  tap("Panel/Confirm");
  EXPECT_EQ(top(), "EditUserDetails") << "written anew, the child's own name is taken too";
  tap("Panel/Confirm");
  EXPECT_EQ(top(), "AddEditUser") << "nothing was changed this time";
  EXPECT_EQ(rows(), Names{"Child 1*"});
}

TEST_F(ProfileScreenTest, GrownUpsLearnThatNothingCanBeSaved) {
  constexpr const char* told = "NewCCSpaceError";
  const auto leave = [] { runtime().quit(); };  // as the window's button does
  cleanLog.allow("can't write");
  auto disk = std::make_unique<FullDisk>();
  tap("Child 1/btn_EditStudentName");
  write("Mia");
  tap("Panel/Confirm");
  EXPECT_EQ(top(), told) << "the new name is refused on the spot";
  tap("Buttons/Ok");
  EXPECT_EQ(top(), "EditUserDetails");
  tap("EditUserDetails/Panel/Close");
  EXPECT_EQ(rows(), Names{"Child 1*"});
  store().SetCurrentChildValue("ModeLearnTill", "2", true);
  driver.wait(2);
  EXPECT_EQ(top(), "AddEditUser");
  tap("AddEditUser/Panel/Close");
  EXPECT_EQ(top(), told) << "once the menu is in front";
  tap("Buttons/Ok");
  store().SetCurrentChildValue("ModeLearnTill", "3", true);
  driver.wait(2);
  EXPECT_EQ(top(), "MainScreen") << "once is enough";

  driver.key(Key::Escape);
  driver.wait(1);
  tap("QuitConfirmPopup/Panel/Side/Buttons/Yes");
  EXPECT_FALSE(runtime().quitting());
  EXPECT_EQ(top(), told);
  tap("Buttons/Ok");
  EXPECT_EQ(top(), "QuitConfirmPopup") << "the question is still open";
  leave();
  EXPECT_TRUE(runtime().quitting()) << "nobody is kept";

  runtime().stay();
  disk.reset();
  leave();
  const XMLParser::Document saved = XMLParser::ParseXML("Child 1.xml", XMLParser::PersistantResource, true);
  EXPECT_EQ(saved->document_element().child("Prefference").child("ModeLearnTill").attribute("Value").as_int(),
            3);
}

TEST_F(ProfileScreenTest, NobodyIsToldInARound) {
  cleanLog.allow("can't write");
  cleanLog.allow("not enough storage");
  tap("AddEditUser/Panel/Close");
  Child child(driver);
  ASSERT_TRUE(child.choose("Learning"));
  const FullDisk disk;
  // A parent wanted it, and has left the list.
  worksheetController& sheets = *worksheetController::Instance();
  sheets.start(sheets.DownloadAssetFromServer(4, false));
  ASSERT_TRUE(driver.waitForArrival([&] { return !sheets.isWorksheetBundleDownloading(4); }));
  ASSERT_TRUE(child.solve());
  EXPECT_EQ(top(), "GamePlay");
  ASSERT_TRUE(child.leave());
  driver.wait(2);
  EXPECT_EQ(top(), "NewCCSpaceError") << "what was played can't be kept";
}

TEST_F(ProfileScreenTest, TheMenuDarkensOnlyWhileItsListIsOpen) {
  store().OnAddNewUser("Mia", true);
  preferences().set("IsFirstTimeUserAdd", 1);
  store().OnAddNewUser("Tom", true);
  tap("AddEditUser/Panel/Close");
  const DropDown& names = *driver.get("UserNameLogo/Name").get<DropDown>();
  const std::function<void()> ways[] = {
      [this] { driver.tap("Item 0: Tom"); }, [this] { driver.key(Key::Escape); },
      [this] { driver.tap("UserNameLogo/Name"); }, [this] { driver.tap("Img-BlackBG"); }};
  for (const auto& close : ways) {
    tap("UserNameLogo/Name");
    EXPECT_TRUE(names.isOpen() && driver.find("Img-BlackBG"));
    close();
    driver.wait(1);
    EXPECT_FALSE(names.isOpen() || driver.find("Img-BlackBG"));
    EXPECT_EQ(top(), "MainScreen");
  }
  InputController::Instance()->DisableInputForDelay(1);
  tap("UserNameLogo/Name");
  EXPECT_FALSE(names.isOpen()) << "the gate is shut";
  EXPECT_EQ(preferences().text("SelectChildName"), "");
}
