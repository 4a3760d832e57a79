#include "gameplay/LionSpineMultiplyByLinesMode.h"

void LionSpineMultiplyByLinesMode::onFirstFrame() {
  LionSpineSkeletonAnimation->completed.add(this,
                                            &LionSpineMultiplyByLinesMode::LionAnimationsCompleteCallbacks);
}

void LionSpineMultiplyByLinesMode::onDestroy() {
  if (LionSpineSkeletonAnimation)
    LionSpineSkeletonAnimation->completed.remove(
        this, &LionSpineMultiplyByLinesMode::LionAnimationsCompleteCallbacks);
}

void LionSpineMultiplyByLinesMode::play(std::string_view clip) {
  LionSpineSkeletonAnimation->clear();
  LionSpineSkeletonAnimation->set(0, clip, false);
  IdelCount = 0;
}

void LionSpineMultiplyByLinesMode::WrongAnimationCall() {
  play("Saying_No_1");
  start(playOnce(object().get<engine::AudioSource>(), LionNoNo));
}

void LionSpineMultiplyByLinesMode::LionAnimationsCompleteCallbacks(const engine::AnimationEntry&) {
  if (IdelCount < 0) return;
  // Up to the board once, then eight breaths.
  const int before = IdelCount;
  play(before == 0 ? "C_Look_Up" : "C_Entry_Idle");
  IdelCount = (before + 1) % 9;
}
