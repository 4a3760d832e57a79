#include "gameplay/LionSpineAnimationController.h"

#include "core/CurrentMode.h"
#include "core/ExtentionMenthods.h"
#include "core/layout/ResolutionDetector.h"
#include "engine/object/Log.h"
#include "engine/object/Random.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "localisation/sound/BackgroundMusicController.h"

using namespace engine;
using ExtentionMenthods::isOneOf;

namespace {

const std::string walk = "Multiplication_Pyramid/Transition/Zo_N_Fun_Walk_N_Loop_T",
                  bus = "Multiplication_Pyramid/Transition/Zo_N_Wheels_On_The_Bus_02";

}  // namespace

void LionSpineAnimationController::onCreate() {
  if (Instance() && Instance() != this) return destroy(object());
  takeInstance(*this);
}

void LionSpineAnimationController::onActive() {
  isObjectiveMove = allowmotivation = MotivationAnimRunning = false;
  LionSpineSkeletonAnimation->completed.add(this, &LionSpineAnimationController::goOn);
  Idle();
  ResolutionDetector::OnResolutionChangedEvent.add(this, &LionSpineAnimationController::onSizeOfScreen);
  AdjustZorbiSizeandScale();
}

void LionSpineAnimationController::onInactive() {
  if (LionSpineSkeletonAnimation)
    LionSpineSkeletonAnimation->completed.remove(this, &LionSpineAnimationController::goOn);
  ResolutionDetector::OnResolutionChangedEvent.remove(this, &LionSpineAnimationController::onSizeOfScreen);
}

void LionSpineAnimationController::play(std::string_view clip) {
  LionSpineSkeletonAnimation->clear();
  LionSpineSkeletonAnimation->set(0, clip, false);
}

void LionSpineAnimationController::sound(const Clip& clip, float delay) {
  start(playOnce(object().get<AudioSource>(), clip, delay));
}

void LionSpineAnimationController::StopGameplayLionAudioSource() { object().get<AudioSource>()->stop(); }

void LionSpineAnimationController::Idle() {
  ResetIdleLoop();
  play("Idle");
}

void LionSpineAnimationController::ResetIdleLoop() {
  IdelCount = 0;
  AnimationState = State::Normal;
}

// Answers

void LionSpineAnimationController::HappyJump(bool LevelComplete) {
  play("Happy_Jumping");
  sound(JumpSound, 0.2f);
  IdelCount = 0;
  AnimationState = LevelComplete ? State::Complete : State::Normal;
}

void LionSpineAnimationController::WrongAnimationCall() {
  constexpr std::string_view clips[] = {"Saying_No", "Saying_No_1", "Saying_No_2", "Eat_Unhealthy_Food"};
  ResetIdleLoop();
  play(clips[WrongAnim]);
  sound(WrongAnim == 3 ? NoNO_4 : LionNoNo);
  WrongAnim = (WrongAnim + 1) % 4;
}

float LionSpineAnimationController::NewLionCorrectAnimation() {
  AnimationState = State::Normal;
  const std::string clip = correctAnimations.draw();
  play(clip);
  start(praise(clip));
  return static_cast<float>(LionSpineSkeletonAnimation->current().length);
}

Sequence LionSpineAnimationController::praise(std::string clip) {
  co_await nextFrame();
  if (clip.ends_with("Zo_Wohoo"))
    sound(WohooSound);
  else
    BackgroundMusicController::Instance()->PlayAssetBundleSound(motivationSounds.draw(), 0.5f,
                                                                SoundType::motivational);
}

void LionSpineAnimationController::MotivateAnimation(int count) {
  if (std::exchange(MotivationAnimRunning, true)) return;
  const bool claps = count % 2 != 0;
  play(claps ? "Clapping" : "Dance_Step");
  if (claps) sound(ClapSound);
  IdelCount = 0;
}

void LionSpineAnimationController::LionWhistle() {
  play("Blowing_Whistle");
  sound(WhistleSound, 0.44f);
  IdelCount = 4;
  DanceLoop = 0;
  AnimationState = State::Complete;
}

// What to do in a mode

Sequence LionSpineAnimationController::instruct(std::string clip, std::string voice, Clip instructionSound) {
  const Ref<BackgroundMusicController> speaker = BackgroundMusicController::Instance();
  co_await seconds(0.2);
  ResetIdleLoop();
  play(clip);
  if (!voice.empty()) speaker->PlayAssetBundleSound(voice, 0, SoundType::motivational);
  if (instructionSound) start(speaker->PlayClip(instructionSound, 0.2f, SoundType::motivational));
}

