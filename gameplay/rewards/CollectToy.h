#pragma once

#include "engine/animation/Skeleton.h"
#include "gameplay/rewards/Reward.h"

/// A present for the child: a box with a toy, which goes into the collection. It opens when it is tapped, or
/// after a while by itself; balloons rise out of it, and Pemmi skates by and throws paper.
class CollectToy : public Reward {
 public:
  // Of the template
  Ref<engine::Skeleton> RabbitSpineSkeletonAnimation;
  GamePlaySounds::Clip TapGift, GiftBoxOpen, AudianceCheers, GiftConfitteSound, GiftHappySound, ToyTap;
  Ref<Object> Header, GiftBox;

  /// The box was tapped; it is an object below the one with the button.
  void giftBoxClick(Ref<Object> box);
  /// It hops for whoever can't wait to play with it.
  void onToyTouched();

 protected:
  void onActive() override;
  void onInactive() override;
  void onFirstFrame() override;
  void onPause(bool paused) override;

 private:
  /// In paper of one colour or another.
  void wrap();
  Sequence enter();
  void chooseToy();
  Sequence GiftOpenAfterFiveSeconds();
  Sequence giftBoxHint();
  Sequence ToyParticle(Ref<Object> toy);
  Sequence RabbitWithSketing();
  void skate(std::string_view clip);
  void keepToy();

  void RabbitAnimationsCompleteCallbacks(const engine::AnimationEntry& ended);
  void RabbitAnimationEventCallbacks(const engine::AnimationEntry& entry, const std::string& event);

  Ref<Object> MainBody, ToyParent, ToyObj, ClickHint;
  engine::SequenceHandle entering_, opening_, hinting_;
  /// The box can be opened; it has been.
  bool isGiftShowTital = false, isGiftBoxClicked = false;
  int Sketboard_KickCount = 0;
  /// The paper has been thrown.
  bool isCalled = false;
};
