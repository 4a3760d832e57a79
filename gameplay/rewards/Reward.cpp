#include "gameplay/rewards/Reward.h"

#include "engine/time/Tween.h"
#include "gameplay/GamePlayUI.h"
#include "localisation/sound/BackgroundMusicController.h"

using namespace engine;

void Reward::onActive() {
  GamePlayUI::onMusicChangeEvent.add(this, &Reward::onMusicChangeEvent);
  GamePlayUI::OnNextClickedEvent.add(this, &Reward::OnNextButtonClicked);
  if (newLogo) newLogo->placement().setScale(0);
}

void Reward::onInactive() {
  killTweens(object());
  GamePlayUI::onMusicChangeEvent.remove(this, &Reward::onMusicChangeEvent);
  GamePlayUI::OnNextClickedEvent.remove(this, &Reward::OnNextButtonClicked);
}

Sequence Reward::music() { return BackgroundMusicController::Instance()->ToyStickerStampBackgroundMusic(); }

void Reward::onMusicChangeEvent() {
  // Once: the next board has its own.
  GamePlayUI::onMusicChangeEvent.remove(this, &Reward::onMusicChangeEvent);
  start(music());
}

void Reward::open() {
  // Some rounds lock their tiles for good when they are solved.
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
}

void Reward::PlayClip(const GamePlaySounds::Clip& clip, float delay) {
  start(playOnce(thisAudioSource, clip, delay));
}

void Reward::scaleLogo(float scale) {
  if (newLogo) tweenScale(newLogo, scale, 0.25).ease(Ease::Linear);
}
