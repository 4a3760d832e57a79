// A child plays: from the menu into a round, from one round to the next, and out again at any moment.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "core/Modes.h"
#include "core/screens/InputController.h"
#include "engine/object/Template.h"
#include "engine/platform/Input.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/LionSpineAnimationController.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "tests/RoundTest.h"
#include "tools/play/Answers.h"
#include "tools/play/ChildEars.h"
#include "tools/play/ChildMaths.h"
#include "tools/play/Visit.h"

using namespace engine;

/// Every mode that somebody knows how to play, from the menu to the second round and home.
class EveryMode : public RoundTest, public testing::WithParamInterface<std::string_view> {
 protected:
  /// Beside a board that nobody has solved, Zorbi goes from one clip to the next, and none is a dance.
  void expectZorbiToWait() {
    if (!host().LionCanvas->enabled() || modeNamed(GetParam()).lion == Mode::Lion::Elsewhere) return;
    struct Eye : Component {
      std::vector<std::string> clips;
      void see(const AnimationEntry& clip) { clips.push_back(clip.name); }
    };
    Eye& eye = Object::make("Eye")->add<Eye>();
    LionSpineAnimationController::Instance()->LionSpineSkeletonAnimation->started.add(&eye, &Eye::see);
    driver.wait(12);
    EXPECT_GE(eye.clips.size(), 5u) << "he stands still";
    EXPECT_THAT(eye.clips, testing::Each(testing::Not(testing::StartsWith("Dance"))));
    destroy(eye.object());
  }
};

/// In a help round, an addition may stand between: "3×4=4+4+4=12".
static bool saysAll(const ChildEars& ears, const std::string& equation) {
  const std::size_t equals = equation.find('=');
  return std::ranges::any_of(ears.equations(), [&](const std::string& said) {
    return said.starts_with(equation.substr(0, equals + 1)) && said.ends_with(equation.substr(equals));
  });
}

TEST_P(EveryMode, IsPlayedFromTheMenuToNextAndHome) {
  const std::string mode(GetParam());
  const bool hasNext = modeNamed(mode).next != Mode::Next::NoButton;
  ASSERT_TRUE(child.choose(mode));
  child.answer(false);
  driver.wait(1);
  const ChildEars ears;
  ASSERT_TRUE(child.solve());
  if (answersOf(mode).isReadOut) {
    ASSERT_TRUE(driver.waitUntil([] { return !equationsOnBoard().empty(); }));
    const std::string solved = equationsOnBoard().front();
    EXPECT_TRUE(driver.waitUntil([&] { return saysAll(ears, solved); }, 20)) << solved << " isn't read out";
  }
  for (const std::string& equation : ears.equations()) EXPECT_TRUE(*maths::holds(equation)) << equation;
  if (hasNext) {
    ASSERT_TRUE(child.next());
  } else {
    ASSERT_TRUE(child.waitForQuestion());
  }
  // In the middle of the second question.
  child.answer(false);
  for (int i = 0; i < 20 && top() != "MainScreen"; ++i) {
    driver.key(Key::Escape);
    driver.wait(0.5);
  }
  ASSERT_TRUE(child.waitForMenu());
  driver.wait(3);
  EXPECT_FALSE(host().currentGameMode);
  ASSERT_TRUE(child.choose(mode)) << "the way back in";
}

/// These help everybody, or in more than one round.
static bool alwaysHelps(const std::string& mode) {
  constexpr std::string_view modes[] = {"BalancedEquation",    "MathMunchies",    "MultiplicationCarry",
                                        "MultiplicationChart", "MultiplyByLines", "MultiplySquare",
                                        "WordProblem"};
  return std::ranges::find(modes, mode) != std::end(modes);
}

