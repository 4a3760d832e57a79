#pragma once

#include "core/LiveInstance.h"
#include "localisation/sound/PlayOnce.h"

/// The sounds that all modes share.
class GamePlaySounds : public Component, public LiveInstance<GamePlaySounds> {
 public:
  using Clip = Asset<engine::AudioClip>;
  Ref<engine::AudioSource> thisAudioSource;
  /// Something appears.
  Clip ObjShowSound;
  // A tile is taken, placed right, placed wrong
  Clip ObjPickStart, ObjPickRightPlace, ObjPickWrongPlace;
  /// A group to count opens.
  Clip ObjLearningShowScreen;
  /// A board is solved; some rounds end with one of the others as well.
  Clip TaskCompleteboardsurrounding, TaskCompleteTone, CrowdCheerYayyy;

  /// The caller runs it.
  Sequence PlayClip(Clip CurrentClip, float Delay) { return playOnce(thisAudioSource, CurrentClip, Delay); }

 protected:
  void onCreate() override;
};
