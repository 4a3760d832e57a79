// A times table is recited: by itself, or row by row as a child taps it.
#include "content/AssetDeliveryGoogleController.h"
#include "core/GameUIController.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "gameplay/choosing/TableChoice.h"
#include "gameplay/pages/EquationBoard.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "modes/learning/LearnTimeTable_Gameplay_Mode.h"
#include "tests/RoundTest.h"
#include "tests/Speech.h"
#include "tools/play/ChildEars.h"

using namespace engine;

namespace {

class RecitationTest : public RoundTest {
 protected:
  RecitationTest() {
    // The selector has been explained, and so has tapping.
    store().SetCurrentChildValue("LearnTimeTable_TapHereHelpCompleted", "1", false);
    TableChoice::of("LearnTimeTable").isFirstInRun() = false;
    store().SetCurrentChildValue("isHelpFirstTime", "2", false);
  }

  static TableChoice choice() { return TableChoice::of("LearnTimeTable"); }
  static LearnTimeTable_Gameplay_Mode& mode() {
    return *host().currentGameMode->get<LearnTimeTable_Gameplay_Mode>();
  }
  void begin(int table, bool byTapping) {
    choice().choose(table);
    store().SetCurrentChildValue("IsSpeakAutomatic", byTapping ? "1" : "0", false);
    ASSERT_TRUE(child.choose("LearnTimeTable"));
  }
  void leave() {
    host().IsSliderCall = true;
    StackManager::Instance()->OnBackButtonPressed(true);
    ASSERT_TRUE(child.waitForMenu());
    driver.wait(3);
    EXPECT_FALSE(host().currentGameMode);
  }
  std::string written(const std::string& row) const {
    std::string equation;
    for (const Ref<Object>& part : EquationBoard::partsOf(driver.get(row)))
      equation += part->get<Text>()->string();
    return equation;
  }
  /// The number of the row that is lit up; 0 for none.
  int readNow() const {
    for (const Ref<Object>& row : driver.get("Top-Panel/Questions").children())
      if (row->child("Now")->get<Image>()->colour().a > 0.01f) return row->siblingIndex() + 1;
    return 0;
  }
};

}  // namespace

TEST_F(RecitationTest, KeepsTimeInEveryLanguage) {
  begin(17, false);
  const Ref<AudioSource> voice = BackgroundMusicController::Instance()->_Vocals;
  const struct {
    const char *code, *pack;
    int clips;  // the larger products are put together
    double longestPause;
  } languages[] = {
      {"EN", "englishsound_en", 53, 0.65}, {"DE", "sound_de", 56, 0.65},    {"FI", "sound_fi_hu", 56, 0.65},
      {"VI", "sound_fil_vi", 55, 0.65},    {"HI", "sound_hi", 55, 0.65},    {"IW", "sound_common", 50, 0.65},
      {"PL", "sound_ja_pl_da", 56, 1.15},  {"JA", "sound_ja_da", 50, 0.65}, {"KO", "sound_sk_ko", 50, 0.65},
      {"TH", "sound_lt_ne_th", 50, 0.65},  {"BG", "sound_bg_ca", 50, 0.65}, {"DA", "sound_ja_da", 50, 0.65}};
  for (const auto& [code, pack, clips, longestPause] : languages) {
    SCOPED_TRACE(code);
    speakWith(code, pack);
    mode().stopBoard();
    mode().AgainResetDataForNextDisplay();
    ASSERT_TRUE(driver.waitUntil([] { return InputController::canInput(); }));
    // Two voices at a time would be heard as one.
    int heard = 0;
    double silence = 0, longestSilence = 0;
    bool wasHeard = false, wasLit = false;
    const auto isOver = [&] {
      const bool isHeard = voice->isPlaying(), isLit = readNow() == 10;
      if (!std::exchange(wasHeard, isHeard) && isHeard && heard++)
        longestSilence = std::max(longestSilence, silence);
      silence = isHeard ? 0 : silence + 1 / 60.0;
      return std::exchange(wasLit, isLit) && !isLit;
    };
    ASSERT_TRUE(driver.waitUntil(isOver, 120));
    EXPECT_EQ(heard, clips);
    EXPECT_LT(longestSilence, longestPause);
  }
}

