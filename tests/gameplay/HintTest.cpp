// The popups that explain a mode over its board.
#include "engine/platform/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "gameplay/hints/BalancedEquation_Tutorial.h"
#include "gameplay/hints/EquationData.h"
#include "localisation/LocaleManager.h"
#include "tests/PopupFixture.h"
#include "tests/Speech.h"
#include "tools/play/Child.h"

using namespace engine;

namespace {

class HintTest : public PopupFixture {
 protected:
  std::string said(const std::string& path) const {
    const Ref<Object> label = driver.find(path);
    return label ? label->get<Text>()->string() : "";
  }
  std::string row(const std::string& path) const {
    std::string all;
    for (const Ref<Object>& element : driver.get(path).children()) all += element->get<Text>()->string();
    return all;
  }
};

}  // namespace

TEST_F(HintTest, TheCarryHintWorksOutTheQuestion) {
  struct Case {
    EquationData question;
    std::string carry, first, second, answer;
  };
  const Case cases[] = {{{25, 3, 1, 75}, "1", "5×3=15", "2×3+1=7", "75"},
                        {{21, 3, 0, 63}, "", "1×3=3", "2×3=6", "63"},
                        {{98, 8, 6, 784}, "6", "8×8=64", "9×8+6=78", "784"}};
  for (const auto& [question, carry, first, second, answer] : cases) {
    SCOPED_TRACE(answer);
    EquationData::current = question;
    const Ref<Object> hint = open("MultiplicationCarryHint");
    // Shown again, it begins anew.
    hint->setActive(false);
    hint->setActive(true);
    EXPECT_EQ(said("Bubble/Text"), carry);
    EXPECT_EQ(row("Steps/Equation1"), first);
    EXPECT_EQ(row("Steps/Equation2"), second);
    EXPECT_EQ(said("Answer1") + said("Answer2") + said("Answer3"), answer);
    EXPECT_EQ(said("Answer3"), answer.substr(answer.size() - 1));
    press("Panel/Close");
  }
}

TEST_F(HintTest, TheArrowsAreDrawnInThreeSeconds) {
  StackManager::Instance()->SpawnUIScreen("MultiplicationHint");
  const auto drawn = [this](const char* arrow) { return driver.get(arrow).get<Image>()->fillAmount(); };
  driver.wait(1.3);
  EXPECT_EQ(drawn("Arrows/Arrow"), 1);
  EXPECT_NEAR(drawn("Arrows/Arrow2"), 0.57, 0.05);
  EXPECT_EQ(drawn("Arrows/Arrow3"), 0);
  driver.wait(1.75);
  EXPECT_EQ(drawn("Arrows/Arrow4"), 1);
}

TEST_F(HintTest, OwnDigitsStandBesideEachOther) {
  preferences().set("isGameplayLocalize", "true");
  for (const char* language : {"TE", "KN", "PA", "BN"}) {
    LocaleManager::Instance()->ChangeLocale(language);
    ASSERT_TRUE(driver.waitForArrival(hasTexts));
    open("MultiplicationHint");
    for (const char* number : {"First", "Second"}) {
      const Ref<Object> tens = driver.get(std::string(number) + "/Digit1"),
                        zero = driver.get(std::string(number) + "/Digit2");
      const float room = zero->placement().localPosition().x - tens->placement().localPosition().x;
      EXPECT_LT((tens->get<Text>()->preferredSize().x + zero->get<Text>()->preferredSize().x) / 2, room)
          << language << ' ' << number;
    }
    press("Panel/Close");
  }
}

TEST_F(HintTest, TheAnswerTakesThePlaceThatIsBlank) {
  const char* names[] = {"Left1", "Left2", "Right1", "Right2"};
  const int numbers[] = {2, 12, 4, 6};
  for (int blank = 0; blank <= 4; ++blank) {
    SCOPED_TRACE(blank);
    const Ref<Object> screen = StackManager::Instance()->SpawnUIScreen("BalancedEquation_Tutorial");
    const int answer = numbers[blank % 4];
    screen->get<BalancedEquation_Tutorial>()->SetupQuestion({2, 12, 4, 6, answer, blank},
                                                            Colour::hex(0x123456));
    driver.wait(3);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(said(names[i]), i == blank ? "" : std::to_string(numbers[i]));
    EXPECT_EQ(said("Result/SubResult/txt-answer"), std::to_string(answer));
    EXPECT_EQ(said("Ans_1") + said("Ans_2"), "2424");
    if (blank < 4) {
      const Vec2 apart =
          driver.middle(names[blank]) -
          driver.middle("Scales/Beam/" + std::string(blank < 2 ? "Left" : "Right") + "/Result");
      EXPECT_NEAR(apart.x, 0, 0.5);
      EXPECT_NEAR(apart.y, 0, 0.5);
    }
    press("Panel/Close");
  }
}

TEST_F(HintTest, OverARoundPopupsCanBeTouchedAndTheWayOutComesBack) {
  Child child(driver);
  driver.tap("Cards/Multiplication");
  ASSERT_TRUE(child.waitForQuestion());
  open("BalancedEquation_Tutorial");
  EXPECT_FALSE(driver.find("Close/Slider"));
  open("ConnectionError");
  press("Buttons/Ok");
  EXPECT_EQ(top(), "BalancedEquation_Tutorial");
  press("Panel/Close");
  EXPECT_EQ(top(), "GamePlay");
  EXPECT_TRUE(driver.find("Close/Slider"));
}
