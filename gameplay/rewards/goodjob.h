#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/ui/PointerEvent.h"
#include "gameplay/rewards/Reward.h"

/// A feast on the jungle's stage for somebody who has solved a few rounds: Zorbi hops onto the highest
/// podium, a banner says "Good job", Pemmi dances in, fireworks go up, and balloons can be popped.
class goodjob : public Reward {
 public:
  // Of the template
  Ref<engine::Skeleton> RabbitSpineSkeletonAnimation;
  GamePlaySounds::Clip BeforeGoodJobSound, FireWork, balloonTap;
  /// A copy stays where a balloon was.
  Ref<Object> balloonParticles;
  Ref<Object> handClickAnimation;
  /// The child's feasts, with this one.
  int helpShowCount = 0;

  void onBallonClicked(Ref<Object> balloon);
  /// A finger pops a balloon by touching it, not by letting go.
  void onBalloonTouched(engine::PointerEvent& event) { onBallonClicked(event.receiver); }
  void onPopperTouched(engine::PointerEvent& event);
  void onFriendTouched(engine::PointerEvent& event);
  void startHandClickAnimation();  // called by name

 protected:
  void onActive() override;
  void onInactive() override;
  Sequence music() override;
  void OnNextButtonClicked() override;

 private:
  void OnGameStart();
  Sequence StartAnimation();
  Sequence GoodJobDance();
  Sequence RabbitMoveAfterGoodJOb();
  void RabbitAnimationsCompleteCallbacks(const engine::AnimationEntry& ended);
  void dance(std::string_view clip, bool loops = false);
  /// In a loop, from the screen's own source.
  void PlayClip1(const GamePlaySounds::Clip& clip);
  /// Zorbi keeps his place on the podium.
  void onResolutionChanged(Vec2);

  Ref<Object> board_, GoodJob;
  int rabbitdance = 0;
};

/// On a picture with English words: other languages see one without.
class ChangeGoodJobImage : public Component {
 public:
  Asset<engine::Picture> imgWithEmojo;

 protected:
  void onActive() override;
};
