// The multiplication chart: its questions in any order, what a finger means, and what it leaves in the
// child's file.
#include "core/GameUIController.h"
#include "engine/object/Random.h"
#include "engine/platform/Input.h"
#include "engine/ui/Text.h"
#include "gameplay/Draggable.h"
#include "gameplay/EquationInfo.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/questions/DifficultiesData.h"
#include "modes/learning/MultiplicationChart_Mode.h"
#include "tests/RoundTest.h"
#include "tools/play/Answers.h"

using namespace engine;

namespace {

class ChartTest : public RoundTest {
 protected:
  using enum MultiplicationChart;

  void open(MultiplicationChart size) {
    GameUIController::Instance()->selectedMultiplicationChart = size;
    GameUIController::Instance()->setGameModeAndName("MultiplicationChart");
    StackManager::Instance()->SpawnUIScreen("GamePlay");
  }
  void begin(MultiplicationChart size) {
    open(size);
    ASSERT_TRUE(child.waitForQuestion());
  }
  /// In the chart's order.
  static std::vector<Ref<EquationInfo>> questions() {
    return host().currentGameMode->getAllBelow<EquationInfo>();
  }
  static int asked() {
    for (const Ref<DropZone>& zone : host().currentGameMode->getAllBelow<DropZone>())
      if (zone->enabled()) return zone->object().get<EquationInfo>()->currentQuestionIndex;
    return -1;
  }
  static std::vector<int> offered() {
    std::vector<int> values;
    for (const Ref<Draggable>& tile : host().currentGameMode->getAllBelow<Draggable>())
      values.push_back(tile->optionValue);
    return values;
  }
  void tapAt(Vec2 pixels) {
    driver.press(pixels);
    driver.release();
    driver.wait(0.1);
  }
  std::string written(const std::string& path) const { return driver.get(path).get<Text>()->string(); }
};

}  // namespace

TEST_F(ChartTest, AnswersLeaveTheirTraces) {
  store().SetCurrentChildValue("MultiplicationChart_LevelCount_5x5", "3", true);
  begin(Chart_5x5);
  EXPECT_EQ(store().GetCurrentChildValueString("isMultiplicationChart_NewTag"), "0");
  ASSERT_EQ(questions().size(), 4u);
  EXPECT_EQ(asked(), 0);
  // Wrong tries count where they were made, also when another one is solved first.
  for (int i = 0; i < 2; ++i) {
    child.answer(false);
    driver.wait(0.6);
  }
  driver.tap(questions()[2]->object().name());
  ASSERT_TRUE(child.waitForQuestion());
  std::string expected;
  for (const int index : {2, 3, 0, 1}) {
    ASSERT_TRUE(child.waitForQuestion());
    ASSERT_EQ(asked(), index);
    const EquationInfo& question = *questions()[static_cast<std::size_t>(index)];
    expected += std::to_string(question.FirstNumber) + " x " + std::to_string(question.SecondNumber) + " = " +
                std::to_string(question.Ans) + (index == 0 ? ", 2; " : ", 0; ");
    child.answer(true);
    EXPECT_EQ(LionSpineAnimationController::Instance()->LionSpineSkeletonAnimation->current().name,
              "Happy_Jumping");
    EXPECT_EQ(store().GetCurrentChildValueInt("MultiplicationChart_LevelCount_5x5"), 4);
  }
  std::string lines;
  for (const pugi::xml_node line : store().getCurrentChildData("ReportData").children())
    lines += std::string(line.attribute("Equation").value()) + ", " + line.attribute("Retry").value() + "; ";
  EXPECT_EQ(lines, expected);
  const auto hard = DifficultiesData::load(store().CurrentActiveChildName + store().difficultiesEnding);
  ASSERT_EQ(hard.lstEquationEntry.size(), 1u);
  EXPECT_EQ(hard.lstEquationEntry[0].RetryCount, 2);
  EXPECT_EQ(hard.lstEquationEntry[0].LevelCount, 4);
  EXPECT_EQ(hard.lstEquationEntry[0].TotalQuestion, 4);
  ASSERT_TRUE(child.next());
  EXPECT_EQ(asked(), 0);
}

TEST_F(ChartTest, ChartsOfAnyLengthEndWithNext) {
  engine::random().seed(5);
  std::vector<std::size_t> lengths;
  for (int round = 0; round < 5; ++round) {
    begin(Chart_5x5);
    lengths.push_back(questions().size());
    ASSERT_TRUE(child.solve());
    ASSERT_TRUE(child.waitForNext()) << lengths.back();
    driver.wait(0.5);
    EXPECT_TRUE(offered().empty() || driver.middle("Answer-Board").x > 1136) << "the tiles make room";
    EXPECT_FALSE(host().currentGameMode->get<MultiplicationChart_Mode>()->Line_Right->activeSelf())
        << lengths.back();
    ASSERT_TRUE(child.leave());
    driver.wait(3);
  }
  // Pemmi comes to the seventh answer, also when it is the last.
  EXPECT_NE(std::find(lengths.begin(), lengths.end(), 7u), lengths.end());
}

