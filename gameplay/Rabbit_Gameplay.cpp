#include "gameplay/Rabbit_Gameplay.h"

#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "localisation/sound/BackgroundMusicController.h"

using namespace engine;

namespace {
// Seen from the object beside the board
constexpr Vec2 besideBoard{46, -153}, outOfView{500, -350}, holdingBoard{-20, -20}, startOfJump{-460, -48};
/// So far inside its edge, a board hides her.
constexpr float behindBoard = 220;
}  // namespace

void Rabbit_Gameplay::onCreate() { replaceInstance(*this); }

void Rabbit_Gameplay::onActive() {
  RabbitSkeletonAnimation = object().getBelow<Skeleton>(Inactive::Include);
  RabbitSkeletonAnimation->setShown(false);
  RabbitSkeletonAnimation->completed.add(this, &Rabbit_Gameplay::goOn);
  once(*this, "ResetData", 0.5);
}

void Rabbit_Gameplay::onInactive() {
  if (!RabbitSkeletonAnimation) return;
  ResetData();
  RabbitSkeletonAnimation->completed.remove(this, &Rabbit_Gameplay::goOn);
}

void Rabbit_Gameplay::play(std::string_view clip) {
  RabbitSkeletonAnimation->clear();
  RabbitSkeletonAnimation->set(0, clip, false);
}

void Rabbit_Gameplay::ResetData() {
  RabbitSkeletonAnimation->setShown(false);
  play("See_Board_Go");
  peeks = false;
  ResetPosition();
}

void Rabbit_Gameplay::ResetPosition() { tweenPosition(object(), besideBoard, 0.5); }

Sequence Rabbit_Gameplay::RabbitEntry(float time) {
  if (IsRabbitInScreen) co_return;
  IdleCount = 0;
  co_await seconds(time);
  stand(true);
  RabbitSkeletonAnimation->setShown(true);
  IsRabbitInScreen = peeks = true;
  ResetPosition();
  tweenRotation(object(), 20, 0.5);
  play("See_Board_Entry");
}

void Rabbit_Gameplay::OnRightMatch() {
  if (!std::exchange(peeks, false)) return;
  ResetPosition();
  play("See_Board_Go");
  start(playOnce(object().get<AudioSource>(), laughSound));
}

void Rabbit_Gameplay::RabbitEnterWithBoard() {
  if (std::exchange(IsRabbitInScreen, true)) return;
  BackgroundMusicController::Instance()->PlayAssetBundleSound(GoodJobCount++ % 2 ? "well done" : "Good Job",
                                                              0.2f, SoundType::motivational);
  play("Enter_With_Board");
  if (signPlace) {
    start(leanOut());
    return;
  }
  RabbitSkeletonAnimation->setShown(true);
  placement().setAnchoredPosition(holdingBoard);
  placement().setRotation(20);
}

void Rabbit_Gameplay::stand(bool beforeBoard) {
  if (!signPlace) return;
  object().parent()->setSiblingIndex(0);
  // Its place lies between the board and the tiles.
  if (beforeBoard) object().parent()->setSiblingIndex(signPlace->siblingIndex());
}

Sequence Rabbit_Gameplay::leanOut() {
  constexpr double landed = 0.35;  // in her clip she comes from above
  stand(false);
  placement().setRotation(40);
  co_await seconds(landed);
  placement().setWorldPosition(signPlace->placement().worldPosition());
  const float place = placement().anchoredPosition().x;
  placement().setAnchoredPosition({place + behindBoard, placement().anchoredPosition().y});
  RabbitSkeletonAnimation->setShown(true);
  tweenX(object(), place, 0.4).ease(Ease::OutBack);
}

void Rabbit_Gameplay::HappyJumpRabbit() {
  if (std::exchange(IsRabbitInScreen, true)) return;
  stand(true);
  RabbitSkeletonAnimation->setShown(true);
  placement().setAnchoredPosition(startOfJump);
  play("Jump_Fly");
  start(playOnce(object().get<AudioSource>(), matchJumpSound, 0.2f));
  start(playOnce(object().get<AudioSource>(), happySound, 0.5f));
}

void Rabbit_Gameplay::leave() {
  tweenRotation(object(), 0, 0.5);
  tweenPosition(object(), outOfView, 0.5).onComplete(bind([this] { hide(); }));
}

void Rabbit_Gameplay::hide() {
  IsRabbitInScreen = false;
  // The next board pushes her along.
  RabbitSkeletonAnimation->setShown(false);
  placement().setAnchoredPosition(outOfView);
}

void Rabbit_Gameplay::goOn(const AnimationEntry& ended) {
  const std::string clip = ended.name;
  if (clip == "Jump_Fly") hide();
  if (clip == "Enter_With_Board" && signPlace)
    tweenX(object(), placement().anchoredPosition().x + behindBoard, 0.5).onComplete(bind([this] {
      hide();
    }));
  else if (clip == "See_Board_Go" || clip == "Enter_With_Board")
    leave();
  if (clip == "See_Board_Entry" || clip == "See_Board_Idle_2") play("See_Board_Idle");
  if (clip != "See_Board_Idle") return;
  const bool again = IdleCount < 3;
  IdleCount = again ? IdleCount + 1 : 0;
  play(again ? "See_Board_Idle" : "See_Board_Idle_2");
}
