#include "menu/LionSpineMainScreenController.h"

#include "engine/audio/AudioSource.h"

using engine::Skeleton;

void LionSpineMainScreenController::onCreate() { takeInstance(*this); }

void LionSpineMainScreenController::onActive() {
  isPressedAnyMode = false;
  IdelCount = OtherObjectCount = 0;
  const Ref<Skeleton> skeleton = object().get<Skeleton>();
  skeleton->completed.add(this, &LionSpineMainScreenController::goOn);
  skeleton->set(0, "Idle", false);
}

void LionSpineMainScreenController::onInactive() {
  object().get<Skeleton>()->completed.remove(this, &LionSpineMainScreenController::goOn);
}

void LionSpineMainScreenController::goOn(const engine::AnimationEntry&) {
  std::string next = "Idle";
  const int before = IdelCount++;
  if (before == 3) next = ++OtherObjectCount % 2 ? "Idle_EB" : "Showing_Alphabets";
  if (before > 3) IdelCount = 0;
  object().get<Skeleton>()->set(0, next, false);
}

void LionSpineMainScreenController::stopPlayClipWhenPressedAnyMode() {
  if (const Ref<engine::AudioSource> voice = object().get<engine::AudioSource>()) voice->stop();
}
