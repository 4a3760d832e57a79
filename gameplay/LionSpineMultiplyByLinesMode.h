#pragma once

#include "core/LiveInstance.h"
#include "engine/animation/Skeleton.h"
#include "localisation/sound/PlayOnce.h"

/// A small Zorbi on a panel of the stick board, where the large one has no room. He greets the board, nods at
/// each right count, says no at a wrong drop, and looks about in between. Each board has its own; the newest
/// one is the `Instance`.
class LionSpineMultiplyByLinesMode : public Component, public LiveInstance<LionSpineMultiplyByLinesMode> {
 public:
  Ref<engine::Skeleton> LionSpineSkeletonAnimation;
  Asset<engine::AudioClip> LionNoNo;

  void Idle() { play("C_Entry"); }
  void RightAnimationCall() { play("C_Saying_Yes"); }
  void WrongAnimationCall();

 protected:
  void onCreate() override { replaceInstance(*this); }
  void onFirstFrame() override;
  void onDestroy() override;

 private:
  void play(std::string_view clip);
  void LionAnimationsCompleteCallbacks(const engine::AnimationEntry& ended);

  /// Clips since the last reaction, which begins his rounds; none before the first one.
  int IdelCount = -1;
};
