// A child chooses another times table on the board: in a small mode of this test, over the real game.
#include <gtest/gtest.h>

#include "app/Game.h"
#include "core/GameUIController.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Input.h"
#include "engine/platform/Settings.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "gameplay/DragAnswerRound.h"
#include "gameplay/Draggable.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/choosing/NumberSelection_Gameplay.h"
#include "gameplay/choosing/TableChoice.h"
#include "gameplay/choosing/TableRound.h"
#include "profiles/MultiUserController.h"
#include "tests/CleanLog.h"
#include "tests/Fixture.h"
#include "tests/Speech.h"
#include "tools/play/Answers.h"
#include "tools/play/Child.h"

using namespace engine;

namespace {

/// One question from the chosen table or range.
class TableQuestion : public DragAnswerRound, public TableRound {
 public:
  static inline int rebuilt = 0, helpClosed = 0;
  static inline std::vector<std::string> said;
  void AgainResetDataForNextDisplay() override {
    ++rebuilt;
    start(dealAnew());
  }
  void OnSelectorHelpClosed() override { ++helpClosed; }

 protected:
  void OnGameStart() override {
    NumberSelection_Gameplay::over(object());
    DragAnswerRound::OnGameStart();
  }
  void chooseNumbers() override {
    const auto& tables = GameUIController::Instance()->lstCurrentTimesTables;
    const TableChoice& choice = TableChoice::current();
    First_Number = choice.isRange ? tables.front() : choice.chosen();
    Second_Number = 4;
    Final_Result = First_Number * Second_Number;
  }
  Sequence introduce() override { return OnTopPanel_Shake_Animation(); }
  void speak(const Object& label) override { said.push_back(ReturnSoundName(label)); }
  void onBegin() override {
    if (NumberSelection_Gameplay::over(object()).CheckForHelp_NumberSelector() == 0) CheckForHelp(false);
  }
  void onSolved() override { NumberSelection_Gameplay::over(object()).HideButton(); }
};

const char* board = R"(<object name="TableQuestion" anchors="0 0 1 1" size="0 0">
  <AudioSource/><TableQuestion thisAudioSource="." Answer_Option="Patterns/Tile"/>
  <object name="ModeGameplay" anchors="0 0 1 1" size="0 0">
    <object name="Main-Board" active="false" style="board" size="840 300" position="126 56">
      <object name="Top-Panel" size="740 156">
        <object name="First_Number" style="equation-part" position="117 0"/>
        <object name="Multiple_Sign" style="equation-part" label="×" position="226 0"/>
        <object name="Second_Number" style="equation-part" position="344 0"/>
        <object name="Equal_Sign" style="equation-part" label="=" position="462 0"/>
        <object name="Result" style="answer-slot" position="597 0"/>
        <object name="Result_Number" style="equation-part" position="597 0" size="190 150" scale="0"/>
      </object>
    </object>
    <object name="Answer-Board" pivot=".5 .84" position="126 -800" size="586 124"><HorizontalLayout alignment="MiddleCentre" spacing="30"/></object>
  </object>
  <object name="Patterns" active="false"><object name="Tile" style="answer-tile"/></object>
</object>)";

Setup withQuestion() {
  Setup setup = gameSetup();
  setup.registerTypes = [] {
    registerGameTypes();
    types().add<TableQuestion>().inherit<DragAnswerRound>();
  };
  return setup;
}

class TableSelectorTest : public testing::Test {
 protected:
  explicit TableSelectorTest(const char* keyboard = "no") : driver(withQuestion()) {
    settings().set("keyboard", keyboard);
    TableQuestion::rebuilt = TableQuestion::helpClosed = 0;
    TableQuestion::said.clear();
    EXPECT_TRUE(child.waitForMenu());
    EXPECT_TRUE(driver.waitForArrival(hasTexts));
  }

  static GamePlayUI& host() { return *GamePlayUI::Instance(); }
  /// In the place of the mode of that name.
  void open(const char* mode) {
    GameUIController::Instance()->setGameModeAndName(mode);
    StackManager::Instance()->SpawnUIScreen("GamePlay");
    driver.wait(4);
    if (host().currentGameMode) destroyNow(*host().currentGameMode);
    host().currentGameMode = writtenTemplate(board)->make(&host().object());
    host().currentGameMode->child("ModeGameplay/Main-Board")->setActive(true);
    delayedCalls().once(0, unowned([] { host().StartGamePlay(); }));
  }
  void leave() {
    host().IsSliderCall = true;
    StackManager::Instance()->OnBackButtonPressed(true);
    ASSERT_TRUE(child.waitForMenu());
    driver.wait(1);
  }
  void answer(bool right) { driver.drag(tile(right), "Top-Panel/Result"); }
  /// The gate may open at any time, as a board that leaves opens it, and the one that comes closes it again.
  void choose(int table) {
    for (int tries = 0; tries < 5 && TableChoice::current().chosen() != table; ++tries) {
      InputController::Instance()->EnableInput();
      const std::string item = "Tables/View/Column/Item_" + std::to_string(table);
      driver.tap(driver.find(item) ? item : "NumberSelection_Gameplay/Button");
    }
    EXPECT_EQ(TableChoice::current().chosen(), table);
  }

