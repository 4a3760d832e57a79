// The pyramid of products.
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "gameplay/ChoiceRound.h"
#include "modes/puzzle/MultiplyPyramid.h"
#include "tests/RoundTest.h"
#include "tools/play/ChildEyes.h"

using namespace engine;

namespace {

// Plays the pyramid with the child and driver of RoundTest and adds nothing of its own.
class PyramidTest : public RoundTest {};

// The generator must keep one middle stone at 9 or less and the other between 10 and 20, with
// either one on the left. The 2000 draws for each level are there to meet both arrangements and,
// from level 4 on, a factor above 5.
TEST(Pyramid, OneMiddleStoneIsSmallAndTheOtherLarge) {
  const struct {
    int level, highestFactor, highestTop;
  } levels[] = {{1, 5, 160}, {3, 5, 160}, {4, 9, 162}, {20, 9, 162}};
  for (const auto& [level, highestFactor, highestTop] : levels) {
    SCOPED_TRACE(level);
    bool isLargeOnTheLeft[2] = {}, hasLarger = false;
    for (int i = 0; i < 2000; ++i) {
      const auto [a, b, c, left, right, top] = MultiplyPyramid::GeneratePyramidValues(level);
      ASSERT_EQ(left, a * b);
      ASSERT_EQ(right, b * c);
      ASSERT_EQ(top, left * right);
      ASSERT_TRUE(std::min(left, right) <= 9 && std::max(left, right) >= 10 && std::max(left, right) <= 20);
      ASSERT_LE(std::max({a, b, c}), highestFactor);
      ASSERT_LE(top, highestTop);
      // The comparison picks the entry: 1 when the left stone is larger, 0 when the right one is.
      isLargeOnTheLeft[left > right] = true;
      hasLarger |= std::max({a, b, c}) > 5;
    }
    EXPECT_TRUE(isLargeOnTheLeft[0] && isLargeOnTheLeft[1]);
    EXPECT_EQ(hasLarger, highestFactor > 5);
  }
}

TEST_F(PyramidTest, AWrongNumberIsTakenBackAndTheStoneStaysAsked) {
  ASSERT_TRUE(child.choose("MultiplyPyramid"));
  const Ref<Text> number = driver.get("Box3/Question_Mark_Parent/CorrectAns").get<Text>();
  // The text already holds the right number while the stone still asks, so it can be noted here
  // and compared after the mistake.
  const std::string right = number->string();
  const auto choices = [&] { return eyes::joined(eyes::readNumbers(driver.get("Answer-Board"))); };
  ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("AnsBtnParent_" + right)); }));
  driver.wait(1);
  const std::string offered = choices();
  child.answer(false);
  driver.wait(0.2);
  EXPECT_NE(number->string(), right);
  // The wrong number stands in the stone for a moment. By now it must have been replaced, with the
  // same choices on offer as before.
  driver.wait(1.5);
  EXPECT_EQ(number->string(), right);
  const std::string choice = "AnsBtnParent_" + right;
  EXPECT_EQ(choices(), offered);
  driver.tap(choice + "/Button");
  driver.tap(choice + "/Button");
  ASSERT_TRUE(child.waitForQuestion());
  driver.wait(1);
  const std::vector<Writing> next = eyes::read(driver.get("Pyramid/Box4"));
  // If the second tap had counted too, Box4 would have been answered along with Box3. It must
  // still show a single question.
  EXPECT_TRUE(next.size() == 1 && next.front().asks()) << "a double tap answers once";
}

TEST_F(PyramidTest, ItIsBuiltOnce) {
  ASSERT_TRUE(child.choose("MultiplyPyramid"));
  ASSERT_TRUE(child.solve() && child.waitForNext());
  const Ref<Object> before = host().currentGameMode;
  driver.tap("Next/NextButton");
  ASSERT_TRUE(driver.waitUntil([&] { return host().currentGameMode && host().currentGameMode != before; }));
  // The foot slides in alone, and each stone stays once it has come.
  const Ref<Object> stone = host().currentGameMode->descendant("Box0");
  bool hasCome = false;
  // Looks every 0.05 seconds until the child may play. The stone may be invisible only before its
  // first appearance; going back to 0 later would mean that the pyramid was built a second time.
  while (!InputController::canInput()) {
    const float alpha = stone->get<CanvasGroup>()->alpha();
    EXPECT_TRUE(alpha > 0 || !hasCome);
    hasCome |= alpha > 0;
    driver.wait(0.05);
  }
  EXPECT_TRUE(hasCome);
}

}  // namespace