TEST_P(EveryMode, IsSilentAndPointsAtNothingWhenTheChildWantsThat) {
  const std::string mode(GetParam());
  AudioManager::Instance()->SetMusicStatus(false);
  AudioManager::Instance()->SetSoundStatus(false);
  store().SetCurrentChildValue("IsHintShowEverytime", "0", true);
  const ChildEars ears;
  ASSERT_TRUE(child.choose(mode));
  // The first round shows everybody how it goes.
  driver.wait(3);
  child.answer(false);
  driver.wait(1);
  ASSERT_TRUE(child.solve());
  ASSERT_TRUE(modeNamed(mode).next == Mode::Next::NoButton ? child.waitForQuestion() : child.next());
  const auto hand = [&] { return driver.find("HandHelp_Gameplay") || driver.find("Hand_ClickParent"); };
  driver.wait(4);
  EXPECT_TRUE(alwaysHelps(mode) || !driver.waitUntil(hand, 20));
  EXPECT_THAT(ears.sounds(), testing::IsEmpty());
}

/// What was celebrated on the last board is over.
TEST_P(EveryMode, ZorbiWaitsForAnAnswer) {
  ASSERT_TRUE(child.choose(std::string(GetParam())));
  expectZorbiToWait();
  if (modeNamed(GetParam()).next == Mode::Next::NoButton) return;
  ASSERT_TRUE(child.solve());
  ASSERT_TRUE(child.next());
  expectZorbiToWait();
}

/// A family plays one mode after the other.
class EveryModeAfterOthers : public testing::TestWithParam<std::string_view> {
 protected:
  struct Start {
    explicit Start(const TemporaryFolder& family)
        : driver(gameSetup(), Visit::frame, Driver::Draws::WhenAsked, family.path) {
      EXPECT_TRUE(child.waitForMenu());
    }
    /// Solves a round, and leaves it in its celebration, or when that is over.
    void play(std::string_view mode, bool untilNext) {
      SCOPED_TRACE(mode);
      ASSERT_TRUE(child.choose(std::string(mode)) && child.solve());
      driver.wait(1);
      const bool hasNext = modeNamed(mode).next != Mode::Next::NoButton;
      ASSERT_TRUE(!untilNext || !hasNext || child.waitForNext());
      ASSERT_TRUE(child.leave());
    }
    /// Until Zorbi has encouraged, and the hand has come.
    Visit::Notes visit(std::string_view mode) {
      // Of these everybody gets another one each time.
      for (const char* last : {"WordProblemUsedQuestions", "MultiplicationPuzzle_PlayCount",
                               "CountByDisplay_Bg", "LeaningModeObjectDisplay"})
        preferences().remove(last);
      Visit seen;
      EXPECT_TRUE(child.choose(std::string(mode)));
      seen.look();
      driver.wait(14);
      seen.look();
      Visit::Notes notes = seen.notes();
      // He says the one and the other in turn.
      for (Visit::Note& note : notes)
        if (note.line == "voice You Can Do It") note.line = "voice I believe in you";
      return notes;
    }

    Driver driver;
    Child child{driver};
  };

  CleanLog cleanLog;
};

/// Zorbi, music, help and levels are those of a fresh start after another mode was solved, after one that was
/// left in its celebration, and after a sibling has played the same.
TEST_P(EveryModeAfterOthers, NothingIsLeftBehind) {
  const std::vector<Answers>& all = allAnswers();
  const auto other = [&](std::size_t further) {
    const auto here = std::ranges::find(all, GetParam(), &Answers::mode) - all.begin();
    return all[(static_cast<std::size_t>(here) + further) % all.size()].mode;
  };
  const TemporaryFolder family, same;
  const char *const sibling = "Tom", *const player = "Mia";
  {
    Start yesterday(family);
    MultiUserController::Instance()->OnAddNewUser(sibling, false);
    MultiUserController::Instance()->OnAddNewUser(player, true);
    yesterday.play(GetParam(), false);
  }
  std::filesystem::copy(family.path, same.path, std::filesystem::copy_options::recursive);
  const Visit::Notes fresh = Start(same).visit(GetParam());
  EXPECT_GT(fresh.size(), 50u);

  Start today(family);
  MultiUserController::Instance()->SetCurrentActiveChild(sibling, true);
  today.play(GetParam(), true);
  MultiUserController::Instance()->SetCurrentActiveChild(player, true);
  today.play(other(11), true);
  today.play(other(17), false);
  EXPECT_EQ(Visit::differences(fresh, today.visit(GetParam())), "");
}