TEST_F(RecitationTest, ATableIsRecitedOnceAndTheNextOneWaits) {
  begin(20, false);
  EXPECT_EQ(written("Question-10"), "20×10=200");
  EXPECT_FALSE(driver.get("Question-1").get<Button>()->usable());
  for (int row = 1; row <= 10; ++row) {
    ASSERT_TRUE(driver.waitUntil([&] { return readNow() == row; })) << row;
    // The game is hidden, and shown again.
    runtime().setPaused(true);
    runtime().setPaused(false);
  }
  ASSERT_TRUE(child.waitForNext());
  driver.wait(20);
  EXPECT_EQ(choice().chosen(), 2);
  EXPECT_FALSE(store().getCurrentChildData("ReportData").first_child()) << "there was nothing to answer";
  ASSERT_TRUE(child.next());
  EXPECT_EQ(written("Question-7"), "2×7=14");
}

TEST_F(RecitationTest, EveryRowHasToBeTappedOnceInAnyOrder) {
  begin(3, true);
  const auto tapRow = [&](int row) {
    ASSERT_TRUE(driver.waitUntil([] { return InputController::canInput(); }));
    driver.tap("Question-" + std::to_string(row));
    driver.wait(0.1);
    EXPECT_EQ(readNow(), row);
    // A second finger is too many.
    driver.tap("Question-" + std::to_string(row % 10 + 1));
    driver.tap("AutoBtn");
    EXPECT_EQ(readNow(), row);
  };
  tapRow(1);
  ASSERT_TRUE(child.waitForQuestion());
  // To the recitation and back: the first row is forgotten.
  driver.tap("AutoBtn");
  EXPECT_EQ(store().GetCurrentChildValueString("IsSpeakAutomatic"), "0");
  driver.wait(3);
  EXPECT_EQ(readNow(), 1);
  driver.tap("AutoBtn");
  EXPECT_EQ(store().GetCurrentChildValueString("IsSpeakAutomatic"), "1");
  driver.wait(1);
  EXPECT_EQ(readNow(), 0);
  for (const int row : {10, 2, 3, 2, 4, 5, 6, 9, 8, 7}) tapRow(row);
  ASSERT_TRUE(child.waitForQuestion());
  driver.wait(3);
  EXPECT_EQ(choice().chosen(), 3);
  tapRow(1);
  ASSERT_TRUE(child.waitForNext());
  driver.wait(10);
  driver.tap("Question-2");
  driver.wait(10);
  EXPECT_EQ(readNow(), 0) << "it is solved";
  EXPECT_EQ(choice().chosen(), 4);
}

TEST_F(RecitationTest, NumbersBeyondAHundredAreReadToTheirEnd) {
  begin(13, true);
  EXPECT_TRUE(child.solve());
}

TEST_F(RecitationTest, RowsThatCantBeTappedYetWiggleAndTheSwitchAnswersForThem) {
  const auto touch = [this](const char* row) {
    driver.tap(row);
    driver.wait(0.1);
    return driver.get(row).placement().scale().x > 1;
  };
  begin(4, false);
  EXPECT_TRUE(touch("Question-7"));
  EXPECT_GT(driver.get("AutoBtn/Image").placement().scale().x, 1);
  EXPECT_EQ(readNow(), 1) << "it goes on reciting";
  leave();
  // First the hand shows another row.
  store().SetCurrentChildValue("isHelpFirstTime", "0", false);
  begin(4, true);
  ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("Hand_ClickParent")); }, 2));
  EXPECT_TRUE(touch("Question-7"));
  EXPECT_EQ(readNow(), 0);
}

TEST_F(RecitationTest, AHandShowsAChildsFirstTwoTaps) {
  store().SetCurrentChildValue("isHelpFirstTime", "0", false);
  begin(2, true);
  const auto canTap = [&](int row) {
    return driver.get("Question-" + std::to_string(row)).get<Button>()->usable();
  };
  const auto hand = [&](int row) {
    return bool(driver.find("Question-" + std::to_string(row) + "/Hand_ClickParent"));
  };
  ASSERT_TRUE(driver.waitUntil([&] { return hand(1); }, 2));
  EXPECT_TRUE(canTap(1) && !canTap(2));
  driver.tap("Question-1");
  driver.wait(0.1);
  EXPECT_FALSE(hand(1));
  ASSERT_TRUE(driver.waitUntil([&] { return hand(2); }));
  EXPECT_TRUE(InputController::canInput());
  EXPECT_TRUE(canTap(1) && canTap(10));
  driver.tap("Question-5");
  driver.wait(15);
  EXPECT_FALSE(driver.find("Hand_ClickParent"));
}

