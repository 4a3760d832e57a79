/*
 * Builds the shared timelines and returns while they run. Those that move a target first have
 * TweenObjectKill watch it, so that hiding it ends them. Within a timeline, append follows what is
 * there, join starts along with the latest tween, and insert names a second from the start. The
 * end values are absolute: a hop ends at a local height of 0 and a scale of 1, wherever the target
 * was before.
 */
#include "core/motion/CommonAnimationController.h"

#include "core/motion/Squash.h"
#include "core/motion/TweenObjectKill.h"
#include "engine/time/Timeline.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace engine;

void CommonAnimationController::Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay) {
  // Height takes 0.05 + 0.07 + 0.18 s and width 0.05 + 0.15 + 0.1 s, so both come to rest after
  // 0.3 s.
  if (thisTransform) squash(*thisTransform, {.96f, .05, {1.1f, .07, .18}, {1.07f, .15, .1}}, SetDelay);
}

void CommonAnimationController::Popup_Open_Delay(const Ref<Object>& thisTransform, float SetDelay,
                                                 Action<bool> callback) {
  // Without a target there is nothing to watch, but the callback still comes.
  if (thisTransform) TweenObjectKill::watch(*thisTransform);
  // On this object, so that hiding the target doesn't lose the call.
  tweenTimer(object(), 0.35).after(SetDelay).onComplete(bind([callback = std::move(callback)] {
    callback(true);
  }));
}

void CommonAnimationController::Object_Shake_Move_Rotate_Animation(Object& target) {
  TweenObjectKill::watch(target);
  // The wobble begins at 0.2 s, while the target still rises, and ends at 0.5 s. The fall starts
  // at 0.52 s and takes 0.35 s, so everything is over after 0.87 s.
  timeline()
      .append(tweenLocalY(target, 20, 0.3).ease(Ease::InQuad))
      .insert(0, tweenScale(target, {1.1f, 1.1f, 1}, 0.2))
      .insert(0.2, tweenRotation(target, 3, 0.11))
      .insert(0.31, tweenRotation(target, -3, 0.11))
      .insert(0.42, tweenRotation(target, 0, 0.08))
      .insert(0.52, tweenLocalY(target, 0, 0.35).ease(Ease::OutQuad))
      .insert(0.52, tweenScale(target, 1, 0.35));
}

void CommonAnimationController::Object_Shake_Rotate_Animation(Object& target) {
  TweenObjectKill::watch(target);
  // The join lets the target shrink during the last turn: both begin at 0.15 + 0.08 + 0.07 = 0.3
  // s, and the scale is back at 0.45 s.
  timeline()
      .append(tweenScale(target, {1.1f, 1.1f, 1}, 0.15))
      .append(tweenRotation(target, 3, 0.08))
      .append(tweenRotation(target, -3, 0.07))
      .append(tweenRotation(target, 0, 0.05))
      .join(tweenScale(target, 1, 0.15));
}

void CommonAnimationController::Object_Question_Shake_Animation(Object& target, float SetDelay) {
  TweenObjectKill::watch(target);
  // The first turn takes a thousandth of a second, practically a jump, so that the swing starts
  // from -3 degrees. From 0.45 s on, turn, scale and height return together and end at 0.6 s, plus
  // the delay.
  timeline()
      .append(tweenRotation(target, -3, 0.001))
      .join(tweenLocalY(target, 5, 0.15))
      .join(tweenScale(target, {1.07f, 1.07f, 1}, 0.23))
      .insert(0.001, tweenRotation(target, 3, 0.15))
      .insert(0.15, tweenRotation(target, -3, 0.15))
      .insert(0.3, tweenRotation(target, 3, 0.15))
      .insert(0.45, tweenRotation(target, 0, 0.15))
      .insert(0.45, tweenScale(target, 1, 0.15))
      .insert(0.45, tweenLocalY(target, 0, 0.15))
      .after(SetDelay);
}

void CommonAnimationController::Text_Object_Scale_Fading_Animation(Object& target, bool isImage) {
  TweenObjectKill::watch(target);
  // `isImage` must fit the component that the target has. The fade starts from the present alpha,
  // so it shows nothing on a graphic that is opaque already.
  const Ref<Graphic> graphic = isImage ? Ref<Graphic>(target.get<Image>()) : Ref<Graphic>(target.get<Text>());
  timeline()
      .append(tweenAlpha(graphic, 1, 0.6))
      .insert(0, tweenScale(target, {1.1f, 1.2f, 1}, 0.4))
      .insert(0.4, tweenScale(target, 1, 0.2));
}
