#pragma once

#include "core/Engine.h"
#include "engine/animation/Skeleton.h"
#include "engine/audio/AudioClip.h"

/// Zorbi or Pemmi beside a page: points at what it says, cheers, rests for a while, and begins anew.
class OnboardingCharacters : public Component {
 public:
  Ref<engine::Skeleton> skeletonAnimation;
  /// Zorbi stands on the left; otherwise it is Pemmi, on the right.
  bool isZorbi = true;
  Asset<engine::AudioClip> laugh, yeah;

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  struct Clips;
  const Clips& clips() const;
  void play();
  void onStarted(const engine::AnimationEntry& entry);
  void onCompleted(const engine::AnimationEntry& entry);
  void onReached(const engine::AnimationEntry& entry, const std::string& event);

  int rests_ = 0;
};
