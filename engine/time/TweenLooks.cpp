// Tweens of what is seen and heard: the component itself is the target.
#include "engine/time/TweenState.h"
#include "engine/ui/Graphic.h"

namespace engine {

namespace {

using Values = TweenProperty::Values;

constexpr TweenProperty colour{
    [](Referable& target, Values& values) {
      const Colour now = static_cast<Graphic&>(target).colour();
      values = {now.r, now.g, now.b, now.a};
    },
    [](Referable& target, const Values& values) {
      static_cast<Graphic&>(target).setColour({values[0], values[1], values[2], values[3]});
    }};
constexpr TweenProperty alpha{
    [](Referable& target, Values& values) { values = {static_cast<Graphic&>(target).colour().a}; },
    [](Referable& target, const Values& values) { static_cast<Graphic&>(target).setAlpha(values[0]); }};

}  // namespace

Tween tweenColour(Ref<Graphic> target, Colour to, double seconds) {
  return startTween(*target, colour, {to.r, to.g, to.b, to.a}, seconds);
}
Tween tweenAlpha(Ref<Graphic> target, float to, double seconds) {
  return startTween(*target, alpha, {to}, seconds);
}

}  // namespace engine