TEST_F(RecitationTest, TheHandDoesntAskForARowThatWasTappedBeforeItCame) {
  store().SetCurrentChildValue("isHelpFirstTime", "0", false);
  begin(2, true);
  driver.tap("Question-1");
  ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("Hand_ClickParent")); }, 15));
  EXPECT_TRUE(driver.find("Question-2/Hand_ClickParent"));
  EXPECT_TRUE(driver.get("Question-7").get<Button>()->usable());
}

TEST_F(RecitationTest, AnotherTableMayBeChosenAtAnyMoment) {
  int table = 13;  // the list opens where it stands
  begin(table, false);
  for (const double moment : {0.1, 1.3, 3.7, 7.5}) {
    SCOPED_TRACE(moment);
    driver.wait(moment);
    driver.tap("NumberSelection_Gameplay/Button");
    driver.wait(0.6);
    driver.tap("Tables/View/Column/Item_" + std::to_string(++table));
    driver.wait(0.1);
    EXPECT_FALSE(BackgroundMusicController::Instance()->_Vocals->isPlaying());
    ASSERT_TRUE(child.waitForQuestion());
    EXPECT_EQ(written("Question-10"), std::to_string(table) + "×10=" + std::to_string(table * 10));
    EXPECT_EQ(mode().object().getAllBelow<EquationBoard>().size(), 1u);
    driver.wait(0.5);
    EXPECT_EQ(readNow(), 1);
  }
}

TEST_F(RecitationTest, AnotherTableHasToBeTappedFromTheBeginning) {
  begin(3, true);
  for (int row = 1; row <= 10; ++row) {
    ASSERT_TRUE(driver.waitUntil([] { return InputController::canInput(); }));
    if (row == 10) {
      driver.tap("NumberSelection_Gameplay/Button");
      driver.wait(0.6);
      driver.tap("Tables/View/Column/Item_4");
      ASSERT_TRUE(child.waitForQuestion());
    }
    driver.tap("Question-" + std::to_string(row));
    driver.wait(0.1);
    EXPECT_EQ(readNow(), row);
  }
  ASSERT_TRUE(child.waitForQuestion());
  driver.wait(5);
  EXPECT_EQ(choice().chosen(), 4) << "one row of ten has been heard";
}

TEST_F(RecitationTest, WhoLeavesHearsNoMore) {
  for (const double moment : {0.0, 0.5, 2.0, 6.0}) {
    SCOPED_TRACE(moment);
    begin(13, moment == 2.0);
    if (moment == 2.0) driver.tap("Question-4");
    driver.wait(moment);
    host().IsSliderCall = true;
    StackManager::Instance()->OnBackButtonPressed(true);
    ASSERT_TRUE(driver.waitUntil([] { return top() == "MainScreen"; }));
    EXPECT_FALSE(BackgroundMusicController::Instance()->_Vocals->isPlaying());
    const ChildEars ears;
    ASSERT_TRUE(child.waitForMenu());
    driver.wait(4);
    EXPECT_EQ(ears.numbers(), std::vector<int>());
  }
}

TEST_F(RecitationTest, WhereNoVoiceSpeaksTheTableIsShown) {
  speakWith("FIL", "sound_fil_vi");
  begin(20, true);
  EXPECT_EQ(store().GetCurrentChildValueString("IsSpeakAutomatic"), "0");
  EXPECT_FALSE(driver.find("AutoBtn"));
  ASSERT_TRUE(child.waitForNext());
  EXPECT_EQ(choice().chosen(), 20) << "until it has been seen";
  driver.tap("Next/NextButton");
  driver.wait(1);
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_EQ(choice().chosen(), 2);
  EXPECT_EQ(written("Question-1"), "2×1=2");

  ASSERT_TRUE(child.waitForNext());
  host().OnNextButtonPressed(driver.get("Next/NextButton"));
  leave();
  EXPECT_EQ(choice().chosen(), 3);
}
