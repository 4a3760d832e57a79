// Playing with the keyboard: where the arrows lead, and what becomes of the highlight.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "core/keys/KeyboardNavigationController.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "gameplay/GamePlayUI.h"
#include "profiles/MultiUserController.h"
#include "tests/CleanLog.h"
#include "tests/GameTest.h"
#include "tools/play/Answers.h"
#include "tools/play/Child.h"

using namespace engine;

namespace {

// Plays with the keyboard, first on a small panel made here and then in the whole game. The
// panel's tests move the highlight step by step and compare where it lands; those of the game
// press keys through a driver, while a simulated child solves the boards. Both read the result
// with framed(), which gives the name of the control under the highlight. In the game the
// highlight comes and goes with time, so framedSoon() has to be used wherever a screen may still
// be opening.
std::string top() { return StackManager::Instance()->GetPeekScreenName(); }

/// The name of the control that the highlight lies on; "none" while it waits.
std::string framed() {
  const Ref<Object>& highlight = KeyboardNavigationController::Instance()->HighlightImage;
  if (!highlight || !highlight->activeInHierarchy()) return "none";
  // The highlight is hung below the control it frames, so the nearest Selectable above it is that
  // control.
  return highlight->getAbove<Selectable>()->object().name();
}

/// A panel with a list that scrolls, three rows of which are seen at a time:
///
///                        close
///   a1   b1
///   a2   b2
///   a3   b3
///   (a4  b4)
///   add     (locked)     share
class FocusTest : public GameTest {
 protected:
  FocusTest() {
    KeyboardNavigationController::isKeyBoardNavigation = true;
    make(
        "<object name='Keys'><KeyboardNavigationController HighlightImage='Highlight' canvas='/'/>"
        "<object name='Highlight' active='false'><HighlightColorChange/></object></object>");
    // Set once more, so that it is on whatever the controller did to it while being made.
    KeyboardNavigationController::isKeyBoardNavigation = true;
    canvas = make("<object name='Canvas'><Canvas/><Raycaster/></object>");
  }

  void open(const std::string& contents) {
    screen = make("<object name='Screen' size='800 600'>" + contents + "</object>", canvas.get());
    StackManager::Instance()->PushScreen(*screen);
    // Gives the screen time to settle and the highlight to find its first control, which the tests
    // read straight away.
    play(1);
  }
  static std::string button(const std::string& name, const std::string& more) {
    return "<object name='" + name + "' size='80 40' " + more + "><Image/><Button/></object>";
  }
  // Down for one frame and up for the next, so that a second press of the same key counts as a new
  // one.
  std::string pressing(Key key) {
    input().key(key, true);
    frames(1);
    input().key(key, false);
    frames(1);
    return framed();
  }

  Ref<Object> canvas, screen;
  // The rows lie 50 apart, at 75, 25, -25 and -75, in a content 200 high behind a window of 150,
  // so the fourth is out of sight until the list scrolls. The close button is on top but tagged to
  // come last.
  const std::string panel =
      button("close", "position='300 200' tag='FocusLast'") +
      "<object name='list' size='600 150' position='0 50'><Image/><Mask/><ScrollView content='list/rows'/>"
      "<object name='rows' size='0 200' anchors='0 1 1 1' pivot='.5 1' position='0 0'>"
      "<repeat count='4' counter='i'>" +
      button("a{i+1}", "position='-200 {75-i*50}'") + button("b{i+1}", "position='-50 {75-i*50}'") +
      "</repeat></object></object>" + button("add", "position='-200 -100'") +
      "<object name='locked' position='0 -100'><Image/><Button interactable='false'/></object>" +
      button("share", "position='200 -100'");
};

}  // namespace

