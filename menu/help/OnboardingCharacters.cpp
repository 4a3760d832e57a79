#include "menu/help/OnboardingCharacters.h"

#include "engine/time/Tween.h"
#include "localisation/sound/BackgroundMusicController.h"

using namespace engine;

struct OnboardingCharacters::Clips {
  const char *point, *pointing, *pointed, *yeah, *yeahed, *rest;
};

const OnboardingCharacters::Clips& OnboardingCharacters::clips() const {
  static constexpr Clips zorbi = {"Impact/Zo_N_Point", "Impact/Zo_N_Point_Loop", "Impact/Zo_N_Point_R",
                                  "Impact/Zo_N_Yeah",  "Impact/Zo_N_Yeah_R",     "Idle"};
  static constexpr Clips pemmi = {"Impact/PM_N_Point_Flip",   "Impact/PM_N_Point_Loop_Flip",
                                  "Impact/PM_N_Point_R_Flip", "Impact/PM_N_Yeah_Flip",
                                  "Impact/PM_N_Yeah_R_Flip",  "Impact/PM_N_Idle"};
  return isZorbi ? zorbi : pemmi;
}

void OnboardingCharacters::onActive() {
  skeletonAnimation->started.add(this, &OnboardingCharacters::onStarted);
  skeletonAnimation->completed.add(this, &OnboardingCharacters::onCompleted);
  skeletonAnimation->reached.add(this, &OnboardingCharacters::onReached);
  play();
}

void OnboardingCharacters::onInactive() {
  skeletonAnimation->started.remove(this, &OnboardingCharacters::onStarted);
  skeletonAnimation->completed.remove(this, &OnboardingCharacters::onCompleted);
  skeletonAnimation->reached.remove(this, &OnboardingCharacters::onReached);
}

void OnboardingCharacters::play() {
  rests_ = 0;
  const Clips& own = clips();
  skeletonAnimation->set(0, own.point, false);
  for (const char* next : {own.pointing, own.pointed, own.yeah, own.yeah, own.yeahed})
    skeletonAnimation->add(0, next, false);
  skeletonAnimation->add(0, own.rest, true);
}

void OnboardingCharacters::onStarted(const AnimationEntry& entry) {
  const Ref<BackgroundMusicController> sounds = BackgroundMusicController::Instance();
  if (entry.name == clips().point) sounds->start(sounds->PlayClip(yeah, 0, SoundType::sfx));
}

void OnboardingCharacters::onCompleted(const AnimationEntry& entry) {
  const Ref<BackgroundMusicController> sounds = BackgroundMusicController::Instance();
  if (entry.name == clips().pointed) sounds->start(sounds->PlayClip(laugh, 0, SoundType::sfx));
  if (entry.name == clips().rest && ++rests_ > 3) play();
}

void OnboardingCharacters::onReached(const AnimationEntry&, const std::string& event) {
  if (event != "Scale") return;
  const Ref<Object> place = object().parent();
  tweenScale(place, 1.1f, 0.25).ease(Ease::Linear).onComplete(bind([place] {
    tweenScale(place, 1, 0.25).ease(Ease::Linear).after(1);
  }));
}
