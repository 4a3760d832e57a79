#include "core/motion/Squash.h"

#include "core/motion/TweenObjectKill.h"
#include "engine/time/Timeline.h"

using namespace engine;

void squash(Object& target, const Squash& how, double delay) {
  TweenObjectKill::watch(target);
  const auto& [pressed, seconds, height, width] = how;
  timeline()
      .append(tweenScale(target, pressed, seconds))
      .append(tweenScaleY(target, height.scale, height.seconds))
      .append(tweenScaleY(target, 1, height.back))
      .insert(seconds, tweenScaleX(target, width.scale, width.seconds))
      .insert(seconds + width.seconds, tweenScaleX(target, 1, width.back))
      .after(delay);
}

void squashRound(const Ref<Object>& target, double delay) {
  if (target) squash(*target, {.96f, .05, {1.12f, .07, .18}, {1.2f, .15, .1}}, delay);
}