TEST_F(FocusTest, TheWayGoesAsTheEyeDoes) {
  open(panel);
  // Not the close button, though it lies higher: its tag puts it at the end.
  EXPECT_EQ(framed(), "a1");
  struct Case {
    const char* from;
    Key key;
    const char *to, *readFromRight;
  };
  // Left and right follow the reading order and go round at its ends: a1, b1, a2 and so on to add,
  // share, close. Read from the right, each line turns round, b1, a1, b2, a2, so Right goes back:
  // from b1 to close. Tab always goes forward, from a1 to b1 or to b2. Up and Down are the same in
  // both. The locked button is passed over.
  constexpr Case cases[] = {
      {"a1", Key::Right, "b1", "b1"},         {"b1", Key::Right, "a2", "close"},
      {"a1", Key::Left, "close", "b2"},       {"a1", Key::Down, "a2", "a2"},
      {"a3", Key::Down, "a4", "a4"},          {"a4", Key::Down, "add", "add"},
      {"b4", Key::Right, "add", "a3"},        {"add", Key::Right, "share", "share"},
      {"share", Key::Right, "close", "a4"},   {"close", Key::Left, "share", "b1"},
      {"add", Key::Up, "a3", "a3"},           {"a1", Key::Up, "close", "close"},
      {"close", Key::Up, "share", "share"},   {"share", Key::Down, "close", "close"},
      {"close", Key::Down, "share", "share"}, {"a1", Key::Tab, "b1", "b2"},
  };
  for (const char* language : {"EN", "AR"}) {
    CurrentLanguage::locale->languageLocale = language;
    for (const Case& one : cases) {
      SCOPED_TRACE(std::string(language) + ", from " + one.from);
      // A case before may have scrolled down to the fourth row; each starts from the same place.
      screen->child("list")->get<ScrollView>()->setVerticalPosition(1);
      eventSystem().select(screen->descendant(one.from));
      // Compared as a string_view, since two char pointers would be compared by address.
      EXPECT_EQ(pressing(one.key), std::string_view(language) == "EN" ? one.to : one.readFromRight);
    }
  }
}

TEST_F(FocusTest, ALineThatHasNotUnfoldedYetIsALineToo) {
  // Its own height is 0 and only the picture inside has one; it must still share a line with the
  // button beside it.
  const std::string flat =
      "<object name='flat' size='80 0' position='-200 100'><Button/><object size='80 "
      "40'><Image/></object></object>";
  open(flat + button("beside", "position='0 100'") + button("below", "position='0 0'"));
  EXPECT_EQ(framed(), "flat");
  EXPECT_EQ(pressing(Key::Right), "beside");
  EXPECT_EQ(pressing(Key::Right), "below");
}

namespace {

/// The whole game, on a device with a keyboard.
class KeysTest : public testing::Test {
 protected:
  // The keyboard is set before a test first waits for the menu; the test without one sets it back
  // at that point.
  KeysTest() : driver(gameSetup()), child(driver) { settings().set("keyboard", "yes"); }

  /// What the highlight lies on once it is there, and a press is heard.
  std::string framedSoon() {
    // A timeout isn't reported here: the name that is returned, perhaps "none", fails the caller's
    // check.
    driver.waitUntil([] { return framed() != "none" && InputController::canInput(); }, 30);
    return framed();
  }
  std::string pressing(Key key) {
    driver.key(key);
    driver.wait(0.05);
    return framed();
  }
  /// By Tab, as somebody does who can't see the screen; false when it doesn't come by there.
  bool goTo(const std::string& control) {
    // The limit ends the search when the control isn't on the way round.
    for (int i = 0; i < 100 && framed() != control; ++i) pressing(Key::Tab);
    return framed() == control;
  }

  // Declared first and so destroyed last, after the child and the driver.
  CleanLog cleanLog;
  Driver driver;
  Child child;
};

class KeysInLanguage : public KeysTest, public testing::WithParamInterface<const char*> {};

}  // namespace

TEST_P(KeysInLanguage, LeadFromTheStartToTheBoardAndBack) {
  preferences().set("currentLocaleCode", GetParam());
  // Twice, as the way must also work from a menu that has been returned to.
  for (int round = 0; round < 2; ++round) {
    ASSERT_NE(framedSoon(), "none");
    ASSERT_TRUE(goTo("Multiplication"));
    driver.key(Key::Return);
    ASSERT_TRUE(child.waitForQuestion());
    ASSERT_EQ(framedSoon(), "Image") << "the button that reads the row aloud";
    // The close handle lies straight above it, or on the way there.
    for (int i = 0; i < 3 && framed() != "Slider"; ++i) pressing(Key::Up);
    ASSERT_EQ(framed(), "Slider");
    driver.key(Key::Return);
    ASSERT_TRUE(driver.waitUntil([] { return top() == "MainScreen"; }));
  }
}