TEST_F(ChartTest, AFingerMeansTheNearestQuestion) {
  engine::random().seed(5);
  begin(Chart_12x12);
  const std::vector<Ref<EquationInfo>> all = questions();
  for (const auto& [question, shift] :
       {std::pair{3, Vec2{28, 20}}, {5, Vec2{-26, 26}}, {5, Vec2{0, 0}}, {8, Vec2{0, -36}}}) {
    ASSERT_TRUE(child.waitForQuestion());
    const Vec2 touched = Finger::middle(all[static_cast<std::size_t>(question)]->object()) + shift;
    int nearest = 0;
    float way = 1000;
    for (const Ref<EquationInfo>& one : all)
      if (const float to = (Finger::middle(one->object()) - touched).length(); to < way)
        way = to, nearest = one->currentQuestionIndex;
    tapAt(touched);
    EXPECT_EQ(asked(), nearest);
  }
  // Heads and products that are there say nothing.
  ASSERT_TRUE(child.waitForQuestion());
  const int before = asked();
  for (const char* cell : {"Block_x", "Block_Top_7", "Block_Left_11"}) tapAt(driver.middle(cell));
  EXPECT_EQ(asked(), before);
  EXPECT_TRUE(InputController::canInput());
}

TEST_F(ChartTest, ATileLetGoBesideItsCellCounts) {
  begin(Chart_12x12);
  const std::size_t gaps = host().currentGameMode->getAllBelow<DropZone>().size();
  const int index = asked();
  driver.press(driver.middle(tile(true)));
  driver.moveTo(Finger::middle(questions()[static_cast<std::size_t>(index)]->object()) + Vec2{42, 42});
  driver.release();
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_EQ(host().currentGameMode->getAllBelow<DropZone>().size(), gaps - 1);
  EXPECT_NE(asked(), index);
}

TEST_F(ChartTest, WrongAnswersStayBelowTheirCeiling) {
  int highest = 0;
  for (int seed = 0; highest <= 120; ++seed) {
    ASSERT_LT(seed, 30);
    engine::random().seed(static_cast<std::uint32_t>(seed));
    begin(Chart_12x12);
    for (const Ref<EquationInfo>& question : questions()) {
      if (question->Ans <= 120 || question->currentQuestionIndex == asked()) continue;
      highest = question->Ans;
      tapAt(Finger::middle(question->object()));
      ASSERT_TRUE(child.waitForQuestion());
      ASSERT_EQ(offered().size(), 5u);
      for (const int value : offered())
        EXPECT_TRUE(value == question->Ans || (value >= question->Ans - 35 && value <= 120)) << value;
    }
    ASSERT_TRUE(child.leave());
    driver.wait(3);
  }
}

TEST_F(ChartTest, TheHandComesAfterTenSecondsInEveryRound) {
  begin(Chart_10x10);
  driver.wait(9);
  EXPECT_FALSE(driver.find("HandHelp_Gameplay"));
  driver.wait(2.5);
  ASSERT_TRUE(driver.find("HandHelp_Gameplay"));
  const Ref<Object> hand = host().currentGameMode->getBelow<HandHelp_Gameplay>()->hand_parent;
  const Vec2 place = Finger::middle(questions()[static_cast<std::size_t>(asked())]->object());
  EXPECT_TRUE(driver.waitUntil([&] { return (Finger::middle(*hand) - place).length() < 10; }));
  // A touch sends it away, and another question brings its own.
  driver.tap(questions().back()->object().name());
  EXPECT_FALSE(driver.find("HandHelp_Gameplay"));
}

TEST_F(ChartTest, InterruptionsDoNoHarm) {
  begin(Chart_5x5);
  const std::string right = tile(true), wrong = tile(false);
  const Vec2 home = driver.middle(right), other = driver.middle(wrong);
  driver.press(home);
  driver.moveTo(home - Vec2{200, 0});
  Finger second(runtime(), 1);
  second.press(other);
  second.moveTo(other - Vec2{200, 0});
  EXPECT_EQ(driver.middle(wrong), other) << "one finger at a time";
  second.release();
  second.tap(Finger::middle(questions().back()->object()));
  EXPECT_EQ(asked(), 0);
  runtime().setPaused(true);
  runtime().setPaused(false);
  driver.wait(0.5);
  driver.release();
  EXPECT_NEAR((driver.middle(right) - home).length(), 0, 1);

  ASSERT_TRUE(child.solve());
  goHomeDuringNext();
  EXPECT_EQ(instances(), 0);
}

TEST_F(ChartTest, TheWayHomeIsOpenAtEveryMoment) {
  leaveAt({{false, 0.1},
           {false, 1.5},
           {false, 2.2},
           {false, 3},
           {true, 0},
           {true, 0.5},
           {true, 1.7},
           {true, 2.5}},
          [this] { open(Chart_10x10); });
}
