/*
 * Plays the driver's clips one at a time and, when one ends, chooses the next, so that he never
 * stands frozen between two calls from the race. A call from outside cuts into this chain, which
 * then goes on from the new clip.
 */
#include "modes/fun/ZorbiAnimationController_CarMode.h"

#include "localisation/sound/BackgroundMusicController.h"

using ExtentionMenthods::isOneOf;

namespace {
const std::string game = "Racing_game/";
}

void ZorbiAnimationController_CarMode::onCreate() {
  // The bags are filled once, so the sound lists must be complete by now.
  collectVoices_ = BagOf(carCollectSounds);
  jumpVoices_ = BagOf(carJumpSounds);
}

void ZorbiAnimationController_CarMode::onActive() {
  object().get<engine::Skeleton>()->completed.add(
      this, &ZorbiAnimationController_CarMode::ZorbiAnimationsCompleteCallbacks);
}
void ZorbiAnimationController_CarMode::onInactive() {
  object().get<engine::Skeleton>()->completed.remove(
      this, &ZorbiAnimationController_CarMode::ZorbiAnimationsCompleteCallbacks);
}

double ZorbiAnimationController_CarMode::play(const std::string& clip, const Clip& voice) {
  const Ref<engine::Skeleton> body = object().get<engine::Skeleton>();
  body->clear();
  // Not looped: the end of the clip is what calls ZorbiAnimationsCompleteCallbacks and keeps the
  // chain going.
  body->set(0, game + clip, false);
  start(playOnce(object().get<engine::AudioSource>(), voice));
  return body->current().length;
}

double ZorbiAnimationController_CarMode::InstructionAnimation() {
  BackgroundMusicController::Instance()->PlayAssetBundleSound("Find_the_answer", 1.5f,
                                                              SoundType::motivational);
  return play("Vocal/Car_Find_the_answer");
}

void ZorbiAnimationController_CarMode::ZorbiAnimationsCompleteCallbacks(const engine::AnimationEntry& ended) {
  if (!ended.name.starts_with(game)) return;
  const std::string clip = ended.name.substr(game.size());
  if (clip == "Car_Idle") {
    play("Car_Idle_EB");
  } else if (isOneOf(clip, {"Car_Idle_EB", "Car_Drive_Stop_Break", "Car_Victory_To_Exit_Loop"})) {
    IdleAnimation();
  } else if (clip == "Car_Victrory") {
    play("Car_Victory_To_Exit_Loop", Zo_Car_Victrory_Exit_Woohoooo);
  } else if (clip != "Car_Drive") {
    play("Car_Drive");
  } else if (++IdleAnimationCount < 3) {
    play("Car_Drive_EB");
  } else {
    IdleAnimationCount = 0;
    WonderingDriveAnimation();
  }
}