Sequence LionSpineAnimationController::SolveThePuzzle() {
  co_await seconds(2);
  ResetIdleLoop();
  play("Square_Mode/Zo_N_Solve_The_Puzzle");
  sound(SolveThePuzzleSound, 0.2f);
}

Sequence LionSpineAnimationController::HelpMeSolveThePuzzle_WordProblem() {
  return instruct("Word_Problem/Zo_N_Help_Me_Solve", "Help_Me_Solve_This_Word_Problem");
}
Sequence LionSpineAnimationController::PyramidModeInstructionAnimation() {
  return instruct("Multiplication_Pyramid/Instraction/Zo_Multiply_the_bottom", "Multiply_the_bottom");
}
Sequence LionSpineAnimationController::BingoModeInstructionAnimation() {
  constexpr const char* voice = "Find_the_answer";
  // Where nobody speaks, he only points.
  if (!BackgroundMusicController::Instance()->GetAssetBundleSound(voice)) return ShowingAlphabats(1);
  return instruct("Bingo/Zo_Find_the_answer", voice);
}
Sequence LionSpineAnimationController::MultiplicationCarryModeInstructionAnimation() {
  return instruct("Multiplication_Step_By_Step/Zo_N_Lets_learn_to_multiply", "Lets_learn_to_multiply");
}
Sequence LionSpineAnimationController::MultiplicationPuzzleModeInstructionAnimation(Clip instructionSound) {
  return instruct("Multiplication_with_puzzle/Zo_Solve_the_multiplication", "", instructionSound);
}

Sequence LionSpineAnimationController::TileCrashModeInstructionAnimation(Clip instructionSound) {
  ResetIdleLoop();
  play("Tile_Crash/Zo_Solve_the_multiplication");
  if (instructionSound)
    start(BackgroundMusicController::Instance()->PlayClip(instructionSound, 0.2f, SoundType::motivational));
  co_await nextFrame();
}

Sequence LionSpineAnimationController::MultiplicationMatchInstructionAnimation() {
  return BingoModeInstructionAnimation();
}

// Answers in single modes

float LionSpineAnimationController::NewLionWrongAnimation() {
  AnimationState = State::Normal;
  play(std::exchange(WrongAnimCount, 1 - WrongAnimCount) == 0
           ? "Multiplication_Pyramid/Wrong/Zo_N_Its_not_color"
           : "Multiplication_Pyramid/Wrong/Zo_N_Table Jingle_01");
  sound(LionNoNo);
  return static_cast<float>(LionSpineSkeletonAnimation->current().length);
}

void LionSpineAnimationController::MultiplicationMatchWrongAnimation() {
  ResetIdleLoop();
  play(matchWrongAnimations.draw());
  sound(LionNoNo);
}

void LionSpineAnimationController::PlayMultiplicationMatchCelebration() {
  constexpr std::string_view dances[] = {"Clapping",      "Dance_Pose",    "Dance_Loop",
                                         "Dance_Loop_EB", "Dance_Reverse", "Dance_Step"};
  const std::string_view dance = dances[engine::random().whole(0, std::ssize(dances))];
  play(dance);
  if (dance == "Clapping") sound(ClapSound);
  IdelCount = 4;
  DanceLoop = 0;
  AnimationState = State::Complete;
}

Sequence LionSpineAnimationController::ObjectiveMotivationSound() {
  constexpr const char* praises[] = {"Nice",      "Superb", "Great", "Perfect!", "That was awesome!",
                                     "You DId It"};
  co_await nextFrame();
  BackgroundMusicController::Instance()->PlayAssetBundleSound(
      praises[engine::random().whole(0, std::ssize(praises))], 0.5f, SoundType::motivational);
}

Sequence LionSpineAnimationController::Random_HappyJump() {
  constexpr std::string_view jumps[] = {"Zo_Yeahh", "Happy_Jumping", "Zo_Good_Luck_Gif"};
  co_await nextFrame();
  play(jumps[happyJump]);
  happyJump = (happyJump + 1) % 3;
  if (happyJump == 0)
    start(ObjectiveMotivationSound());
  else
    sound(JumpSound, 0.2f);
  AnimationState = State::Complete;
  co_await seconds(1.2);
  play("Dance_Pose");
  DanceLoop = 0;
}

