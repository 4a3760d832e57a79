// The feeding machine: one question follows the other, and each right answer is something to eat.
#include "engine/platform/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "gameplay/AdditionStrip.h"
#include "gameplay/DragAnswerRound.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "localisation/LocaleManager.h"
#include "tests/RoundTest.h"
#include "tests/Speech.h"
#include "tools/play/Answers.h"

using namespace engine;

namespace {

class FeedingTest : public RoundTest {
 protected:
  FeedingTest() { EXPECT_TRUE(child.choose("MathMunchies")); }

  static int reports() {
    int count = 0;
    for ([[maybe_unused]] const pugi::xml_node line : store().getCurrentChildData("ReportData").children())
      ++count;
    return count;
  }
  std::vector<Asset<Picture>> foodOnBelt() {
    std::vector<Asset<Picture>> pictures;
    for (const char* place : {"pos1", "pos2", "pos3"})
      pictures.push_back(driver.get(std::string("Food/") + place).get<Image>()->picture());
    return pictures;
  }
};

TEST_F(FeedingTest, ZorbiGoesOnBreathingWhileATileIsHeld) {
  const auto clip = [] {
    return LionSpineAnimationController::Instance()->LionSpineSkeletonAnimation->current().name;
  };
  ASSERT_TRUE(driver.waitUntil([&] { return clip() == "Look_Food"; }, 20));
  driver.press(driver.middle(tile(false)));
  driver.wait(3);
  EXPECT_EQ(clip(), "Idle");
  driver.release();
}

TEST_F(FeedingTest, QuestionsFollowEachOtherAndTheFrontFoodIsEaten) {
  std::set<std::pair<int, int>> asked;
  for (int round = 0; round < 4; ++round) {
    SCOPED_TRACE(round);
    const DragAnswerRound& question = *host().currentGameMode->get<DragAnswerRound>();
    EXPECT_TRUE(asked.emplace(question.First_Number, question.Second_Number).second);
    const auto before = foodOnBelt();
    // One after the other, while the machine still shakes.
    for (int i = 0; i < round; ++i) child.answer(false);
    ASSERT_TRUE(child.solve());
    ASSERT_TRUE(child.waitForQuestion());
    const auto after = foodOnBelt();
    EXPECT_EQ(after[0], before[1]);
    EXPECT_EQ(after[1], before[2]);
    for (int place = 0; place < 3; ++place) {
      const Vec2 at = driver.get("Food/pos" + std::to_string(place + 1)).placement().anchoredPosition();
      EXPECT_EQ(at, (Vec2{200.f * static_cast<float>(place), 400}));
    }
    EXPECT_EQ(store().getCurrentChildData("ReportData").last_child().attribute("Retry").as_int(), round);
    EXPECT_EQ(reports(), round + 1);
    EXPECT_FALSE(driver.find("Next/NextButton"));
  }
  EXPECT_TRUE(asked.contains({2, 1})) << "the help round";
  EXPECT_EQ(store().GetCurrentChildValueString("isModeMathMunchiesHelp"), "1");
  const std::string solved = store().GetCurrentChildValueString("isModeMathMunchiesFixEquation");
  EXPECT_EQ(std::count(solved.begin(), solved.end(), ';'), 3) << solved;
}

TEST_F(FeedingTest, TheHandIsSeenWholeWhereverItCarriesATile) {
  ASSERT_TRUE(driver.waitUntil([&] { return driver.find("hand_parent/hand_click") != nullptr; }, 12));
  for (int moment = 0; moment < 30; ++moment) {
    EXPECT_TRUE(isWhole(driver.get("hand_parent/hand_click"))) << moment;
    driver.wait(0.1);
  }
}

TEST_F(FeedingTest, TheHandLeavesTimeToCount) {
  // In the help round and the one after it, it comes at once.
  for (int round = 0; round < 2; ++round) ASSERT_TRUE(child.solve() && child.waitForQuestion());
  const auto isHand = [&] { return bool(driver.find("HandHelp_Gameplay")); };
  EXPECT_FALSE(driver.waitUntil(isHand, 14));
  EXPECT_TRUE(driver.waitUntil(isHand, 3));
}

TEST_F(FeedingTest, TenTensStandInOneRowInAllDigits) {
  AdditionStrip& row = *driver.get("Bottom-Panel").get<AdditionStrip>();
  preferences().set("isGameplayLocalize", "true");
  for (const char* language : {"EN", "HI", "BN", "TH", "TE", "KN", "PA", "GU", "AR"}) {
    SCOPED_TRACE(language);
    LocaleManager::Instance()->ChangeLocale(language);
    ASSERT_TRUE(driver.waitForArrival(hasTexts));
    row.write(10, 10);
    for (const Ref<Text>& text : row.object().getAllBelow<Text>()) {
      EXPECT_EQ(text->lineStarts().size(), 1u);
      EXPECT_LE(text->preferredSize().x, text->object().parent()->placement().size().x);
    }
  }
}

TEST_F(FeedingTest, WhatLooksTouchableAnswersAndNothingTalksIntoTheExplanation) {
  for (const char* part : {"Food/pos1", "Food/pos3", "Machine/Lever", "Machine/Eyes"}) {
    driver.tap(part);
    driver.wait(0.1);
    EXPECT_GT(driver.get(part).placement().scale().x, 1) << part;
  }
  child.answer(true);
  driver.wait(4);
  driver.tap("Food/pos1");
  driver.wait(0.1);
  EXPECT_GT(driver.get("Food/pos1").placement().scale().x, 1) << "also while Zorbi enjoys his";
  EXPECT_TRUE(Rabbit_Gameplay::Instance()->IsRabbitInScreen) << "Pemmi looks in";
  // By the keyboard, which still stands on it
  driver.get("Bottom-Panel").get<AdditionStrip>()->onBottomPanelAllObjectClick();
  EXPECT_FALSE(host().currentGameMode->get<DragAnswerRound>()->isReadingOut());
}

TEST_F(FeedingTest, WhatIsDroppedBetweenTwoQuestionsChangesNothing) {
  ASSERT_TRUE(child.solve());
  const auto isReady = [] { return InputController::canInput() && !host().isDragObject; };
  // Before it can be read
  const auto rightTile = []() -> Ref<Object> {
    const Ref<DropZone> zone = host().currentGameMode->getBelow<DropZone>();
    for (const Ref<Draggable>& one : host().currentGameMode->getAllBelow<Draggable>())
      if (zone && one->optionValue == zone->finalResultValue) return one->object();
    return nullptr;
  };
  int tried = 0;
  for (driver.wait(0.5); !isReady(); driver.wait(0.1)) {
    const Ref<Object> right = rightTile(), slot = driver.find("Top-Panel/Result");
    if (!right || !slot) continue;
    driver.press(Finger::middle(*right));
    driver.moveTo(Finger::middle(*slot));
    driver.release();
    ++tried;
  }
  EXPECT_GT(tried, 3);
  EXPECT_EQ(reports(), 1);
  ASSERT_TRUE(child.solve());
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_EQ(reports(), 2);
}

TEST_F(FeedingTest, WhatIsDroppedWhileTheChildLeavesChangesNothing) {
  const Vec2 slot = driver.middle("Top-Panel/Result");
  driver.press(driver.middle(tile(true)));
  driver.moveTo(slot);
  driver.key(Key::Escape);
  driver.wait(0.5);
  driver.key(Key::Escape);
  driver.wait(0.1);
  driver.release();
  ASSERT_TRUE(child.waitForMenu());
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_EQ(reports(), 0);
  EXPECT_EQ(store().GetCurrentChildValueString("isModeMathMunchiesHelp"), "0");
}

}  // namespace
