#pragma once

#include "core/Engine.h"
#include "engine/audio/AudioClip.h"

/// Paper flies over a page when its animation says so.
class OnboardingConfettiSpawn : public Component {
 public:
  Ref<Object> Confetti;
  Asset<engine::AudioClip> audioClip;

  void ConfettiAnimationEvent();
};