static auto everyMode() {
  std::vector<std::string_view> modes;
  for (const Answers& answers : allAnswers()) modes.push_back(answers.mode);
  return testing::ValuesIn(modes);
}
static std::string nameOf(const testing::TestParamInfo<std::string_view>& one) {
  return std::string(one.param);
}
INSTANTIATE_TEST_SUITE_P(Rounds, EveryMode, everyMode(), nameOf);
INSTANTIATE_TEST_SUITE_P(Rounds, EveryModeAfterOthers, everyMode(), nameOf);

/// Else nobody would notice that no way leads to it.
TEST_F(RoundTest, EachModeIsPlayedHere) {
  std::set<std::string_view> played;
  for (const Answers& answers : allAnswers()) played.insert(answers.mode);
  for (const Mode& mode : allModes())
    if (mode.pack.empty() && resources().load<Template>(mode.templatePath())) {
      EXPECT_TRUE(played.contains(mode.name)) << mode.name << " has no entry in Answers.cpp";
    }
}

TEST_F(RoundTest, EachChildHasItsOwnSound) {
  const std::string quiet = store().CurrentActiveChildName;
  AudioManager::Instance()->SetMusicStatus(false);
  AudioManager::Instance()->SetSoundStatus(false);
  store().OnAddNewUser("Mia", true);
  for (const std::string& name : {std::string("Mia"), quiet}) {
    SCOPED_TRACE(name);
    store().SetCurrentActiveChild(name, true);
    driver.wait(2);
    const ChildEars ears;
    ASSERT_TRUE(child.choose("Multiplication"));
    child.answer(true);
    ASSERT_TRUE(child.waitForNext());
    EXPECT_EQ(ears.sounds().empty(), name == quiet);
    EXPECT_EQ(ears.heard("GamePlayMusic"), name != quiet);
    ASSERT_TRUE(child.leave());
  }
}

TEST_F(RoundTest, NothingOpensOverWhatCameUpSinceThePress) {
  // A round, a question before one, and the list of modes
  for (const char* card : {"Multiplication", "Exam", "FunModes"}) {
    SCOPED_TRACE(card);
    driver.tap(std::string("Cards/") + card);
    StackManager::Instance()->SpawnUIScreen("QuitConfirmPopup");
    driver.wait(3);
    EXPECT_EQ(top(), "QuitConfirmPopup");
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(2);
    EXPECT_EQ(top(), "MainScreen");
    EXPECT_EQ(instances(), 0);
  }
}

TEST_F(RoundTest, TenRoundsLeaveTheirTraces) {
  ASSERT_TRUE(child.choose("Multiplication"));
  std::set<std::string> grounds;
  for (int round = 1; round <= 10; ++round) {
    SCOPED_TRACE(round);
    EXPECT_EQ(host().GameModeScreenCount, round);
    grounds.insert(host().object().child("Gameplay_Background")->child(0)->name());
    const int wrongAnswers = round % 3;
    for (int i = 0; i < wrongAnswers; ++i) {
      child.answer(false);
      driver.wait(0.6);
    }
    child.answer(true);
    ASSERT_TRUE(child.next());
  }
  EXPECT_EQ(grounds.size(), 4u);
  EXPECT_EQ(store().GetCurrentChildValueString("isModeMultiplicationHelp"), "1");
  // The first round is the same for all, and comes before the fixed equations.
  const std::string solved = store().GetCurrentChildValueString("isModeMultiplicationFixEquation");
  EXPECT_EQ(std::count(solved.begin(), solved.end(), ';'), 9) << solved;
  std::vector<std::string> retries;
  for (const pugi::xml_node line : store().getCurrentChildData("ReportData").children())
    retries.push_back(line.attribute("Retry").value());
  EXPECT_EQ(retries, (std::vector<std::string>{"1", "2", "0", "1", "2", "0", "1", "2", "0", "1"}));
  EXPECT_STREQ(store().getCurrentChildData("ReportData").first_child().attribute("Equation").value(),
               "2 x 1 = 2");
}

