// Zorbi's acts in single modes, his small double beside the sticks, and the numbers that fly.
#include <gtest/gtest.h>

#include "app/Game.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/LionSpineMultiplyByLinesMode.h"
#include "gameplay/Slerp.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "tests/CleanLog.h"
#include "tests/Speech.h"
#include "tools/play/Child.h"
#include "tools/play/ChildEars.h"

using namespace engine;

namespace {

/// The clips that a skeleton begins, one after another.
struct Clips : Component {
  Ref<Skeleton> skeleton;
  std::vector<std::string> seen;
  void onFrame() override {
    const std::string now = skeleton->current().name;
    if (seen.empty() || seen.back() != now) seen.push_back(now);
  }
  std::vector<std::string> taken() { return std::exchange(seen, {}); }
};

class MascotTest : public testing::Test {
 protected:
  MascotTest() {
    EXPECT_TRUE(Child(driver).waitForMenu());
    EXPECT_TRUE(Child(driver).choose("Multiplication"));
    clips = Object::make("Clips")->add<Clips>();
    clips->skeleton = lion().LionSpineSkeletonAnimation;
  }
  static LionSpineAnimationController& lion() { return *LionSpineAnimationController::Instance(); }

  CleanLog cleanLog;
  Driver driver{gameSetup()};
  Ref<Clips> clips;
};

}  // namespace

TEST_F(MascotTest, CheersJumpsAndThumbsUpTakeTurnsAndEndInADance) {
  for (const char* jump : {"Zo_Yeahh", "Happy_Jumping", "Zo_Good_Luck_Gif", "Zo_Yeahh"}) {
    lion().start(lion().Random_HappyJump());
    driver.wait(0.1);
    EXPECT_EQ(clips->skeleton->current().name, jump);
    driver.wait(1.2);
    EXPECT_EQ(clips->skeleton->current().name, "Dance_Pose");
  }
}

TEST_F(MascotTest, AtTheMachineHeLooksEatsLicksAndDances) {
  driver.wait(1);
  clips->taken();
  lion().Look_Towards_Food(false);
  driver.wait(9);
  std::vector<std::string> acts = clips->taken();
  std::erase(acts, "Idle");
  ASSERT_GE(acts.size(), 4u);
  acts.resize(4);
  EXPECT_EQ(acts, (std::vector<std::string>{"Eat_Healthy_Food", "Eat_Yummy", "Zo_Yeahh", "Dance_Pose"}));
}

TEST_F(MascotTest, NothingCutsOffHisLeapOntoTheScreen) {
  lion().InSideScreenAnimationCall();
  lion().start(lion().ShowingAlphabats(0.8f));
  driver.wait(1.2);
  EXPECT_EQ(clips->skeleton->current().name, "Exit_FS");
  driver.wait(0.5);
  EXPECT_EQ(clips->skeleton->current().name, "Idle");
}

TEST_F(MascotTest, EachInstructionIsAClipOfHis) {
  const std::pair<Sequence (LionSpineAnimationController::*)(), const char*> instructions[] = {
      {&LionSpineAnimationController::SolveThePuzzle, "Square_Mode/Zo_N_Solve_The_Puzzle"},
      {&LionSpineAnimationController::HelpMeSolveThePuzzle_WordProblem, "Word_Problem/Zo_N_Help_Me_Solve"},
      {&LionSpineAnimationController::PyramidModeInstructionAnimation,
       "Multiplication_Pyramid/Instraction/Zo_Multiply_the_bottom"},
      {&LionSpineAnimationController::BingoModeInstructionAnimation, "Bingo/Zo_Find_the_answer"},
      {&LionSpineAnimationController::MultiplicationCarryModeInstructionAnimation,
       "Multiplication_Step_By_Step/Zo_N_Lets_learn_to_multiply"},
      {&LionSpineAnimationController::MultiplicationMatchInstructionAnimation, "Bingo/Zo_Find_the_answer"}};
  for (const auto& [instruct, clip] : instructions) {
    lion().Idle();
    lion().start((lion().*instruct)());
    EXPECT_TRUE(driver.waitUntil([&] { return clips->skeleton->current().name == clip; }, 2.1)) << clip;
  }
}