  CleanLog cleanLog;
  Driver driver;
  Child child{driver};
};

class TablesByKeys : public TableSelectorTest {
 protected:
  TablesByKeys() : TableSelectorTest("yes") {}
  /// The name of the control that the highlight lies on, after this key.
  std::string pressing(Key key) {
    driver.key(key);
    driver.wait(1);
    const Ref<Object>& highlight = KeyboardNavigationController::Instance()->HighlightImage;
    return highlight->activeInHierarchy() ? highlight->getAbove<Selectable>()->object().name() : "none";
  }
};

}  // namespace

TEST_F(TableSelectorTest, WhatIsNoTableReadsAsTheFirst) {
  const struct {
    const char *mode, *stored;
    int read;
  } cases[] = {{"CountBy", "0", 2},  {"CountBy", "-1", 2},  {"CountBy", "abc", 2}, {"CountBy", "21", 2},
               {"CountBy", "1", 1},  {"CountBy", "20", 20}, {"Exam_1", "0", 1},    {"Exam_1", "5", 1},
               {"Exam_1", "7,8", 1}, {"Exam_1", "4", 4}};
  for (const auto& [mode, stored, read] : cases) {
    const TableChoice& choice = TableChoice::of(mode);
    MultiUserController::Instance()->SetCurrentChildValue(choice.number, stored, false);
    EXPECT_EQ(choice.chosen(), read) << mode << " " << stored;
  }
}

TEST_F(TablesByKeys, TheHighlightGoesIntoTheListAndBackToTheButton) {
  open("LearnTable_1");
  ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("NumberSelection_Gameplay/Help")); }, 10));
  driver.wait(1);
  EXPECT_EQ(pressing(Key::Down), "Button") << "there is nothing else while it explains itself";
  EXPECT_EQ(pressing(Key::Return), "Item_2");
  EXPECT_EQ(pressing(Key::Up), "Button");
  EXPECT_EQ(pressing(Key::Down), "Item_2");
  for (int table = 3; table <= 12; ++table) EXPECT_EQ(pressing(Key::Down), "Item_" + std::to_string(table));
  pressing(Key::Return);
  EXPECT_EQ(TableChoice::current().chosen(), 12);
  ASSERT_TRUE(child.waitForQuestion());
  driver.wait(0.5);
  EXPECT_EQ(pressing(Key::Return), "Item_12") << "it was on the button";
  EXPECT_EQ(pressing(Key::Escape), "none");
  EXPECT_FALSE(driver.find("NumberSelection_Gameplay/Tables"));
  EXPECT_EQ(pressing(Key::Down), "Button");
}

TEST_F(TableSelectorTest, AnotherTableMayBeChosenWhileTheBoardIsStillBeingBuilt) {
  const struct {
    double first, second;  // seconds after the start of the board, and after the first change
  } moments[] = {{0.05, 0.1}, {0.4, 0.3}, {0.9, 1.2}, {1.4, 2}, {2, 3}, {4, 0.5}};
  MultiUserController::Instance()->SetCurrentChildValue("TimesTable_TapHereHelpCompleted", "1", false);
  TableChoice::of("LearnTable_1").isFirstInRun() = false;
  for (const auto& [first, second] : moments) {
    SCOPED_TRACE(first);
    open("LearnTable_1");
    driver.wait(first);
    choose(5);
    driver.wait(second);
    choose(3);
    ASSERT_TRUE(child.waitForQuestion());
    EXPECT_EQ(host().currentGameMode->getAllBelow<Draggable>().size(), 4u);
    EXPECT_EQ(driver.get("Main-Board/Top-Panel/First_Number/Text").get<Text>()->string(), "3");
    answer(false);
    driver.wait(1);
    answer(true);
    ASSERT_TRUE(child.waitForNext());
    leave();
  }
  EXPECT_EQ(TableQuestion::rebuilt, 2 * std::ssize(moments));
}