INSTANTIATE_TEST_SUITE_P(Languages, KeysInLanguage, testing::Values("EN", "AR"));

TEST_F(KeysTest, NextHasTheHighlightOnceARoundIsSolved) {
  ASSERT_NE(framedSoon(), "none");
  ASSERT_TRUE(goTo("Multiplication"));
  driver.key(Key::Return);
  for (int round = 1; round < 3; ++round) {
    ASSERT_TRUE(child.waitForQuestion());
    // The count shows that Return on the next button led on to a new round and didn't repeat the
    // old one.
    ASSERT_EQ(GamePlayUI::Instance()->GameModeScreenCount, round);
    ASSERT_TRUE(child.solve());
    // Nothing is pressed here: the highlight has to move there by itself.
    ASSERT_TRUE(driver.waitUntil([] { return framed() == "NextButton"; }, 20));
    EXPECT_EQ(pressing(Key::Left), "Slider");
    EXPECT_EQ(pressing(Key::Right), "NextButton");
    driver.key(Key::Return);
  }
}

TEST_F(KeysTest, FindTheWayOutWhereNothingElseIsLeft) {
  ASSERT_EQ(framedSoon(), "Learning");
  driver.key(Key::Return);
  ASSERT_TRUE(child.waitForQuestion());
  countThings(driver, 6);
  driver.wait(2);
  EXPECT_EQ(framed(), "none") << "an enter key that comes by chance leaves nothing";
  // The highlight waits for an arrow before it shows, and then Return can use it to leave.
  EXPECT_EQ(pressing(Key::Right), "Slider");
  EXPECT_EQ(framedSoon(), "Slider");
  driver.key(Key::Return);
  ASSERT_TRUE(driver.waitUntil([] { return top() == "MainScreen"; }));
}

/// The list is long; whoever has chosen is through with it.
TEST_F(KeysTest, LeadRoundThePageOfLanguagesAndFromAChosenOneToContinue) {
  ASSERT_EQ(framedSoon(), "Learning");
  preferences().set("LanguageDetectionCompleted", 1);
  StackManager::Instance()->SpawnUIScreen("SelectLanguagePopup");
  driver.wait(1);
  ASSERT_EQ(framedSoon(), "Continue");
  EXPECT_EQ(pressing(Key::Down), "Close");
  EXPECT_EQ(pressing(Key::Up), "Continue");
  ASSERT_TRUE(goTo("CS"));
  // As long as the language isn't chosen, Down stays in the list. Choosing it with Return makes
  // the same key lead straight to the button, and Up leads back.
  EXPECT_NE(pressing(Key::Down), "Continue");
  ASSERT_TRUE(goTo("CS"));
  driver.key(Key::Return);
  driver.wait(0.6);
  EXPECT_EQ(pressing(Key::Down), "Continue");
  EXPECT_EQ(pressing(Key::Up), "CS");
}

/// A cell would look like the one that is asked for.
TEST_F(KeysTest, BeginOnTheFirstAnswerWhereCellsCanBeChosenToo) {
  ASSERT_NE(framedSoon(), "none");
  for (const char* mode : {"CrossMath", "MultiplySquare"}) {
    SCOPED_TRACE(mode);
    // Who is gone before the first answer comes finds the highlight elsewhere.
    ASSERT_TRUE(child.choose(mode));
    driver.key(Key::Escape);
    driver.key(Key::Escape);
    ASSERT_TRUE(child.waitForMenu());
    // Another mode in between has to get its highlight as usual, whatever the hasty exit left
    // behind.
    ASSERT_TRUE(child.choose("Multiplication"));
    ASSERT_NE(framedSoon(), "none");
    ASSERT_TRUE(child.leave());

    ASSERT_TRUE(child.choose(mode));
    for (int board = 0; board < 2; ++board) {
      ASSERT_EQ(framedSoon(), "Button");
      // All answers have the same control name, so the place of its parent tells that it is the
      // first.
      EXPECT_EQ(eventSystem().selected()->parent()->siblingIndex(), 0);
      ASSERT_TRUE(child.solve());
      ASSERT_TRUE(driver.waitUntil([] { return framed() == "NextButton"; }, 20));
      driver.key(Key::Return);
      ASSERT_TRUE(child.waitForQuestion());
    }
    ASSERT_TRUE(child.leave());
  }
}

