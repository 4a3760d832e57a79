#include "core/motion/Squash.h"

#include "core/motion/TweenObjectKill.h"
#include "engine/time/Timeline.h"

using namespace engine;

void squash(Object& target, const Squash& how, double delay) {
  TweenObjectKill::watch(target);
  const auto& [pressed, seconds, height, width] = how;
  // In a row that runs from right to left, a button is turned round as the row is.
  const float side = target.placement().scale().x < 0 ? -1 : 1;
  timeline()
      .append(tweenScale(target, {pressed * side, pressed, pressed}, seconds))
      .append(tweenScaleY(target, height.scale, height.seconds))
      .append(tweenScaleY(target, 1, height.back))
      .insert(seconds, tweenScaleX(target, side * width.scale, width.seconds))
      .insert(seconds + width.seconds, tweenScaleX(target, side, width.back))
      .after(delay);
}

void squashRound(const Ref<Object>& target, double delay) {
  if (target) squash(*target, {.96f, .05, {1.12f, .07, .18}, {1.2f, .15, .1}}, delay);
}