Vec2 LionSpineAnimationController::mouth() const {
  constexpr Vec2 aboveGround{0, 420};
  const Skeleton& body = *LionSpineSkeletonAnimation;
  return body.placement().toScreen().apply(aboveGround * body.zoom());
}

void LionSpineAnimationController::Look_Towards_Food(bool, bool isGreens) {
  play(isGreens ? "See_Greens" : "Idle");
  start(Eat_Healthy_Food(isGreens));
}

Sequence LionSpineAnimationController::Eat_Healthy_Food(bool isGreens) {
  co_await seconds(1.33);
  play(isGreens ? "Eat_Greens" : "Eat_Healthy_Food");
  start(BackgroundMusicController::Instance()->PlayClip(Yumm, isGreens ? 1.9f : 0.2f, SoundType::sfx));
  co_await seconds(4);
  start(Eat_Yummy());
}

Sequence LionSpineAnimationController::Eat_Yummy() {
  play("Eat_Yummy");
  start(BackgroundMusicController::Instance()->PlayClip(Delicious_Lick, 0.2f, SoundType::sfx));
  co_await seconds(1.67);
  start(Random_HappyJump(), "Random_HappyJump");
}

void LionSpineAnimationController::PlayDanceReverse() {
  if (LionSpineSkeletonAnimation) play("Dance_Reverse");
}

// Rewards

void LionSpineAnimationController::StickerCollect() {
  play("Clapping");
  sound(ClapSound);
  AnimationState = State::StickerCollect;
}

void LionSpineAnimationController::GiftCollect() {
  DanceLoop = 0;
  AnimationState = State::GiftCollect;
  play("Blowing_Whistle");
  sound(WhistleSound, 0.44f);
}

Sequence LionSpineAnimationController::GoodJobAnimation() {
  AnimationState = State::Complete;
  play("Idle");
  co_await seconds(1.4);
  play("Showing_Alphabets");
  co_await seconds(1.9);
  play("Dance_Pose");
  DanceLoop = 0;
}

// Encouraging

void LionSpineAnimationController::speakMotivation() {
  const bool first = MotivationCountForSound == 0;
  BackgroundMusicController::Instance()->PlayAssetBundleSound(first ? "I believe in you" : "You Can Do It", 0,
                                                              SoundType::motivational);
  MotivationCountForSound = first ? 1 : 0;
}

void LionSpineAnimationController::ShowingAlphabatsforMotivation(bool isSPlayAudio) {
  const auto word = [](bool is) { return is ? "True" : "False"; };
  log::trace("ShowingAlphabatsforMotivation | ", word(allowmotivation), " | ", word(isSPlayAudio), " | ",
             MotivationCountForSound);
  play("Showing_Alphabets");
  SketingCount = 0;
  AnimationState = State::Normal;
  if (isSPlayAudio && allowmotivation) speakMotivation();
}

Sequence LionSpineAnimationController::ShowingAlphabatsforMotivationSound(float time) {
  co_await seconds(time);
  speakMotivation();
}

Sequence LionSpineAnimationController::ShowingAlphabats(float time) {
  co_await seconds(time);
  // He is still in the air.
  if (AnimationState == State::InScreen) co_return;
  if (isOneOf(LionSpineSkeletonAnimation->current().name, {"Dance_Pose", "Dance_Loop", "Dance_Loop_EB"})) {
    play("Dance_Reverse");
    co_await seconds(0.33);
  }
  play("Showing_Alphabets");
  SketingCount = 0;
  AnimationState = State::Normal;
}

// Between two boards

Sequence LionSpineAnimationController::LionTransation(bool isDancing, bool isNewTransition) {
  AnimationState = State::Transacrion;
  if (isDancing) LionSpineSkeletonAnimation->set(0, "Dance_Reverse", false);
  co_await seconds(0.4);
  if (isNewTransition) {
    play((LionTransationCount_New == 0 ? bus : walk) + "_P");
    LionTransationCount_New = 1 - LionTransationCount_New;
    sound(Zorbi_Transition_Jump_Walk_Sound);
    co_return;
  }
  const int act = std::exchange(LionTransationCount, (LionTransationCount + 1) % 3);
  if (act == 1) {
    play("Running_Animation");
    sound(LionRun1, 0.1f);
    sound(LionRun2, 0.6f);
    sound(LionRun1, 1.1f);
    sound(SkidSound, 1.6f);
    co_return;
  }
  SketingCount = 0;
  co_await seconds(0.1);
  if (act == 2) {
    play("Skateboard_1");
    co_return;
  }
  LionSpineSkeletonAnimation->set(0, "Fan_On_Head_Step_1", false);
  sound(FanInOutSound);
  sound(FanSound, 0.05f);
}