TEST_F(MascotTest, HeSaysWhatIsToBeDoneInTheChildsLanguage) {
  const ChildEars ears;
  speakWith("DE", "sound_de");
  lion().start(lion().BingoModeInstructionAnimation());
  EXPECT_TRUE(driver.waitUntil([&] { return ears.heard("Find_the_answer"); }, 1));
}

TEST_F(MascotTest, BesideTheSticksHeLooksUpOnceInNineClips) {
  const Ref<Object> small = Object::make("Small");
  small->add<Skeleton>().setData(resources().load<SkeletonData>("characters/zorbi"));
  LionSpineMultiplyByLinesMode& side = small->add<LionSpineMultiplyByLinesMode>();
  side.LionSpineSkeletonAnimation = small->get<Skeleton>();
  std::vector<std::string> ended;
  struct Ear : Component {
    std::vector<std::string>* ended = nullptr;
    void hear(const AnimationEntry& entry) { ended->push_back(entry.name); }
  };
  Ear& ear = small->add<Ear>();
  ear.ended = &ended;
  small->get<Skeleton>()->completed.add(&ear, &Ear::hear);
  driver.wait(0.1);
  side.RightAnimationCall();
  ASSERT_TRUE(driver.waitUntil([&] { return ended.size() >= 12; }, 60));
  std::vector<std::string> expected(12, "C_Entry_Idle");
  expected[0] = "C_Saying_Yes";
  expected[1] = expected[10] = "C_Look_Up";
  ended.resize(12);
  EXPECT_EQ(ended, expected);
}

TEST_F(MascotTest, AFlyingNumberBendsOnItsWayAndEndsNearItsPlace) {
  const Ref<Object> number = Object::make("Number");
  number->add<Slerp>().startAnimation(0, 0, 0, 10, 0, 0);
  driver.wait(0.35);
  const Vec3 halfway = number->placement().worldPosition();
  EXPECT_NEAR(halfway.x, 5, 2.9);
  EXPECT_LE(std::abs(halfway.y), 2.6f);
  driver.wait(0.5);
  const Vec3 end = number->placement().worldPosition();
  EXPECT_NEAR(end.x, 10, 0.6);
  EXPECT_NEAR(end.y, 0, 0.3);
}

TEST_F(MascotTest, PraiseWaitsUntilTheLastNumberHasBeenSaid) {
  BackgroundMusicController& speaker = *BackgroundMusicController::Instance();
  const AudioSource &numbers = *speaker._Vocals, &praise = *speaker._Motivational;
  driver.waitUntil([&] { return !numbers.isPlaying() && !praise.isPlaying(); });
  AudioManager::Instance()->PlayMergeNumbersSounds(135, *speaker._Vocals);
  speaker.PlayAssetBundleSound("Good Job", 0.2f, SoundType::motivational);
  int times = 0;
  for (bool wasHeard = false; !praise.isPlaying() && times < 9; driver.wait(0.02))
    if (wasHeard != numbers.isPlaying()) times += std::exchange(wasHeard, !wasHeard);
  EXPECT_EQ(times, 2) << "one hundred, and thirty-five";
  EXPECT_TRUE(praise.isPlaying());
}

TEST_F(MascotTest, HisPraiseEndsWithWhatElseIsSaid) {
  BackgroundMusicController& speaker = *BackgroundMusicController::Instance();
  driver.waitUntil([&] { return !speaker._Vocals->isPlaying() && !speaker._Motivational->isPlaying(); });
  lion().start(lion().ObjectiveMotivationSound());
  EXPECT_TRUE(driver.waitUntil([&] { return speaker._Motivational->isPlaying(); }, 1));
  speaker.stopSpeaking();
  EXPECT_FALSE(speaker._Motivational->isPlaying());
}
