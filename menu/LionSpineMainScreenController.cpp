#include "menu/LionSpineMainScreenController.h"

#include "core/CurrentMode.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "menu/CharacterIntroController.h"

using namespace engine;

namespace {
constexpr std::string_view greeting = "Front_W_S_Hi";
}

void LionSpineMainScreenController::onCreate() {
  if (Instance() && Instance() != this) return destroy(object());
  takeInstance(*this);
}

void LionSpineMainScreenController::onActive() {
  isPressedAnyMode = false;
  CurrentMode::onModeChosen.add(this, &LionSpineMainScreenController::stopPlayClipWhenPressedAnyMode);
  StackManager::OnScreenStatusUpdatedEvent.add(this, &LionSpineMainScreenController::onScreenChange);
  const Ref<Skeleton> skeleton = object().get<Skeleton>();
  skeleton->completed.add(this, &LionSpineMainScreenController::goOn);
  skeleton->reached.add(this, &LionSpineMainScreenController::speak);
  if (AnimationState != State::Normal) MainScreenLionIdleAnimation();
}

void LionSpineMainScreenController::onInactive() {
  isShowIntroLionAnimation = false;
  CurrentMode::onModeChosen.remove(this, &LionSpineMainScreenController::stopPlayClipWhenPressedAnyMode);
  StackManager::OnScreenStatusUpdatedEvent.remove(this, &LionSpineMainScreenController::onScreenChange);
  const Ref<Skeleton> skeleton = object().get<Skeleton>();
  if (!skeleton) return;
  skeleton->completed.remove(this, &LionSpineMainScreenController::goOn);
  skeleton->reached.remove(this, &LionSpineMainScreenController::speak);
}

void LionSpineMainScreenController::play(std::string_view clip) {
  const Ref<Skeleton> skeleton = object().get<Skeleton>();
  skeleton->clear();
  skeleton->set(0, clip, false);
}

void LionSpineMainScreenController::MainLionWakeAnimation() {
  start(MainWakeAnimation(), "MainWakeAnimation");
}

Sequence LionSpineMainScreenController::MainWakeAnimation() {
  AnimationState = State::MainWalk;
  co_await seconds(1);
  play("Idle");
  co_await seconds(1);
  play("Idle");
  co_await seconds(1);
  play("Showing_Alphabets");
  co_await seconds(2.8);
  MainScreenLionIdleAnimation();
}

void LionSpineMainScreenController::MainScreenLionIdleAnimation() {
  IdelCount = OtherObjectCount = 0;
  AnimationState = State::MainIdle;
  play("Idle");
}

void LionSpineMainScreenController::Lion_StopIntroductionAnimation() {
  if (!std::exchange(isShowIntroLionAnimation, false)) return;
  IdelCount = 0;
  AnimationState = State::MainIdle;
  play("Idle");
}

void LionSpineMainScreenController::onTouched() {
  constexpr const char* answers[] = {"Tickled/Laugh", "Tickled/Hop", "Tickled/Twirl"};
  // He finishes his greeting, and one answer before the next.
  const std::string now = object().get<Skeleton>()->current().name;
  if (!InputController::canInput() || !isMainScreenEnable() || now == greeting || now.starts_with("Tickled/"))
    return;
  stop("MainWakeAnimation");
  AnimationState = State::MainIdle;
  play(answers[touches_++ % std::size(answers)]);
}

void LionSpineMainScreenController::goOn(const AnimationEntry& ended) {
  if (isShowIntroLionAnimation) {
    if (ended.name != greeting) return play(greeting);
    if (const auto& intros = CharacterIntroController::Instance()) intros->AgainCounterForAnimation();
    return Lion_StopIntroductionAnimation();
  }
  if (AnimationState != State::MainIdle) return;
  const int before = IdelCount++;
  if (before > 3) IdelCount = 0;
  if (before != 3) return play("Idle");
  play(++OtherObjectCount % 2 ? "Idle_EB" : "Showing_Alphabets");
}

void LionSpineMainScreenController::speak(const AnimationEntry&, const std::string& event) {
  if (!isMainScreenEnable()) return;
  const Ref<AudioSource> voice = object().get<AudioSource>();
  if (event == "Lion_Lipsing") start(playOnce(voice, LionIntrodSound));
  if (event == "Lion_Smiling") start(playOnce(voice, LionLaughSound));
}

void LionSpineMainScreenController::onScreenChange(bool, std::string) {
  if (StackManager::Instance()->isMenuInFront()) return;
  object().get<AudioSource>()->stop();
  if (!isShowIntroLionAnimation) return;
  Lion_StopIntroductionAnimation();
  if (const auto& intros = CharacterIntroController::Instance()) intros->AgainCounterForAnimation();
}

bool LionSpineMainScreenController::isMainScreenEnable() const {
  return !isPressedAnyMode && StackManager::Instance()->isMenuInFront();
}

void LionSpineMainScreenController::stopPlayClipWhenPressedAnyMode() {
  isPressedAnyMode = true;
  if (const Ref<AudioSource> voice = object().get<AudioSource>()) voice->stop();
}
