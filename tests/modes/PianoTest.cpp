// The quiz on the piano.
#include "engine/platform/Preferences.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"
#include "modes/practice/Exam_Mode_2.h"
#include "tests/RoundTest.h"
#include "tests/Speech.h"

using namespace engine;

namespace {

// Plays the number quiz by tapping piano keys and reads the result back digit by digit. begin()
// stores whether the child knows the game before the mode opens, which decides if the hand leads.
// written() joins the texts of the active slots, so an open digit appears as a question mark: 1?
// is a number with its first digit given.
class PianoTest : public RoundTest {
 protected:
  void begin(const char* knowsIt) {
    store().SetCurrentChildValue("isModeExamMode_2_Help", knowsIt, false);
    ASSERT_TRUE(child.choose("Exam_2"));
  }
  static const Exam_Mode_2& round() { return *host().currentGameMode->get<Exam_Mode_2>(); }
  std::string written() {
    std::string text;
    for (const Ref<Object>& slot : driver.get("Result/SubResult").children())
      if (slot->activeSelf()) text += slot->child("Text")->get<Text>()->string();
    return text;
  }
  void press(char key) { driver.tap(std::string("Option_") + key + "/Ans_Button"); }
};

TEST_F(PianoTest, ANewChildIsLedFromKeyToKey) {
  begin("0");
  // The guided result is 12. Only the key the hand waits for counts, so 7 and 2 are refused and 1
  // fills the first slot. The black key adds nothing either.
  for (const char key : {'7', '2', '1'}) press(key);
  driver.tap("Answer-Board/black_2");
  driver.wait(2);
  EXPECT_EQ(written(), "1?");
  EXPECT_TRUE(driver.find("Option_2/Hand_ClickParent"));
  press('2');
  driver.wait(3);
  EXPECT_TRUE(round().isSolved());
  EXPECT_EQ(store().GetCurrentChildValueInt("isModeExamMode_2_Help"), 1);
}

TEST_F(PianoTest, WhoReadsOtherDigitsCanPlay) {
  // Digits are told to follow the language before it changes, so the quiz has to be readable and
  // solvable with the other numerals.
  preferences().set("isGameplayLocalize", "true");
  LocaleManager::Instance()->ChangeLocale("AR");
  ASSERT_TRUE(driver.waitForArrival(hasTexts));
  // The menu turns round.
  driver.wait(0.5);
  AudioManager::Instance()->SoundStatus = false;  // the voice isn't there yet
  begin("1");
  EXPECT_TRUE(child.solve() && child.waitForNext());
}

TEST_F(PianoTest, AQuickHandLosesNoDigitAndAWrongNumberIsWipedOut) {
  begin("1");
  // As many zeros as the result has digits: 42 is tried as 00. The number must fill every slot,
  // since a shorter one would leave the quiz waiting for more.
  const std::string right = std::to_string(round().Final_Result), wrong(right.size(), '0');
  for (const char digit : wrong) {
    press(digit);
    driver.wait(0.2);
  }
  // Until it is checked no other key counts.
  press('5');
  driver.wait(1.6);
  EXPECT_EQ(written(), wrong);
  ASSERT_TRUE(driver.waitUntil([] { return InputController::canInput(); }));
  // After the check the slots are open again, one for each digit, and the report below counts the
  // one failed try.
  EXPECT_EQ(written(), std::string(right.size(), '?'));
  ASSERT_TRUE(child.solve() && child.waitForNext());
  EXPECT_STREQ(store().getCurrentChildData("ReportData").last_child().attribute("Retry").value(), "1");
}

}  // namespace
