/*
 * Squashes a button at each tap and brings it back to rest when the hand is hidden.
 */
#include "core/motion/HandClickReviewAnimation.h"

#include "core/motion/Squash.h"
#include "engine/time/Tween.h"

void HandClickReviewAnimation::Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay) {
  if (thisTransform) squash(*thisTransform, {.95f, .15, {1.07f, .15, .27}, {1.04f, .225, .15}}, SetDelay);
}

void HandClickReviewAnimation::onInactive() {
  if (!ButtonClick) return;
  // First the tweens, then the scale, or a running tween could overwrite it. The button may stay
  // visible without the hand, so it can't rely on being hidden itself.
  engine::killTweens(*ButtonClick);
  ButtonClick->placement().setScale(1);
}