TEST_F(TableSelectorTest, AQuestionIsReadOutWithoutItsAnswer) {
  open("LearnTable_1");
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_EQ(TableQuestion::said, (std::vector<std::string>{"2", "times", "4", "equals"}));
}

TEST_F(TableSelectorTest, WhatIsClosedWithoutAChoiceLeavesTheBoardAsItIs) {
  open("Exam_1");
  ASSERT_TRUE(child.waitForQuestion());
  driver.wait(1);
  const std::function<void()> waysOut[] = {
      [&] { driver.tap("Ranges/Column/Item_1"); }, [&] { driver.tap("NumberSelection_Gameplay/Button"); },
      [&] { driver.tap("NumberSelection_Gameplay/Shade"); }, [&] { driver.key(Key::Escape); }};
  for (const auto& close : waysOut) {
    driver.tap("NumberSelection_Gameplay/Button");
    driver.wait(0.6);
    ASSERT_TRUE(driver.find("NumberSelection_Gameplay/Ranges"));
    close();
    driver.wait(0.6);
    EXPECT_FALSE(driver.find("NumberSelection_Gameplay/Ranges"));
    EXPECT_FALSE(driver.find("NumberSelection_Gameplay/Shade"));
  }
  EXPECT_EQ(TableQuestion::rebuilt, 0);
  EXPECT_EQ(StackManager::Instance()->GetPeekScreenName(), "GamePlay");
  EXPECT_FALSE(host().ExitToast->enabled());
  answer(true);
  ASSERT_TRUE(child.waitForNext());
  EXPECT_FALSE(driver.find("NumberSelection_Gameplay/Button")->get<Button>()->usable());
}

TEST_F(TableSelectorTest, ItExplainsItselfOncePerChildAndOncePerRun) {
  enum Shown { Nothing, Overlay, Hand };
  const struct {
    const char* mode;
    int answer;
    Shown shown;
  } visits[] = {{"LearnTable_1", 1, Overlay}, {"LearnTable_2", 0, Nothing}, {"CountBy", 2, Hand},
                {"CountBy", 0, Nothing},      {"LearnTimeTable", 1, Hand},  {"LearnTimeTable", 0, Nothing},
                {"Exam_3", 1, Overlay},       {"Practics_1", 2, Hand},      {"Practics_2", 0, Nothing}};
  const auto visit = [&](const char* mode, int answer, Shown shown) {
    SCOPED_TRACE(mode);
    GameUIController::Instance()->gameModeName = mode;
    const Ref<Object> place = Object::make("Mode");
    NumberSelection_Gameplay& selector = NumberSelection_Gameplay::over(*place);
    EXPECT_EQ(selector.CheckForHelp_NumberSelector(), answer);
    EXPECT_EQ(selector.IsNumberSelectionHelpRunning(), shown != Nothing);
    EXPECT_EQ(selector.IsfromHelp, shown == Overlay);
    selector.CloseButtonClick();
    EXPECT_FALSE(selector.IsNumberSelectionHelpRunning());
    destroyNow(*place);
  };
  for (const auto& [mode, answer, shown] : visits) visit(mode, answer, shown);
  // The next day
  for (const char* mode : {"LearnTable_1", "LearnTimeTable"}) TableChoice::of(mode).isFirstInRun() = true;
  visit("LearnTable_1", 2, Hand);
  visit("LearnTimeTable", 2, Overlay);
}

TEST_F(TableSelectorTest, TheHintHandWaitsUntilTheBoardIsFree) {
  open("LearnTable_1");
  ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("NumberSelection_Gameplay/Help")); }, 10));
  driver.wait(5);
  EXPECT_TRUE(driver.find("NumberSelection_Gameplay/Help"));
  driver.wait(1.5);
  EXPECT_FALSE(driver.find("NumberSelection_Gameplay/Help")) << "nobody taps beside it";
  EXPECT_EQ(TableQuestion::helpClosed, 1);
  driver.wait(12);
  EXPECT_TRUE(driver.find("HandHelp_Gameplay"));
  driver.tap("NumberSelection_Gameplay/Button");
  driver.wait(12);
  EXPECT_FALSE(driver.find("HandHelp_Gameplay"));
  driver.tap("NumberSelection_Gameplay/Shade");
  EXPECT_EQ(TableQuestion::helpClosed, 1);
}

