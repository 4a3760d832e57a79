// A parent comes through the gate: the panel, its settings, and what each of them changes for the child.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "app/Game.h"
#include "core/GameUIController.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Input.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"
#include "tests/CleanLog.h"
#include "tests/parents/Answer.h"
#include "tools/play/Child.h"

using namespace engine;

namespace {

/// The whole game, with somebody in front of it who may pass the gate.
class SettingsTest : public testing::Test {
 protected:
  SettingsTest() { start(gameSetup()); }

  void start(const engine::Setup& setup) {
    driver.reset();
    driver = std::make_unique<Driver>(setup, 1 / 60.0, Driver::Draws::WhenAsked, data.path);
    child = std::make_unique<Child>(*driver);
    ASSERT_TRUE(child->waitForMenu());
  }
  static std::string top() { return StackManager::Instance()->GetPeekScreenName(); }
  static MultiUserController& children() { return *MultiUserController::Instance(); }

  void press(const std::string& button) {
    ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }));
    driver->tap(button);
    driver->wait(1.1);
  }
  void comeIn() {
    press("buttonSettings");
    ASSERT_EQ(top(), "ParentSectionPopUp");
    for (const char digit : answerTo(questionAtGate(*driver))) driver->tap(keyOf(digit));
    driver->wait(2);
    ASSERT_EQ(top(), "Setting_Panel");
    ASSERT_TRUE(driver->waitForArrival([this] { return bool(driver->find("HomeTab")); }))
        << "it opens on the first tab that is there";
    press("tab_Settings");
    ASSERT_TRUE(driver->waitForArrival([this] { return bool(driver->find("SettingsTab")); }));
    driver->wait(1);
  }
  void goBack() {
    driver->key(Key::Escape);
    driver->wait(1);
  }
  void leave() {
    for (int i = 0; i < 3 && top() != "MainScreen"; ++i) goBack();
  }
  bool isOn(const std::string& row) { return driver->get(row + "/Toggle").get<Toggle>()->on(); }
  /// Scrolls there, as far as it goes.
  void showEnd() { driver->get("SettingsTab/Scroll").get<ScrollView>()->setVerticalPosition(0); }
  std::string fileOf(const std::string& name) {
    dataFolder().finish();
    std::string all;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(data.path))
      if (entry.path().filename().string().starts_with(name)) {
        std::ifstream file(entry.path());
        all.append(std::istreambuf_iterator(file), {});
      }
    return all;
  }

  CleanLog cleanLog;
  TemporaryFolder data;
  std::unique_ptr<Driver> driver;
  std::unique_ptr<Child> child;
};

}  // namespace

TEST_F(SettingsTest, ThePanelTakesTheMenusPlaceAndGivesItBack) {
  const Ref<CanvasGroup> menu = driver->get("MainScreen/SafeArea").get<CanvasGroup>();
  for (const char* way : {"the key", "the button"}) {
    comeIn();
    EXPECT_EQ(menu->alpha(), 0);
    for (const char* page : {"HomeTab", "MainScreen"}) {
      way[4] == 'k' ? goBack() : press("Setting_Panel/Content/Close");
      EXPECT_TRUE(driver->find(page)) << way;
    }
    EXPECT_EQ(top(), "MainScreen") << way;
    EXPECT_EQ(menu->alpha(), 1);
  }
  EXPECT_EQ(preferences().number("SettingPanelLaunchCount", 0), 2);
}

TEST_F(SettingsTest, FamiliesAreInvitedToAddAChildUntilTheyDo) {
  comeIn();
  EXPECT_TRUE(driver->find("Child/Txt-ADD"));
  press("Left/Child");
  ASSERT_EQ(top(), "AddEditUser");
  press("Panel/Add");
  while (top() != "Setting_Panel") goBack();
  EXPECT_FALSE(driver->find("Child/Txt-ADD"));
}

TEST_F(SettingsTest, EachSwitchIsForOneChildAndOutlivesARestart) {
  struct Switch {
    const char *row, *key, *on, *off;
  };
  const Switch switches[] = {{"Music", "isMusicEnabled", "0", "1"},
                             {"Sound", "isSoundEnabled", "0", "1"},
                             {"Praise", "isVerbalPraise", "0", "1"},
                             {"Hand", "IsHintShowEverytime", "1", "0"},
                             {"Report", "isReportGenerate", "0", "1"}};
  children().OnAddNewUser("Mia", true);
  comeIn();
  press("Options/Option-1");
  EXPECT_TRUE(driver->find("Option-1/Selected"));
  for (const Switch& one : switches) {
    const std::string row = std::string("Switches/") + one.row;
    EXPECT_TRUE(isOn(row)) << one.row;
    press(row + "/Toggle");
    EXPECT_EQ(children().GetCurrentChildValueString(one.key), one.off);
  }
  showEnd();
  press("Greeting/Row/Toggle");

  // Another child while the page is open: the page changes, and no file.
  const std::string mia = fileOf("Mia"), first = fileOf("Child 1");
  children().SetCurrentActiveChild("Child 1", true);
  driver->wait(0.5);
  for (const Switch& one : switches) EXPECT_TRUE(isOn(std::string("Switches/") + one.row)) << one.row;
  EXPECT_TRUE(driver->find("Option-3/Selected"));
  EXPECT_FALSE(isOn("Greeting/Row")) << "it is the device's";
  EXPECT_TRUE(fileOf("Mia") == mia);
  EXPECT_TRUE(fileOf("Child 1") == first);

  children().SetCurrentActiveChild("Mia", true);
  start(gameSetup());
  EXPECT_FALSE(AudioManager::Instance()->MusicStatus || AudioManager::Instance()->SoundStatus);
  comeIn();
  for (const Switch& one : switches) {
    EXPECT_FALSE(isOn(std::string("Switches/") + one.row)) << one.row;
    press(std::string("Switches/") + one.row + "/Toggle");
    EXPECT_EQ(children().GetCurrentChildValueString(one.key), one.on);
  }
  EXPECT_TRUE(driver->find("Option-1/Selected"));
  EXPECT_FALSE(isOn("Greeting/Row"));
}

