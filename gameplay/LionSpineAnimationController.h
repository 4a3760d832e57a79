#pragma once

#include "core/LiveInstance.h"
#include "engine/animation/Skeleton.h"
#include "gameplay/ShuffledBag.h"
#include "localisation/sound/PlayOnce.h"

/// Zorbi beside the board. He breathes and now and then encourages, cheers at right answers, kindly says no
/// at wrong ones, dances when a board is solved, and has an act of his own while the next one comes.
///
/// What follows a clip depends on `AnimationState`: see `goOn`.
class LionSpineAnimationController : public Component, public LiveInstance<LionSpineAnimationController> {
 public:
  using Clip = Asset<engine::AudioClip>;

  // Of the template
  Ref<engine::Skeleton> LionSpineSkeletonAnimation;
  Clip JumpSound, LionNoNo, NoNO_4, WohooSound, ClapSound, WhistleSound;
  Clip FanInOutSound, FanSound, VoiceWhileHelicopter, LionRun1, LionRun2, SkidSound, SkateBoardSound,
      Zorbi_Transition_Jump_Walk_Sound, LionJump_Out, LionJump_In;
  Clip SolveThePuzzleSound, Yumm, Delicious_Lick;

  /// The child holds a tile.
  bool isObjectiveMove = false;
  /// He may speak while he encourages. Modes set it, and it stays until the visit ends.
  bool allowmotivation = false;
  /// How long boards take to slide.
  float LionTransationTime = 2.5f;

  void Idle();
  /// The present clip goes on, and then he idles, whatever he had celebrated.
  void ResetIdleLoop();

  // Answers
  void HappyJump(bool LevelComplete);
  void WrongAnimationCall();
  /// Also says something nice; gives the length of the clip.
  float NewLionCorrectAnimation();
  void MotivateAnimation(int count);
  void LionWhistle();

  // What to do in a mode; the mode runs the sequences. Some say a clip that the mode chooses, or none.
  Sequence SolveThePuzzle();
  Sequence HelpMeSolveThePuzzle_WordProblem();
  Sequence PyramidModeInstructionAnimation();
  Sequence BingoModeInstructionAnimation();
  Sequence MultiplicationCarryModeInstructionAnimation();
  Sequence MultiplicationPuzzleModeInstructionAnimation(Clip instructionSound);
  Sequence TileCrashModeInstructionAnimation(Clip instructionSound);
  Sequence MultiplicationMatchInstructionAnimation();

  // Answers in single modes
  /// Of the pyramid; gives the length of the clip.
  float NewLionWrongAnimation();
  void MultiplicationMatchWrongAnimation();
  void PlayMultiplicationMatchCelebration();
  /// At the feeding machine he looks, eats, licks his lips and dances. Greens he only likes once he has tried
  /// them.
  void Look_Towards_Food(bool LevelComplete, bool isGreens = false);
  /// Where food is thrown, in layout units on the screen.
  Vec2 mouth() const;
  /// A cheer, a jump, thumbs up, in turn; each ends in a dance.
  Sequence Random_HappyJump();
  Sequence ObjectiveMotivationSound();
  void PlayDanceReverse();

  // Rewards
  void StickerCollect();
  void GiftCollect();
  Sequence GoodJobAnimation();

  // New boards; the caller runs the sequences
  Sequence LionTransation(bool isDancing, bool isNewTransition);
  Sequence ShowingAlphabats(float time);
  Sequence ShowingAlphabatsforMotivationSound(float time);
  void ShowingAlphabatsforMotivation(bool isSPlayAudio);

  // His place
  void OutSideScreenAnimationCall();
  void InSideScreenAnimationCall();
  void AdjustZorbiSizeandScale();
  void SetLionSizeDefault();
  /// To be celebrated he leaps onto a podium, with his feet where this object is and in its size, and later
  /// back to his place.
  void leapOntoPodium(Object& top);
  void standOnPodium(const Object& top, double seconds = 0);
  void leavePodium(double seconds);
  bool isOnPodium() const { return isUp_; }

  void StopGameplayLionAudioSource();
  void leaveScreen();  // called by name

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  enum class State { Normal, Complete, Transacrion, StickerCollect, GiftCollect, InScreen, ExitScreen };

  void play(std::string_view clip);
  void sound(const Clip& clip, float delay = 0);
  void speakMotivation();
  void place(Vec2 anchor, Vec2 position, float scale);
  Sequence leap(Ref<Object> top, double crouching);
  Sequence praise(std::string clip);
  Sequence instruct(std::string clip, std::string voice = {}, Clip instructionSound = nullptr);
  Sequence Eat_Healthy_Food(bool isGreens);
  Sequence Eat_Yummy();
  void onSizeOfScreen(Vec2) { AdjustZorbiSizeandScale(); }

  // What comes after a clip, by state
  void goOn(const engine::AnimationEntry& ended);
  void goOnNormal(const std::string& ended);
  void idleStep(const std::string& ended);
  void goOnComplete(const std::string& ended);
  void goOnDancing(const std::string& ended);
  void goOnTransition(const std::string& ended);
  void loopOf(const std::string& ended, const std::string& loop, int times);

  State AnimationState = State::Normal;
  int IdelCount = 0, DanceLoop = 0, MotivationCountForSound = 0;
  int LionTransationCount = 0, LionTransationCount_New = 0, SketingCount = 0, TransitionWalkCount = 0;
  int WrongAnim = 0, WrongAnimCount = 0, happyJump = 0;
  bool MotivationAnimRunning = false;
  ShuffledBag correctAnimations{{"Negative_Multiplication/Correct/Zo_Thumbs_Up",
                                 "Negative_Multiplication/Correct/Zo_Wohoo",
                                 "Negative_Multiplication/Correct/Zo_Yeah"}};
  ShuffledBag matchWrongAnimations{{"Multiplication_Pyramid/Wrong/Zo_N_Its_not_color",
                                    "Multiplication_Pyramid/Wrong/Zo_N_Table Jingle_01", "Saying_No_1"}};
  ShuffledBag motivationSounds{{"Nice", "Superb", "Great", "Perfect!"}};
  Vec2 previousRect{1, 1};
  bool isUp_ = false;
  /// Where he stands when he is not up there, and how large.
  Vec2 ownPlace_;
  Vec3 ownSize_;
};
