#include "menu/help/OnboardingConfettiSpawn.h"

#include "localisation/sound/BackgroundMusicController.h"

void OnboardingConfettiSpawn::ConfettiAnimationEvent() {
  Confetti->setActive(true);
  const Ref<BackgroundMusicController> sounds = BackgroundMusicController::Instance();
  sounds->start(sounds->PlayClip(audioClip, 0, SoundType::sfx));
}
