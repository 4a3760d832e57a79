// Balanced equations: the boards that every child begins with, and what the scales do.
#include <gtest/gtest.h>

#include "engine/platform/Input.h"
#include "engine/ui/Text.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

class BalanceTest : public RoundTest {
 protected:
  static int helpStep() { return store().GetCurrentChildValueInt("isModeBalancedEquation_Help"); }
  /// What the children's report says, with the wrong answers.
  static std::vector<std::string> lines() {
    std::vector<std::string> all;
    for (const pugi::xml_node line : store().getCurrentChildData("ReportData").children())
      all.push_back(std::string(line.attribute("Equation").value()) + ", " + line.attribute("Retry").value());
    return all;
  }
  float turnOf(const std::string& row) const {
    const float turn = driver.find(row + "/Scales")->placement().rotation().z;
    return turn > 180 ? turn - 360 : turn;
  }
};

}  // namespace

TEST_F(BalanceTest, TwoBoardsAreTheSameForAllAndShowTheWay) {
  ASSERT_TRUE(child.choose("BalancedEquation"));
  EXPECT_TRUE(driver.waitUntil([] { return bool(HandHelp_Gameplay::Instance()); }, 1)) << "at once";
  // In any order
  drop(2, "Question-3/Scales/Left");
  driver.wait(1);
  EXPECT_EQ(helpStep(), 1);
  ASSERT_TRUE(child.solve());
  EXPECT_EQ(helpStep(), 1) << "once a board";
  ASSERT_TRUE(child.next());
  ASSERT_TRUE(child.solve());
  EXPECT_EQ(helpStep(), 2);
  EXPECT_EQ(lines(), (std::vector<std::string>{"? X 9 = 3 X 6, 0", "2 X 6 = 3 X ?, 0", "2 X ? = 4 X 4, 0",
                                               "4 X 6 = ? X 3, 0", "6 X 6 = 9 X ?, 0", "? X 10 = 5 X 6, 0"}));
  ASSERT_TRUE(child.next());
  EXPECT_FALSE(host().isHelpLevel);
  ASSERT_TRUE(child.solve());
  EXPECT_EQ(lines().size(), 9u);
}

TEST_F(BalanceTest, TheHeavierSideSinksAndComesBack) {
  ASSERT_TRUE(child.choose("BalancedEquation"));
  drop(8, "Question-1/Scales/Right");  // 2 × 6 = 3 × ?
  driver.wait(0.4);
  EXPECT_LT(turnOf("Question-1"), -2) << "to the right";
  driver.wait(2);
  EXPECT_NEAR(turnOf("Question-1"), 0, 0.01);
  drop(2, "Question-1/Scales/Right");
  driver.wait(0.4);
  EXPECT_GT(turnOf("Question-1"), 2) << "too light";
  driver.wait(0.2);
  drop(4, "Question-1/Scales/Right");
  driver.wait(2);
  EXPECT_NEAR(turnOf("Question-1"), 0, 0.01);
  EXPECT_EQ(lines(), (std::vector<std::string>{"2 X 6 = 3 X ?, 2"}));
}

TEST_F(BalanceTest, TheLampExplainsItsOwnRow) {
  ASSERT_TRUE(child.choose("BalancedEquation"));
  driver.tap("Question-2/btnTutorial");
  driver.wait(4);
  ASSERT_EQ(top(), "BalancedEquation_Tutorial");
  EXPECT_FALSE(HandHelp_Gameplay::Instance()) << "below the explanation";
  EXPECT_EQ(driver.get("BalancedEquation_Tutorial/Panel/Scales/Product1/Ans_1").get<Text>()->string(), "16");
  driver.key(Key::Escape);
  driver.wait(1.5);
  EXPECT_EQ(top(), "GamePlay");
  EXPECT_TRUE(HandHelp_Gameplay::Instance());
  ASSERT_TRUE(child.solve());
  EXPECT_FALSE(driver.find("Question-2/btnTutorial"));
  ASSERT_TRUE(child.waitForNext());
}
