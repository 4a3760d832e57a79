// Multiplying with tens: which questions come, the lamp that helps, and another question in place of one.
#include <set>

#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "gameplay/Draggable.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "modes/learning/Multiplication_newmode.h"
#include "tests/RoundTest.h"
#include "tools/play/Answers.h"

using namespace engine;

namespace {

class TensTest : public RoundTest {
 protected:
  static Multiplication_newmode& mode() { return *host().currentGameMode->get<Multiplication_newmode>(); }
  std::vector<int> options() const {
    std::vector<int> values;
    for (const Ref<Draggable>& tile : driver.get("Answer-Board").getAllBelow<Draggable>())
      values.push_back(tile->optionValue);
    return values;
  }
  bool isHandSeen() const { return driver.find("hand_parent/hand_click") != nullptr; }
};

}  // namespace

TEST_F(TensTest, AfterThreeEasyQuestionsAnswersHaveUpToFourDigits) {
  engine::random().seed(7);
  ASSERT_TRUE(child.choose("Multiplicationew"));
  std::set<int> places;
  int lastFirst = 0, lastSecond = 0;
  for (int question = 1; question <= 30; ++question) {
    const int first = mode().First_Number, second = mode().Second_Number, answer = mode().Final_Result;
    SCOPED_TRACE(std::to_string(first) + " × " + std::to_string(second));
    EXPECT_EQ(first * second, answer);
    EXPECT_NE(std::minmax(first, second), std::minmax(lastFirst, lastSecond)) << "twice running";
    lastFirst = first, lastSecond = second;
    const int place = answer < 100 ? 10 : answer < 1000 ? 100 : 1000;
    EXPECT_TRUE(question > 3 || place == 10);
    places.insert(place);

    const std::vector<int> values = options();
    EXPECT_EQ(std::set<int>(values.begin(), values.end()).size(), 3u);
    EXPECT_EQ(std::count(values.begin(), values.end(), answer), 1);
    for (const int value : values) EXPECT_TRUE(value % place == 0 && value / place < 10) << value;

    mode().AgainResetDataForNextDisplay();
    // Again, while the tiles of the next one fly in.
    if (question % 10 == 0) {
      driver.wait(2.5);
      mode().AgainResetDataForNextDisplay();
    }
    ASSERT_TRUE(child.waitForQuestion());
  }
  EXPECT_EQ(places, (std::set<int>{10, 100, 1000}));
  EXPECT_EQ(store().GetCurrentChildLevel("First3EasyQuestions"), 3);

  child.answer(true);
  ASSERT_TRUE(child.waitForNext());
  const Object& answer = driver.get("Top-Panel/Result_Number/Text");
  EXPECT_EQ(answer.get<Text>()->colour().a, 1);
  EXPECT_GT(answer.placement().scale().x, 0.9f);
}

TEST_F(TensTest, NothingIsReadOutAndTheAnswerIsReported) {
  ASSERT_TRUE(child.choose("Multiplicationew"));
  const Ref<AudioSource> voice = BackgroundMusicController::Instance()->_Vocals;
  ASSERT_TRUE(driver.waitUntil([&] { return !voice->isPlaying(); }));
  const std::string question =
      std::to_string(mode().First_Number) + " x " + std::to_string(mode().Second_Number);
  driver.tap("Top-Panel/First_Number/Text");
  driver.press(driver.middle(tile(false)));
  driver.wait(0.2);
  EXPECT_FALSE(voice->isPlaying());
  driver.release();
  driver.wait(0.6);
  child.answer(false);
  driver.wait(1);
  child.answer(true);
  ASSERT_TRUE(child.waitForNext());
  const pugi::xml_node line = store().getCurrentChildData("ReportData").first_child();
  EXPECT_EQ(line.attribute("Equation").value(), question + " = " + std::to_string(mode().Final_Result));
  EXPECT_STREQ(line.attribute("ModeName").value(), "txt_multiplying");
  EXPECT_STREQ(line.attribute("Retry").value(), "1");
}

TEST_F(TensTest, TheLampHelpsUntilTheAnswerIsFound) {
  ASSERT_TRUE(child.choose("Multiplicationew"));
  const Vec2 lamp = driver.middle("Hint");
  for (int i = 0; i < 2; ++i) {
    driver.press(lamp);
    driver.release();
  }
  ASSERT_EQ(top(), "MultiplicationHint");
  // The hand waits as long as the child looks at it.
  driver.wait(12);
  EXPECT_FALSE(isHandSeen());
  driver.key(Key::Escape);
  driver.wait(1);
  EXPECT_EQ(top(), "GamePlay") << "one, though it was tapped twice";
  EXPECT_TRUE(driver.waitUntil([&] { return isHandSeen(); }, 13));

  child.answer(true);
  driver.wait(2);
  driver.press(lamp);
  driver.release();
  EXPECT_EQ(top(), "GamePlay");
  EXPECT_FALSE(driver.waitUntil([&] { return isHandSeen(); }, 13));
}