TEST_F(SettingsTest, TheNextRoundKeepsToThem) {
  const BackgroundMusicController& sounds = *BackgroundMusicController::Instance();
  const auto lines = [] {
    const auto report = children().getCurrentChildData("ReportData").children();
    return std::distance(report.begin(), report.end());
  };
  for (const bool on : {true, false}) {
    SCOPED_TRACE(on ? "on" : "off");
    if (!on) {
      comeIn();
      for (const char* row : {"Praise", "Report"}) press(std::string("Switches/") + row + "/Toggle");
      press("Options/Option-1");
      leave();
    }
    EXPECT_EQ(GameUIController::Instance()->MaxNumberRange(), on ? 20 : 6);
    const auto before = lines();
    ASSERT_TRUE(child->choose("Multiplication"));
    ASSERT_TRUE(child->earn("GoodJob"));
    EXPECT_EQ(lines() > before, on);
    EXPECT_EQ(driver->waitUntil([&] { return sounds._Motivational->isPlaying(); }, 8), on) << "Good job!";
    ASSERT_TRUE(child->leave());
  }
}

TEST_F(SettingsTest, HiddenGamesLeaveTheMenuAtOnceAndOneStays) {
  comeIn();
  press("Right/Games");
  ASSERT_EQ(top(), "VisibleMode");
  const Ref<Object> cards = driver->get("VisibleMode/Panel/Scroll/Cards");
  std::vector<Ref<Toggle>> modes;
  for (const Ref<Object>& card : cards->children())
    if (card->activeSelf()) modes.push_back(card->get<Toggle>());
  ASSERT_EQ(modes.size(), 24u);
  press("VisibleMode/Panel/Scroll/Cards/Learning");
  EXPECT_EQ(children().GetCurrentChildValueInt("isModeLearning"), 1);
  for (const Ref<Toggle>& mode : modes)
    if (mode->on() && mode->object().name() != "Bingo") mode->onSubmit();
  const Ref<Toggle> last = cards->child("Bingo")->get<Toggle>();
  EXPECT_FALSE(last->usable());
  driver->get("VisibleMode/Panel/Scroll").get<ScrollView>()->centre(last->object());
  press("VisibleMode/Panel/Scroll/Cards/Bingo");
  EXPECT_TRUE(last->on()) << "one game always stays";

  leave();
  ASSERT_EQ(top(), "MainScreen");
  const auto isOnMenu = [&](const char* card) {
    return driver->find(std::string("Row_1/Cards/") + card) != nullptr;
  };
  EXPECT_TRUE(isOnMenu("FunModes"));
  EXPECT_FALSE(isOnMenu("Multiplication"));
  press("Cards/FunModes");
  driver->wait(1);
  EXPECT_TRUE(driver->find("FunModeSelectionScreen/MainContent/Rows/Row_1/Cards/Bingo"));
  EXPECT_FALSE(driver->find("Cards/CrossMath"));
  driver->wait(1);
  goBack();

  comeIn();
  press("Right/Games");
  press("VisibleMode/Panel/Scroll/Cards/Learning");
  EXPECT_TRUE(driver->get("VisibleMode/Panel/Scroll/Cards").child("Bingo")->get<Toggle>()->usable());
  EXPECT_EQ(children().GetCurrentChildValueInt("isModeLearning"), 0);
}

TEST_F(SettingsTest, ButtonsAreHiddenOnceTheyLeadSomewhere) {
  EXPECT_FALSE(driver->find("SafeArea/MoreAppButton")) << "no page of the shop has an address";
  settings().set("links address", "https://example.org/go/");
  MultiUserController::onMoreAppData.raise();
  const std::pair<const char*, const char*> buttons[] = {{"Shop", "SafeArea/MoreAppButton"},
                                                         {"Story", "Row/WhyItsFreeBtn"}};
  for (const auto& [row, button] : buttons) EXPECT_TRUE(driver->find(button)) << button;
  comeIn();
  press("Right/HideButtons");
  for (const auto& [row, button] : buttons) {
    press(std::string("Rows/") + row + "/Toggle");
    EXPECT_FALSE(driver->find(button)) << button;
  }
  press("Rows/Shop/Toggle");
  EXPECT_TRUE(driver->find("SafeArea/MoreAppButton"));
}

TEST_F(SettingsTest, AllOfItCanBeReachedByKeys) {
  settings().set("keyboard", "yes");
  start(gameSetup());
  KeyboardNavigationController::isKeyBoardNavigation = true;
  comeIn();
  std::set<std::string> reached;
  for (int i = 0; i < 30; ++i) {
    driver->key(Key::Right);
    driver->wait(0.3);
    if (const Ref<Object> selected = eventSystem().selected())
      reached.insert(selected->name() == "Toggle" ? selected->parent()->name() : selected->name());
  }
  EXPECT_THAT(reached, testing::IsSupersetOf({"tab_Settings", "Close", "Child", "Language", "Option-1",
                                              "Music", "Report", "Row", "Games", "Question"}));
  for (int i = 0; i < 30 && eventSystem().selected()->parent()->name() != "Music"; ++i) {
    driver->key(Key::Right);
    driver->wait(0.3);
  }
  driver->key(Key::Return);
  driver->wait(0.5);
  EXPECT_FALSE(AudioManager::Instance()->MusicStatus);
}