TEST_F(KeysTest, ReciteATimesTable) {
  ASSERT_NE(framedSoon(), "none");
  ASSERT_TRUE(goTo("LearnTimeTable"));
  driver.key(Key::Return);
  ASSERT_TRUE(child.waitForQuestion());
  ASSERT_EQ(framedSoon(), "AutoBtn");
  driver.key(Key::Return);
  driver.wait(1.2);
  EXPECT_EQ(pressing(Key::Down), "Question-1") << "a hand taps there, and the others wait";
  for (int row = 1; row <= 10; ++row) {
    const std::string name = "Question-" + std::to_string(row);
    ASSERT_TRUE(driver.waitUntil([&] { return driver.get(name).get<Button>()->usable(); }));
    // The highlight remains on the row recited last, so for row 4 it is found on Question-3 and
    // must be moved on by hand. The first row has none before it and was reached above.
    ASSERT_EQ(framedSoon(), row == 1 ? name : "Question-" + std::to_string(row - 1)) << "it stays";
    ASSERT_TRUE(goTo(name));
    driver.key(Key::Return);
    EXPECT_FALSE(InputController::canInput()) << "it is being recited";
  }
  ASSERT_TRUE(driver.waitUntil([] { return framed() == "NextButton"; }, 20));
  // Waits until a press is heard, which the highlight alone doesn't show.
  framedSoon();
  driver.key(Key::Return);
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_EQ(framedSoon(), "Question-1");
}

/// What finger and mouse can press, keys can as well: on each screen there is, also on those to come.
TEST_F(KeysTest, ReachEveryButtonOfEveryScreen) {
  ASSERT_EQ(framedSoon(), "Learning");
  // These are about a child of the list, and nobody has chosen one.
  for (const char* screen : {"(DeleteUserDataPopup)", "(EditUserDetails)"}) cleanLog.allow(screen);
  const std::string folder = "Prefabs/UIScreens/";
  for (const AssetEntry* entry : resources().entries("template")) {
    // Cut to the length of the name, because substr throws when it starts past the end; entries
    // from elsewhere are skipped on the next line.
    const std::string name = entry->name.substr(std::min(folder.size(), entry->name.size()));
    if (!entry->name.starts_with(folder) || name == "MainScreen" || name == "GamePlay") continue;
    SCOPED_TRACE(name);
    const Ref<Object> screen = StackManager::Instance()->SpawnUIScreen(name);
    driver.wait(2);
    ASSERT_EQ(top(), name);
    std::set<std::string> buttons, reached;
    // Buttons that can't be pressed now, or are taken out of the navigation on purpose, needn't be
    // reached.
    for (const Ref<Button>& button : screen->getAllBelow<Button>())
      if (button->usable() && button->navigation != Selectable::Navigation::None)
        buttons.insert(button->object().name());
    if (!buttons.empty()) framedSoon();  // some pages are to be looked at first
    // Once round
    for (const Ref<Object> begin = eventSystem().selected(); !buttons.empty() && reached.size() < 100;) {
      // Noted before the key is pressed, so the control where the round begins counts too.
      reached.insert(framed());
      pressing(Key::Tab);
      if (eventSystem().selected() == begin) break;
    }
    // More may be reached than buttons, such as fields.
    EXPECT_THAT(reached, testing::IsSupersetOf(buttons));
    EXPECT_EQ(reached.count("none"), 0u);
    StackManager::Instance()->RemoveScreen(*screen);
    driver.wait(0.1);
    EXPECT_EQ(framedSoon(), "Learning") << "the menu has it back";
  }
}

