#pragma once

#include "core/LiveInstance.h"
#include "engine/animation/Skeleton.h"
#include "localisation/sound/PlayOnce.h"

/// Pemmi beside the board. She peeks in when the child does well and leaves laughing, or comes for a moment
/// with a jump or a sign. Each board has its own; the newest one is the `Instance`.
class Rabbit_Gameplay : public Component, public LiveInstance<Rabbit_Gameplay> {
 public:
  Asset<engine::AudioClip> matchJumpSound, happySound, laughSound;
  /// Where she leans out from behind the board with her sign when there is no room for it on the right.
  Ref<Object> signPlace;
  /// In view or on her way; no other entry begins.
  bool IsRabbitInScreen = false;

  /// The mode runs it.
  Sequence RabbitEntry(float time);
  /// Ends a visit that began with RabbitEntry.
  void OnRightMatch();
  void RabbitEnterWithBoard();
  void HappyJumpRabbit();
  void ResetPosition();
  void ResetData();  // called by name too

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  void play(std::string_view clip);
  void goOn(const engine::AnimationEntry& ended);
  /// Before the board or behind it, where she has a place there.
  void stand(bool beforeBoard);
  /// From behind the board's left edge, with her sign.
  Sequence leanOut();
  void leave();
  void hide();

  Ref<engine::Skeleton> RabbitSkeletonAnimation;
  bool peeks = false;  // since RabbitEntry
  int GoodJobCount = 0, IdleCount = 0;
};
