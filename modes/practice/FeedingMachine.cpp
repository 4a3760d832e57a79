#include "modes/practice/FeedingMachine.h"

#include "core/ExtentionMenthods.h"
#include "core/effects/ParticleSpawner.h"
#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "gameplay/GamePlaySounds.h"
#include "gameplay/LionSpineAnimationController.h"

using namespace engine;

namespace {
/// From one place on the belt to the next, and the height at which food stands there.
constexpr float step = 200, beltHeight = 400;
/// Between Zorbi and what is thrown to him, which flies before his face.
constexpr int beforeZorbi = 6;
}  // namespace

void FeedingMachine::onActive() { start(blink()); }

void FeedingMachine::onFirstFrame() {
  ExtentionMenthods::Shuffle(Vegies);
  for (count = 0; count < 3; ++count) show(*food(static_cast<int>(count) + 1), count);
}

void FeedingMachine::show(Object& food, std::size_t picture) const {
  const Ref<Image> image = food.get<Image>();
  image->setPicture(Vegies[picture]);
  image->setNativeSize();
}

bool FeedingMachine::servesGreens() const { return food(1)->get<Image>()->picture() == greens; }

// Its face

void FeedingMachine::onFrame() {
  constexpr float reach = 9, quickness = 10;
  const Ref<Object> pupils = part("Eyes/Pupils");
  Vec2 goal;
  if (watched_) {
    const Vec2 way = part("Eyes")->placement().fromScreen(watched_->placement().toScreen().apply({0, 0}));
    goal = way * (reach / std::max(reach, way.length()));
  }
  const Vec2 now = pupils->placement().anchoredPosition();
  const float share = std::min(1.f, quickness * engine::clock().frameLength());
  pupils->placement().setAnchoredPosition(now + (goal - now) * share);
}

Sequence FeedingMachine::blink() {
  const Ref<Object> lids = part("Eyes/Lids");
  const Wait open = seconds(3.7), closed = seconds(0.12);
  while (true) {
    co_await open;
    lids->setActive(true);
    co_await closed;
    lids->setActive(false);
  }
}

void FeedingMachine::onPartClick(Ref<Object> part) {
  if (!InputController::canInput() || isOn()) return;
  CommonAnimationController::Instance()->Object_Shake_Rotate_Animation(*part);
  const Ref<GamePlaySounds> sounds = GamePlaySounds::Instance();
  sounds->start(sounds->PlayClip(sounds->ObjShowSound, 0));
}

// A right answer

void FeedingMachine::switchOn() {
  tweenRotation(part("Lever"), 70, 0.2).ease(Ease::OutBack);
  part("LampOn")->setActive(true);
  effect("steam", *part("Chimney"), {0, 30}, true);
}

void FeedingMachine::switchOff() {
  tweenRotation(part("Lever"), 0, 0.4).ease(Ease::OutBack);
  part("LampOn")->setActive(false);
}

void FeedingMachine::StartMoveAnimationCallBack() {
  const auto scroll = [this](float x) {
    Rect window = _movingMachinePart->window();
    window.x = x;
    _movingMachinePart->setWindow(window);
  };
  tweenNumber(lastXOffset, offset, 1, bind(scroll));
  for (const char* roller : {"RollerLeft", "RollerRight"})
    tweenRotation(FoodContainer->parent()->child(roller), 600, 1, Turn::AsWritten).relative();
  MoveGearOnRight();
}

void FeedingMachine::MoveGearOnRight() {
  // They have 10, 8 and 6 teeth, and each drives the next.
  tweenRotation(Gear1, 90, 1, Turn::AsWritten).relative();
  tweenRotation(Gear2, -112.5f, 1, Turn::AsWritten).relative();
  tweenRotation(Gear3, 150, 1, Turn::AsWritten).relative();
}

Sequence FeedingMachine::AnimateMachineandZorbiforFood() {
  calmDown();
  StartMoveAnimationCallBack();
  tweenScaleY(part("Teeth"), 1.5f, 0.125).loops(8, Loop::ThereAndBack);
  const Ref<Object> first = food(1);
  for (int place = 1; place <= 3; ++place) tweenX(food(place), step * static_cast<float>(place - 2), 1);
  co_await seconds(1);
  first->setName("pos0");
  food(2)->setName("pos1");
  food(3)->setName("pos2");
  first->setName("pos3");
  co_await throwToZorbi(first);
  switchOff();

  count = (count + 1) % Vegies.size();
  first->get<Canvas>()->setOverridesSorting(false);
  first->placement().setAnchoredPosition({2 * step, beltHeight});
  first->placement().setRotation(0);
  show(*first, count);
  tweenScale(first, 1, 0.3).ease(Ease::OutBack);
}

Sequence FeedingMachine::throwToZorbi(Ref<Object> food) {
  // The pad gives way under it and shoots up again.
  const Ref<Object> pad = FoodContainer->parent()->child("Pad");
  const float rest = pad->placement().anchoredPosition().y;
  tweenY(pad, rest - 12, 0.2);
  tweenY(food, beltHeight - 12, 0.2);
  tweenScaleY(food, 0.7f, 0.2).ease(Ease::Linear);
  co_await seconds(0.2);
  tweenY(pad, rest, 0.3).ease(Ease::OutBack, 4);
  tweenScaleY(food, 1.2f, 0.1).ease(Ease::Linear);
  co_await seconds(0.1);

  food->get<Canvas>()->setOrder(beforeZorbi);
  food->get<Canvas>()->setOverridesSorting(true);
  lionMouth->placement().setAnchoredPosition(
      FoodContainer->placement().fromScreen(LionSpineAnimationController::Instance()->mouth()));
  // It stands on its foot: half of it lies above the place where it is.
  constexpr float inHisMouth = 0.5f;
  const Vec2 goal =
      lionMouth->placement().anchoredPosition() - Vec2{0, inHisMouth / 2 * food->placement().size().y};
  tweenX(food, goal.x, 0.5).ease(Ease::Linear);
  tweenY(food, std::max(goal.y, beltHeight) + 130, 0.22).ease(Ease::OutQuad);
  tweenY(food, goal.y, 0.28).after(0.22).ease(Ease::InQuad);
  tweenScale(food, inHisMouth, 0.5).ease(Ease::InQuad);
  co_await seconds(0.5);
  tweenY(food, lionMouth->placement().anchoredPosition().y, 0.2);
  co_await tweenScale(food, 0, 0.2).end();
  co_await seconds(0.3);
}

// A wrong one

void FeedingMachine::shake(const Ref<Object>& part) {
  const Vec2 rest = part->placement().anchoredPosition();
  shaking_.push_back({shakePosition(part, {5, 5, 0}, 1, 10, 90, Fade::None), part, rest});
}

void FeedingMachine::calmDown() {
  for (Shaking& one : shaking_) {
    if (!one.tween.running()) continue;
    one.tween.kill();
    one.part->placement().setAnchoredPosition(one.rest);
  }
  shaking_.clear();
}

void FeedingMachine::ShakeMachineOnWrong(const std::vector<Ref<Object>>& board) {
  calmDown();
  for (const Ref<Object>& part : {EntireMachine, food(1), food(2)}) shake(part);
  for (const Ref<Object>& part : board) shake(part);
  for (const Ref<Object>& gear : {Gear1, Gear2}) punchRotation(gear, {0, 0, 45}, 1, 5, 0.5f);
}