TEST_F(RoundTest, AHeldTileComesHomeWhenTheGameIsInterrupted) {
  ASSERT_TRUE(child.choose("Multiplication"));
  const std::string right = tile(true);
  const Vec2 home = driver.middle(right);
  const int place = driver.get(right).siblingIndex();
  const std::function<void()> interruptions[] = {[] { eventSystem().loseAll(); },
                                                 [] {
                                                   runtime().setPaused(true);
                                                   runtime().setPaused(false);
                                                 }};
  for (const auto& interrupt : interruptions) {
    driver.press(home);
    driver.moveTo(driver.middle("Top-Panel/Result"));
    EXPECT_TRUE(host().isDragObject);
    interrupt();
    driver.wait(0.3);
    EXPECT_FALSE(host().isDragObject);
    driver.release();
    driver.wait(0.5);
    EXPECT_NEAR((driver.middle(right) - home).length(), 0, 1);
    EXPECT_EQ(driver.get(right).siblingIndex(), place);
  }
  child.answer(true);
  EXPECT_TRUE(child.waitForNext());
}

TEST_F(RoundTest, TheQuestionMarkAnswersAFingerAndShakesItsHeadAtAWrongTile) {
  ASSERT_TRUE(child.choose("Multiplication"));
  const std::string mark = "Top-Panel/Result/SubResult/txt-answer";
  const auto isAskew = [&] { return driver.get(mark).placement().rotation().z != 0; };
  driver.tap(mark);
  EXPECT_TRUE(driver.waitUntil(isAskew, 0.2));
  driver.wait(0.8);
  ASSERT_FALSE(isAskew());
  driver.tap(tile(true));
  EXPECT_TRUE(driver.waitUntil(isAskew, 0.2)) << "that is where the tile belongs";
  driver.wait(0.8);
  ASSERT_FALSE(isAskew());
  child.answer(false);
  EXPECT_TRUE(driver.waitUntil(isAskew, 1));
}

TEST_F(RoundTest, ATileThatIsLetGoBesideTheGapStillFallsIn) {
  ASSERT_TRUE(child.choose("Multiplication"));
  driver.press(driver.middle(tile(true)));
  driver.moveTo(driver.middle("Top-Panel/Result") + Vec2{0, 105});
  driver.release();
  EXPECT_TRUE(child.waitForNext());
}

TEST_F(RoundTest, ATileThatWasTriedLooksLikeTheOthersAgain) {
  ASSERT_TRUE(child.choose("Multiplication"));
  const auto look = [&](bool right) {
    return driver.get(tile(right) + "/Ans_Button").get<Image>()->picture();
  };
  const auto zorbi = [] {
    return LionSpineAnimationController::Instance()->LionSpineSkeletonAnimation->current().name;
  };
  child.answer(false);
  EXPECT_THAT(zorbi(), testing::StartsWith("Saying_No"));
  driver.wait(1);
  EXPECT_EQ(look(false), look(true));
}

TEST_F(RoundTest, EveryPartOfTheAdditionIsHeardWhenItIsTapped) {
  ASSERT_TRUE(child.choose("Multiplication"));
  const Ref<AudioSource> voice = BackgroundMusicController::Instance()->_Vocals;
  EXPECT_EQ(std::to_string(driver.get("Bottom-Panel/number_1/Dots").childCount()),
            driver.get("Bottom-Panel/number_1/Text").get<Text>()->string());
  for (const char* part : {"number_1", "number_1/Dots", "number_2", "number_3"}) {
    EXPECT_TRUE(driver.waitUntil([&] { return !voice->isPlaying(); }));
    driver.wait(1);
    driver.tap(std::string("Bottom-Panel/") + part);
    driver.wait(0.1);
    EXPECT_TRUE(voice->isPlaying()) << part;
  }
}

TEST_F(RoundTest, ANumberThatIsTouchedEndsWhatIsBeingSaid) {
  const std::pair<const char*, const char*> touched[] = {{"Multiplication", "Answer-Board/Option_1"},
                                                         {"Multiplication", "Top-Panel/First_Number"},
                                                         {"Learning", "Object_1/Grey_Body/Object_1"}};
  store().SetCurrentChildValue("isModeLearningHelp", "1", true);
  const BackgroundMusicController& speaker = *BackgroundMusicController::Instance();
  for (const auto& [mode, number] : touched) {
    SCOPED_TRACE(number);
    ASSERT_TRUE(child.choose(mode));
    driver.wait(1);
    speaker._Vocals->playOneShot(
        speaker.GetAssetBundleSound("If you can add numbers, you can multiply them"));
    driver.wait(0.1);
    driver.tap(number);
    driver.wait(1.2);
    EXPECT_FALSE(speaker._Vocals->isPlaying());
    ASSERT_TRUE(child.leave());
  }
}

