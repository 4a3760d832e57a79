#pragma once

#include "core/LiveInstance.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/Skeleton.h"
#include "engine/audio/AudioSource.h"
#include "playareas/room/RoomState.h"

/// Zorbi himself, wherever in his house he is. Whoever lets him play a clip can forget about it: when it has
/// ended he goes on by himself, breathes, blinks, greets the child, wonders, and tells his name when nobody
/// touches him for long. His instruments sound when they are at his lips.
class ZorbiRoomCharacterAnimations : public Component,
                                     public LiveInstance<ZorbiRoomCharacterAnimations>,
                                     public RoomState {
 public:
  using Clip = Asset<engine::AudioClip>;
  Ref<engine::Skeleton> ZorbiCCSkelton;
  /// Active while he is busy, and while he laughs: then he can't be tickled either.
  Ref<Object> BlockImage, BigBlockImage;
  Ref<Object> Radio;
  /// They rise from his instruments.
  Ref<engine::ParticleSystem> notes;
  /// His voice, and what he plays.
  Ref<engine::AudioSource> audioSource;
  Clip _TrumpetSound, _TrumpetSound_2, _SexophoneSound, _FluteSound, _Front_BugalSound_1, _Front_BugalSound_2;
  Clip Touch_Hi_iam_Zorbi, Touch_Hi, DoyouRemeber, IamZorbi, Laugh_bestfrd, Laugh_always;

  int ZorbiIdleAnimCounter = 0;

  /// Over what he says, or in its place.
  void PlayClip(const Clip& CurrentClip, float Delay, bool IsplayOneShot);
  /// Somebody wants something of him: he stops talking, and gives the room free if it waited for him.
  void CheckCoruotineIsRunning();
  /// Nobody has to wait until he has told his name.
  void stopMusing() {
    if (ISzorbiIDleCorutineISRunning) CheckCoruotineIsRunning();
  }
  /// Nothing of him can be tickled now: he dances or laughs.
  bool isBeyondHimself() const;

 protected:
  void onCreate() override { replaceInstance(*this); }
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  void ZorbiCompleteCallBacks(const engine::AnimationEntry& trackEntry);
  void ZorbiEventCallBacks(const engine::AnimationEntry& trackEntry, const std::string& e);
  void play(std::string_view clip, bool loop = false);
  void goOnAlone(const engine::AnimationEntry& idle);
  void goOnAtHome();
  Sequence SetIDleAnimation();
  Sequence say(Clip clip, float delay);
  void playTune(const Clip& tune);

  /// He tells his name once in each visit.
  bool IsIdealAnimationCompete = false;
  bool ISzorbiIDleCorutineISRunning = false;
  bool _FrontBugalSound1Play = true;
};