// His place

void LionSpineAnimationController::place(Vec2 anchor, Vec2 position, float scale) {
  placement().setAnchors(anchor, anchor);
  placement().setPivot(anchor);
  placement().setAnchoredPosition(position);
  placement().setScale(scale);
}

void LionSpineAnimationController::SetLionSizeDefault() {
  object().get<Canvas>()->setOrder(3);
  place({0, 0}, {100, 50}, 0.33f);
}

void LionSpineAnimationController::AdjustZorbiSizeandScale() {
  const ScreenType shape = ResolutionDetector::Instance()->screenType;
  switch (CurrentMode::Instance()->mode().lion) {
    case Mode::Lion::Elsewhere:
      return;
    case Mode::Lion::Corner:
      return SetLionSizeDefault();
    case Mode::Lion::RoomyCorner: {
      const bool isWide = shape == ScreenType::ExtraWide || shape == ScreenType::Wide;
      const float scale = shape == ScreenType::ExtraWide ? 0.38f : isWide ? 0.36f : 0.33f;
      return place({0, 0}, {isWide ? 150.f : 100.f, 50}, scale);
    }
    case Mode::Lion::AtMachine:
      object().get<Canvas>()->setOrder(5);
      return place({0.5f, 0}, {-463, 54}, 0.38f);
  }
}

void LionSpineAnimationController::OutSideScreenAnimationCall() {
  play("Exit_FS");
  sound(LionJump_Out, 0.5f);
  AnimationState = State::ExitScreen;
  once(*this, "leaveScreen", 0.5);
}

void LionSpineAnimationController::leaveScreen() {
  previousRect = placement().anchoredPosition();
  tweenX(object(), -400, 0.5);
}

void LionSpineAnimationController::InSideScreenAnimationCall() {
  killTweens(object());
  // He leaps in as he has left.
  tweenX(object(), previousRect.x, 0.5).after(0.5);
  previousRect = {1, 1};
  play("Exit_FS");
  sound(LionJump_In, 0.5f);
  AnimationState = State::InScreen;
}

void LionSpineAnimationController::leapOntoPodium(Object& top) {
  constexpr double crouching = 0.48;
  play("Exit_FS");
  sound(LionJump_Out, crouching);
  start(leap(top, crouching));
}

Sequence LionSpineAnimationController::leap(Ref<Object> top, double crouching) {
  co_await seconds(crouching);
  if (top) standOnPodium(*top, 0.52);
}

void LionSpineAnimationController::standOnPodium(const Object& top, double seconds) {
  isUp_ = true;
  ownPlace_ = placement().anchoredPosition();
  ownSize_ = placement().scale();
  const Placement& room = object().parent()->placement();
  const Affine& there = top.placement().toScreen();
  const float size = top.placement().worldScale().x / room.worldScale().x;
  const Vec3 feet = LionSpineSkeletonAnimation->placement().localPosition();
  const Vec2 place = room.fromScreen(there.apply({0, 0})) - Vec2{feet.x, feet.y} * size;
  tweenLocalPosition(object(), {place.x, place.y, 0}, seconds).ease(Ease::Linear);
  tweenScale(object(), size, seconds).ease(Ease::Linear);
}

void LionSpineAnimationController::leavePodium(double seconds) {
  if (!std::exchange(isUp_, false)) return;
  killTweens(object());
  if (seconds == 0) {
    placement().setAnchoredPosition(ownPlace_);
    return placement().setScale(ownSize_);
  }
  play("Leap_Down");
  sound(LionJump_In);
  tweenPosition(object(), ownPlace_, seconds).ease(Ease::Linear);
  tweenScale(object(), ownSize_, seconds).ease(Ease::Linear);
}

// What comes after a clip