TEST_F(KeysTest, AddAndChooseAChild) {
  ASSERT_EQ(framedSoon(), "Learning");
  StackManager::Instance()->SpawnUIScreen("AddEditUser");
  driver.wait(1);
  ASSERT_EQ(framedSoon(), "Add");
  driver.key(Key::Return);
  driver.wait(1);
  ASSERT_EQ(framedSoon(), "Name") << "the field";
  // The button to confirm is passed over while the name is empty.
  EXPECT_EQ(pressing(Key::Down), "Close") << "there is nothing to confirm yet";
  EXPECT_EQ(pressing(Key::Down), "Name");
  driver.key(Key::Return);
  driver.type("Mia");
  EXPECT_EQ(pressing(Key::Left), "Name") << "arrows belong to the field";
  // Ends the typing and adds the child in one press.
  driver.key(Key::Return);
  driver.wait(1);
  // The list is made anew while the highlight lies in it.
  ASSERT_EQ(framedSoon(), "Add");
  ASSERT_TRUE(goTo("btn_DeleteStudent"));
  driver.key(Key::Return);
  driver.wait(1);
  ASSERT_EQ(top(), "DeleteUserFromGame");
  // Begins on the harmless answer, so a Return pressed too soon deletes nobody.
  EXPECT_EQ(framedSoon(), "No");
  EXPECT_EQ(pressing(Key::Left), "Yes");
  driver.key(Key::Return);
  driver.wait(1);
  // There were two, the one the game starts with and the new one.
  EXPECT_EQ(MultiUserController::Instance()->CheckUsersCount(), 1);
  EXPECT_NE(framedSoon(), "none");
  driver.key(Key::Escape);
  EXPECT_EQ(framedSoon(), "Learning");
}

TEST_F(KeysTest, OpenTheListOfChildrenOnTheMenu) {
  ASSERT_EQ(framedSoon(), "Learning");
  preferences().set("IsFirstTimeUserAdd", 1);
  MultiUserController::Instance()->OnAddNewUser("Mia", true);
  driver.wait(1);
  // The control that opens the list; it keeps the highlight while the list unfolds.
  ASSERT_EQ(pressing(Key::Up), "Name");
  driver.key(Key::Return);
  driver.wait(1);
  EXPECT_EQ(framed(), "Name");
  EXPECT_EQ(pressing(Key::Right), "Item 0: Mia") << "any arrow leads into the list";
  EXPECT_EQ(pressing(Key::Down), "Item 1: Child 1");
  EXPECT_EQ(pressing(Key::Down), "Name") << "and not to the cards behind it";
  // Back into the list, so that Return chooses an item and the list closes with the highlight
  // inside it.
  pressing(Key::Down);
  driver.key(Key::Return);
  driver.wait(1);
  EXPECT_EQ(framedSoon(), "Name") << "the highlight outlives the list";
}

TEST_F(KeysTest, TheHighlightMakesWayForTheMouseAndForEscape) {
  ASSERT_EQ(framedSoon(), "Learning");
  driver.press({5, 5});
  driver.release();
  EXPECT_EQ(framed(), "none");
  // With the highlight hidden, the first Return only brings it back; the menu must stay open.
  EXPECT_EQ(pressing(Key::Return), "Learning") << "it is shown before anything is pressed";
  EXPECT_EQ(top(), "MainScreen");
  driver.key(Key::Escape);
  EXPECT_EQ(top(), "QuitConfirmPopup");
  EXPECT_EQ(framed(), "none");
  EXPECT_EQ(framedSoon(), "No");
  driver.key(Key::Return);
  driver.wait(1);
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(KeysTest, DoNothingOnADeviceWithoutAKeyboard) {
  // Takes back what the fixture has set, before the menu is there.
  settings().set("keyboard", "no");
  ASSERT_TRUE(child.waitForMenu());
  driver.wait(2);
  for (Key key : {Key::Right, Key::Return, Key::Space}) driver.key(key);
  driver.wait(2);
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_EQ(framed(), "none");
}

TEST_F(KeysTest, ASignShowsWhileTheInternetIsGone) {
  ASSERT_EQ(framedSoon(), "Learning");
  const auto isShown = [&] { return bool(driver.find("Keys/Offline")); };
  EXPECT_FALSE(isShown());
  settings().set("network", "none");
  EXPECT_TRUE(driver.waitUntil(isShown, 16));
  // Opened by hand while the network is away, to see that its return closes the popup.
  StackManager::Instance()->SpawnUIScreen("NoInternetConnectionErrorPopup");
  settings().set("network", "wifi");
  EXPECT_TRUE(driver.waitUntil([] { return top() == "MainScreen"; }, 16)) << "it closes by itself";
  // The sign outlasts the return of the network a little, so it is looked for only after this
  // wait.
  driver.wait(3.1);
  EXPECT_FALSE(isShown());
}