TEST_F(TableSelectorTest, WhoTapsANumberOfTheExplanationGetsItsTable) {
  for (const auto& [mode, chosen] : {std::pair("LearnTable_1", 4), std::pair("Practics_1", 1)}) {
    SCOPED_TRACE(mode);
    open(mode);
    ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("NumberSelection_Gameplay/Help")); }, 10));
    driver.wait(1.5);
    driver.tap("Help/Item_4");
    EXPECT_FALSE(driver.find("NumberSelection_Gameplay/Help"));
    EXPECT_EQ(TableChoice::current().chosen(), chosen);
    EXPECT_TRUE(child.waitForQuestion());
    leave();
  }
  EXPECT_EQ(TableQuestion::rebuilt, 1);
}

TEST_F(TableSelectorTest, ItShowsWhatTheChildHasChosen) {
  const struct {
    const char *mode, *key, *stored, *shown;
    int marked;
    std::pair<int, int> tables;
  } cases[] = {{"CountBy", "FlowerTimesTable_SelectedNumber", "20", "20 Times Table", 20, {}},
               {"CountBy", "FlowerTimesTable_SelectedNumber", "1", "1 Times Table", 0, {}},
               {"Practics_1", "MultiplicationDrill_SelectedNumber", "1", "Tables 2 to 6", 1, {2, 6}},
               {"Practics_1", "MultiplicationDrill_SelectedNumber", "2", "Tables 7 to 12", 2, {7, 12}},
               {"Exam_1", "QuizMode_SelectedNumber", "3", "Tables 13 to 20", 3, {13, 20}},
               {"Exam_1", "QuizMode_SelectedNumber", "4", "Tables 2 to 20", 4, {2, 20}},
               {"Exam_1", "QuizMode_SelectedNumber", "2,3,4", "Tables 2 to 6", 1, {2, 6}}};
  for (const auto& [mode, key, stored, shown, marked, tables] : cases) {
    SCOPED_TRACE(std::string(mode) + " " + stored);
    GameUIController& ui = *GameUIController::Instance();
    ui.gameModeName = mode;
    MultiUserController::Instance()->SetCurrentChildValue(key, stored, false);
    const Ref<Object> place = Object::make("Mode");
    const Object& selector = NumberSelection_Gameplay::over(*place).object();
    EXPECT_EQ(selector.child("Button/Text")->get<Text>()->string(), shown);
    std::vector<std::string> marks;
    for (const char* items : {"Tables/View/Column", "Ranges/Column"})
      for (const Ref<Object>& item : selector.child(items)->children())
        if (item->child("Icon_Select")->activeSelf()) marks.push_back(item->name());
    EXPECT_EQ(marks, marked ? std::vector{"Item_" + std::to_string(marked)} : std::vector<std::string>{});
    if (tables.first) {
      EXPECT_EQ(std::pair(ui.lstCurrentTimesTables.front(), ui.lstCurrentTimesTables.back()), tables);
    }
    destroyNow(*place);
  }
}

TEST_F(TableSelectorTest, TheListOpensWhereTheChosenTableStands) {
  MultiUserController::Instance()->SetCurrentChildValue("FlowerTimesTable_SelectedNumber", "17", false);
  open("CountBy");
  ASSERT_TRUE(child.waitForQuestion());
  driver.tap("NumberSelection_Gameplay/Button");
  driver.wait(0.5);
  const float distance = driver.middle("Column/Item_17").y - driver.middle("Tables/View").y;
  EXPECT_LT(std::abs(distance), 100);
}

TEST_F(TableSelectorTest, TheParentsSayWhichTableIsTheLast) {
  const struct {
    const char* option;
    int last;
    std::ptrdiff_t ranges;
  } cases[] = {{"1", 6, 1}, {"2", 12, 2}, {"3", 20, 4}};
  for (const auto& [option, last, ranges] : cases) {
    SCOPED_TRACE(last);
    MultiUserController::Instance()->SetCurrentChildValue("NumberRangeOption", option, false);
    const TableChoice& choice = TableChoice::of("CountBy");
    choice.choose(last + 1);
    EXPECT_EQ(choice.chosen(), 2);
    choice.choose(last - 1);
    choice.advance();
    EXPECT_EQ(choice.chosen(), last);
    choice.advance();
    EXPECT_EQ(choice.chosen(), 2);
    const auto offered = [](const char* mode, const char* list) {
      GameUIController::Instance()->gameModeName = mode;
      const Ref<Object> place = Object::make("Mode");
      const auto items = NumberSelection_Gameplay::over(*place).object().child(list)->children();
      const auto count =
          std::count_if(items.begin(), items.end(), [](const auto& item) { return item->activeSelf(); });
      destroyNow(*place);
      return count;
    };
    EXPECT_EQ(offered("CountBy", "Tables/View/Column"), last - 1);
    EXPECT_EQ(offered("Exam_1", "Ranges/Column"), ranges);
  }
}