void LionSpineAnimationController::goOn(const AnimationEntry& ended) {
  MotivationAnimRunning = false;
  // Somebody else plays his part.
  if (!object().get<Canvas>()->enabled()) return play("Idle");
  const std::string clip = ended.name;
  switch (AnimationState) {
    case State::Normal:
      return goOnNormal(clip);
    case State::Complete:
      return goOnComplete(clip);
    case State::Transacrion:
      return goOnTransition(clip);
    case State::StickerCollect:
      if (clip != "Clapping") return;
      play("Dance_Pose");
      DanceLoop = 0;
      AnimationState = State::GiftCollect;
      return;
    case State::GiftCollect:
      return clip == "Blowing_Whistle" ? play("Dance_Pose") : goOnDancing(clip);
    case State::InScreen:
      if (clip != "Exit_FS") return;
      SketingCount = 0;
      return Idle();
    case State::ExitScreen:
      return;
  }
}

void LionSpineAnimationController::goOnNormal(const std::string& ended) {
  if (isOneOf(ended,
              {"Showing_Alphabets", "Saying_No", "Saying_No_1", "Dance_Step", "Clapping", "Happy_Jumping",
               "Negative_Multiplication/Correct/Zo_Thumbs_Up", "Negative_Multiplication/Correct/Zo_Wohoo",
               "Negative_Multiplication/Correct/Zo_Yeah", "Multiplication_Pyramid/Wrong/Zo_N_Its_not_color",
               "Multiplication_Pyramid/Wrong/Zo_N_Table Jingle_01",
               "Multiplication_Step_By_Step/Zo_N_Lets_learn_to_multiply"}))
    return Idle();
  idleStep(ended);
}

void LionSpineAnimationController::idleStep(const std::string& ended) {
  if (IdelCount > 8) return;
  const bool eats = CurrentMode::Instance()->mode().lion == Mode::Lion::AtMachine;
  const int step = IdelCount++;
  if (step <= 3) return play("Idle");
  if (step == 4) return play("Idle_EB");
  if (step == 5) return play("Idle_New");
  if (step == 6 && eats) return play("Look_Food");
  const bool isDue = ended == "Idle_New";
  if (!isDue && !eats) return;
  // He goes on watching what the child holds.
  if (!isDue && isObjectiveMove) return Idle();
  IdelCount = 0;
  ShowingAlphabatsforMotivation(true);
}

void LionSpineAnimationController::goOnComplete(const std::string& ended) {
  if (ended == "Happy_Jumping")
    play("Idle");
  else if (IdelCount <= 1)
    play(IdelCount++ == 1 ? "Idle_EB" : "Idle");
  if (ended == "Blowing_Whistle") return play("Dance_Pose");
  if (isOneOf(ended, {"Clapping", "Dance_Step", "Dance_Reverse"})) return play("Dance_Loop");
  goOnDancing(ended);
}

void LionSpineAnimationController::goOnDancing(const std::string& ended) {
  if (DanceLoop > 2) {
    if (ended != "Dance_Loop") return;
    play("Dance_Loop_EB");
    DanceLoop = 0;
    return;
  }
  ++DanceLoop;
  if (isOneOf(ended, {"Dance_Pose", "Dance_Loop", "Dance_Loop_EB"})) play("Dance_Loop");
}

/// An act of three clips, the middle one several times.
void LionSpineAnimationController::loopOf(const std::string& ended, const std::string& loop, int times) {
  if (ended == loop + "_P") {
    TransitionWalkCount = 1;
    play(loop);
  } else if (ended == loop) {
    play(TransitionWalkCount++ < times ? loop : loop + "_R");
  } else if (ended == loop + "_R") {
    StopGameplayLionAudioSource();
    Idle();
  }
}

void LionSpineAnimationController::goOnTransition(const std::string& ended) {
  loopOf(ended, walk, 5);
  loopOf(ended, bus, 2);
  if (ended == "Running_Animation" || ended == "Fan_On_Head_Step_3") return Idle();
  if (ended == "Fan_On_Head_Step_1") {
    LionSpineSkeletonAnimation->set(0, "Fan_On_Head_Step_2", false);
    sound(VoiceWhileHelicopter, 0.12f);
  }
  if (ended == "Fan_On_Head_Step_2") LionSpineSkeletonAnimation->set(0, "Fan_On_Head_Step_3", false);
  if (ended == "Skateboard_1") {
    ++SketingCount;
    play("Skateboard_2");
    sound(SkateBoardSound);
  }
  if (ended == "Skateboard_2") play(SketingCount++ < 2 ? "Skateboard_2" : "Skateboard_3");
  if (ended == "Skateboard_3") {
    SketingCount = 0;
    Idle();
  }
}
