#include "menu/MainScreenRabbitSpine.h"

#include "core/motion/Squash.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "menu/CharacterIntroController.h"

using namespace engine;

void MainScreenRabbitSpine::onActive() {
  RabbitSkeletonAnimation = object().get<Skeleton>();
  RabbitSkeletonAnimation->completed.add(this, &MainScreenRabbitSpine::goOn);
  RabbitSkeletonAnimation->reached.add(this, &MainScreenRabbitSpine::speak);
  StackManager::OnScreenStatusUpdatedEvent.add(this, &MainScreenRabbitSpine::onScreenChange);
}

void MainScreenRabbitSpine::onInactive() {
  StackManager::OnScreenStatusUpdatedEvent.remove(this, &MainScreenRabbitSpine::onScreenChange);
  if (!RabbitSkeletonAnimation) return;
  RabbitSkeletonAnimation->completed.remove(this, &MainScreenRabbitSpine::goOn);
  RabbitSkeletonAnimation->reached.remove(this, &MainScreenRabbitSpine::speak);
}

void MainScreenRabbitSpine::play(std::string_view clip) {
  RabbitSkeletonAnimation->clear();
  RabbitSkeletonAnimation->set(0, clip, false);
}

void MainScreenRabbitSpine::startCharacterAnimation(const std::string& placeName) {
  isAtTheLeft = placeName == "Main_Left";
  placement().setAnchoredPosition({100, -700});
  once(*this, "comeIn", 0.5);
}

void MainScreenRabbitSpine::comeIn() {
  play("Entry");
  if (isAtTheLeft) {
    placement().setAnchoredPosition({40, -800});
    tweenPosition(object(), {40, -150}, 0.3).ease(Ease::OutSine);
    tweenRotation(object(), 20, 0.3).ease(Ease::OutSine);
    return;
  }
  // A child's name stands below her then.
  const bool isNamed = preferences().number("IsFirstTimeUserAdd", 0) == 1;
  placement().setAnchoredPosition({0, 0});
  placement().setScale(isNamed ? 25 / 30.f : 1);
  tweenY(object(), isNamed ? 250 : 170, 0.3).ease(Ease::OutSine);
}

/// She gives at once, and laughs when she has said what she is saying.
void MainScreenRabbitSpine::onTouched() {
  if (!InputController::canInput() || !StackManager::Instance()->isMenuInFront()) return;
  isTickled = true;
  squashRound(Ref<Object>(object()));
}

void MainScreenRabbitSpine::goOn(const AnimationEntry&) {
  if (std::exchange(isTickled, false) && currentAnimationCount < 3) return play("Tickled/Laugh");
  switch (currentAnimationCount++) {
    case 0:
      return play("Intro");
    case 1:
      return play("Entry");
    case 2:
      return endCharacterAnimation();
  }
}

void MainScreenRabbitSpine::speak(const AnimationEntry&, const std::string& event) {
  if (!StackManager::Instance()->isMenuInFront()) return;
  const Ref<AudioSource> voice = object().get<AudioSource>();
  if (event == "Rabbit_Lipsing") start(playOnce(voice, RabbitIntro));
  if (event == "Rabbit_Smiling") start(playOnce(voice, RabbitLaugh));
}

void MainScreenRabbitSpine::onScreenChange(bool, std::string) {
  if (!StackManager::Instance()->isMenuInFront()) object().get<AudioSource>()->stop();
}

void MainScreenRabbitSpine::endCharacterAnimation() {
  if (const auto& intros = CharacterIntroController::Instance()) intros->AgainCounterForAnimation();
  tweenY(object(), isAtTheLeft ? -800 : 0, 0.3).ease(Ease::InSine).onComplete(bind([this] {
    destroy(object());
  }));
}