TEST_F(RoundTest, WhatZorbiExplainsEndsWhenTheRoundIsLeft) {
  ASSERT_TRUE(child.choose("Bingo"));
  const Ref<BackgroundMusicController> speaker = BackgroundMusicController::Instance();
  EXPECT_TRUE(driver.waitUntil([&] { return speaker->_Motivational->isPlaying(); }, 1));
  speaker->PlayAssetBundleSound("Find_the_answer", 0.5, SoundType::motivational);
  host().IsSliderCall = true;
  StackManager::Instance()->OnBackButtonPressed(true);
  EXPECT_FALSE(speaker->_Motivational->isPlaying());
  const ChildEars ears;
  driver.wait(3);
  EXPECT_FALSE(ears.heard("Find_the_answer")) << "it was about to be said";
}

/// As their words say it: "three times four is twelve".
TEST_F(RoundTest, QuizzesAreReadOutWithIs) {
  for (const char* quiz : {"Exam_1", "Exam_2", "Exam_3"}) {
    SCOPED_TRACE(quiz);
    ASSERT_TRUE(child.choose(quiz));
    const ChildEars ears;
    ASSERT_TRUE(child.solve() && child.waitForNext());
    EXPECT_TRUE(driver.waitUntil([&] { return ears.heard("is"); }));
    EXPECT_FALSE(ears.heard("equals"));
    ASSERT_TRUE(child.leave());
  }
}

TEST_F(RoundTest, AnEquationThatIsntSpokenHopsAllTheSame) {
  ASSERT_TRUE(child.choose("MultiplicationNegative"));
  const Ref<Object> number = driver.get("Top-Panel/First_Number/Text");
  const float rest = number->placement().localPosition().y;
  driver.tap("Top-Panel/First_Number");
  driver.wait(0.2);
  EXPECT_GT(number->placement().localPosition().y, rest + 3);
}

TEST_F(RoundTest, TilesThatAreSeenCanSoonBeTaken) {
  // The longest introductions
  for (const char* mode : {"Multiplication", "Multiplicationew"}) {
    driver.tap(std::string("Cards/") + mode);
    ASSERT_TRUE(driver.waitUntil(
        [&] {
          const Ref<Object> tile = driver.find("Answer-Board/Option_1");
          return tile && tile->placement().scale().x > 0;
        },
        30));
    EXPECT_TRUE(driver.waitUntil([] { return InputController::canInput() && !host().isDragObject; }, 1.5))
        << mode;
    ASSERT_TRUE(child.leave());
  }
}

TEST_F(RoundTest, TheHintHandTapsAtEachStopOfAPath) {
  ASSERT_TRUE(child.choose("Multiplication"));
  ASSERT_TRUE(driver.waitUntil([] { return bool(HandHelp_Gameplay::Instance()); }));
  const std::vector<Ref<Object>> tiles = driver.get("Answer-Board").children();
  HandHelp_Gameplay& hand = *HandHelp_Gameplay::Instance();
  hand.ShowHelpPath(tiles);
  std::vector<std::string> tapped;
  for (int frame = 0; frame < 60 * 5; ++frame) {
    driver.wait(1 / 60.0);
    for (const Ref<Object>& tile : tiles) {
      const bool gives = tile->placement().scale().y != 1;
      if (!gives || (!tapped.empty() && tapped.back() == tile->name())) continue;
      tapped.push_back(tile->name());
      const Vec2 away = Finger::middle(*hand.hand_parent) - Finger::middle(*tile);
      EXPECT_LT(away.length(), 15) << "it is there when it taps";
    }
  }
  EXPECT_EQ(tapped, (std::vector<std::string>{"Option_1", "Option_2", "Option_3", "Option_1"}));
}

TEST_F(RoundTest, NextPressedTwiceBringsOneRound) {
  ASSERT_TRUE(child.choose("Multiplication"));
  child.answer(true);
  ASSERT_TRUE(child.waitForNext());
  const Vec2 next = driver.middle("Next/NextButton");
  for (int i = 0; i < 3; ++i) {
    driver.press(next);
    driver.release();
    driver.wait(0.1);
  }
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_EQ(host().GameModeScreenCount, 2);
  EXPECT_EQ(instances(), 1);
}

