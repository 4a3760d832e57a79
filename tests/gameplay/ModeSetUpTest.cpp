// The popups that ask what to play before a mode starts.
#include "core/GameUIController.h"
#include "engine/text/Characters.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "gameplay/setup/Practics_Mode_SelectRange.h"
#include "localisation/LocaleManager.h"
#include "profiles/MultiUserController.h"
#include "tests/PopupFixture.h"

using namespace engine;

namespace {

class ModeSetUpTest : public PopupFixture {
 protected:
  /// And everything that can be chosen there is seen.
  Ref<Object> openWhole(const std::string& popup) {
    const Ref<Object> screen = open(popup);
    for (const Mode& mode : allModes())
      if (screen->descendant(mode.name)) {
        EXPECT_TRUE(driver.find("Cards/" + std::string(mode.name))) << mode.name;
      }
    return screen;
  }
};

struct Choice {
  std::string popup, button, mode;
};
void PrintTo(const Choice& choice, std::ostream* out) { *out << choice.button; }
class ModeSetUpChoiceTest : public ModeSetUpTest, public testing::WithParamInterface<Choice> {};

}  // namespace

TEST_P(ModeSetUpChoiceTest, TwoQuickTapsStartOneRound) {
  openWhole(GetParam().popup);
  press("Cards/" + GetParam().button);
  EXPECT_EQ(GameUIController::Instance()->gameModeName, GetParam().mode);
  EXPECT_EQ(top(), "GamePlay");
  EXPECT_FALSE(driver.find(GetParam().popup));
  StackManager::Instance()->PopScreeen();
  EXPECT_EQ(top(), "MainScreen");
}
INSTANTIATE_TEST_SUITE_P(All, ModeSetUpChoiceTest,
                         testing::Values(Choice{"Exam_Mode", "Exam_2", "Exam_2"},
                                         Choice{"LearnTable_Mode", "LearnTable_3", "LearnTable_3"},
                                         Choice{"Practics_Mode", "Practics_1", "Practics_1"},
                                         Choice{"Chart_Mode_Difficulties", "Chart_10x10",
                                                "MultiplicationChart"}));

TEST_F(ModeSetUpTest, TheChartClosesTheListBelowItToo) {
  StackManager::Instance()->PushScreen(*Object::make("FunModeSelectionScreen"));
  open("Chart_Mode_Difficulties");
  press("Cards/Chart_12x12");
  EXPECT_EQ(GameUIController::Instance()->selectedMultiplicationChart, MultiplicationChart::Chart_12x12);
  EXPECT_EQ(top(), "GamePlay");
  EXPECT_FALSE(driver.find("FunModeSelectionScreen"));
}

TEST_F(ModeSetUpTest, WhatOpensOverTheChoiceStaysInFront) {
  openWhole("LearnTable_Mode");
  driver.tap("Cards/LearnTable_1");
  StackManager::Instance()->SpawnUIScreen("ConnectionError");
  driver.wait(3);
  EXPECT_EQ(top(), "ConnectionError");
  press("Buttons/Ok");
  EXPECT_EQ(top(), "LearnTable_Mode");
}

TEST_F(ModeSetUpTest, ExamplesAreReadFromTheRightInArabic) {
  LocaleManager::Instance()->ChangeLocale("AR");
  driver.wait(1);
  openWhole("Exam_Mode");
  struct Case {
    const char* card;
    std::u32string fromTheLeft;
  };
  for (const auto& [card, fromTheLeft] : {Case{"Exam_1", U"؟=1×2"}, Case{"Exam_3", U"10=5×؟"}}) {
    const Ref<Text> example = driver.get(std::string("Cards/") + card + "/Face/Example").get<Text>();
    const std::u32string shown = characters(example->string());
    float last = -1000;
    for (const char32_t sign : fromTheLeft) {
      if (sign == U'0') continue;  // stands after its 1
      const float place = example->caret(static_cast<int>(shown.find(sign))).x;
      EXPECT_GT(place, last) << card;
      last = place;
    }
  }
  // The first card is the rightmost one.
  EXPECT_GT(driver.middle("Cards/Exam_1").x, driver.middle("Cards/Exam_3").x);
}

// Levels and tables

TEST_F(ModeSetUpTest, TheLastTableStays) {
  const Ref<Practics_Mode_SelectRange> range =
      open("Practics_Mode_SelectRange")->get<Practics_Mode_SelectRange>();
  const auto tap = [&](int table) {
    driver.tap("Numbers/Number_" + std::to_string(table));
    driver.wait(0.7);
    return range->listSelectedNumbers;
  };
  EXPECT_EQ(tap(7), std::vector{7});
  EXPECT_EQ(tap(7), std::vector{7});
  EXPECT_EQ(tap(3), (std::vector{7, 3}));
  EXPECT_EQ(tap(7), std::vector{3});
  EXPECT_TRUE(driver.find("Number_3/EnableNumber"));
  EXPECT_FALSE(driver.find("Number_7/EnableNumber"));
  driver.tap("Levels/Button_2");
  driver.wait(0.7);
  press("Panel/Play");
  EXPECT_EQ(GameUIController::Instance()->gameModeName, "Practics_2");
  EXPECT_EQ(GameUIController::Instance()->lstCurrentTimesTables, std::vector{3});
}

TEST_F(ModeSetUpTest, ATableIsChosenBeforeItCanBeLearnt) {
  open("LearnTable_SelectRange");
  const Ref<Button> play = driver.get("Panel/Play").get<Button>();
  EXPECT_FALSE(play->interactable());
  press("Numbers/Number_12");
  EXPECT_TRUE(play->interactable());
  EXPECT_EQ(GameUIController::Instance()->CurrentTimeTableNumber, 12);
}

TEST_F(ModeSetUpTest, OnlyTheChildsTablesAreOffered) {
  for (const auto& [option, last] : {std::pair{"1", 6}, {"2", 12}, {"3", 20}}) {
    MultiUserController::Instance()->SetCurrentChildValue("NumberRangeOption", option, false);
    open("LearnTable_SelectRange");
    EXPECT_TRUE(driver.find("Number_" + std::to_string(last)));
    EXPECT_FALSE(driver.find("Number_" + std::to_string(last + 1)));
    press("Panel/Close");
  }
}