TEST_F(RoundTest, TheBackKeyLeadsHomeFromEveryMoment) {
  // Seconds after the card was tapped, or after Next
  const std::pair<bool, double> moments[] = {{false, 0.3}, {false, 0.9}, {false, 1.2}, {false, 2}, {false, 4},
                                             {true, 0.2},  {true, 0.7},  {true, 2},    {true, 4.1}};
  for (const auto& [afterNext, seconds] : moments) {
    SCOPED_TRACE((afterNext ? "after Next " : "after the card ") + std::to_string(seconds));
    driver.tap("Cards/Multiplication");
    if (afterNext) {
      ASSERT_TRUE(child.waitForQuestion());
      child.answer(true);
      ASSERT_TRUE(child.waitForNext());
      driver.tap("Next/NextButton");
    }
    driver.wait(seconds);
    ASSERT_TRUE(child.leave());
    driver.wait(3);
    EXPECT_EQ(instances(), 0);
    EXPECT_EQ(top(), "MainScreen");
  }
  ASSERT_TRUE(child.choose("Multiplication"));
  child.answer(true);
  EXPECT_TRUE(child.waitForNext());
}

TEST_F(RoundTest, TheSliderLeavesOnlyWhenItIsPulledToItsEnd) {
  ASSERT_TRUE(child.choose("Multiplication"));
  const Vec2 handle = driver.middle("Close/Slider/Handle Slide Area/Handle");
  input().pointer({Input::mouse, Input::PointerChange::What::Move, handle, {}});
  driver.wait(0.2);
  EXPECT_FALSE(driver.find("Close/BlackBackGround")) << "a mouse that only passes darkens nothing";
  driver.press(handle);
  driver.release();
  driver.wait(1);
  EXPECT_TRUE(driver.find("Close/Slider/HandImage")) << "whoever taps is shown the way";
  driver.wait(1);
  EXPECT_FALSE(driver.find("Close/Slider/HandImage")) << "once";
  driver.press(handle);
  driver.moveTo(handle + Vec2{60, 0});
  driver.release();
  driver.wait(2);
  EXPECT_EQ(top(), "GamePlay");
  EXPECT_NEAR((driver.middle("Close/Slider/Handle Slide Area/Handle") - handle).length(), 0, 1);
  driver.press(handle);
  driver.moveTo(handle + Vec2{140, 0});
  driver.release();
  driver.wait(2);
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(RoundTest, ASliderThatIsHeldWhenTheRoundGoesOnIsLetGo) {
  ASSERT_TRUE(child.choose("Multiplication"));
  driver.press(driver.middle("Close/Slider/Handle Slide Area/Handle"));
  driver.wait(0.2);
  ASSERT_TRUE(driver.find("Close/BlackBackGround"));
  host().AutomaticNext();
  driver.wait(0.2);
  driver.release();
  ASSERT_TRUE(child.waitForQuestion());
  EXPECT_FALSE(driver.find("Close/BlackBackGround"));
}

TEST_F(RoundTest, ASliderThatIsLetGoWhileTheGateIsShutSpringsBack) {
  ASSERT_TRUE(child.choose("Multiplication"));
  const Vec2 handle = driver.middle("Close/Slider/Handle Slide Area/Handle");
  driver.press(handle);
  driver.moveTo(handle + Vec2{60, 0});
  InputController::Instance()->DisableInputForDelay(1);
  driver.wait(0.2);
  driver.release();
  driver.wait(2);
  EXPECT_FALSE(driver.find("Close/BlackBackGround"));
  EXPECT_NEAR((driver.middle("Close/Slider/Handle Slide Area/Handle") - handle).length(), 0, 1);
}

TEST_F(RoundTest, NextStaysWhenItIsShownWhileItLeaves) {
  ASSERT_TRUE(child.choose("Multiplication"));
  host().DisableNextAndReplayButton();
  driver.wait(0.1);
  host().OnNextAndReplayButtonEnable();
  EXPECT_TRUE(child.waitForNext());
}
