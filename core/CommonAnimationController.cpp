#include "core/CommonAnimationController.h"

#include "core/GameUIController.h"
#include "engine/time/Timeline.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace engine;

void TweenObjectKill::onInactive() {
  if (obj) killTweens(*obj);
}

namespace {
void killWhenHidden(const Ref<Object>& target) { GameUIController::Instance()->KillTweenObj(*target); }
}  // namespace

void CommonAnimationController::Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay) {
  if (!thisTransform) return;
  killWhenHidden(thisTransform);
  timeline()
      .append(tweenScale(thisTransform, 0.96f, 0.05))
      .append(tweenScaleY(thisTransform, 1.1f, 0.07))
      .insert(0.05, tweenScaleX(thisTransform, 1.07f, 0.15))
      .insert(0.12, tweenScaleY(thisTransform, 1, 0.18))
      .insert(0.2, tweenScaleX(thisTransform, 1, 0.1))
      .after(SetDelay);
}

void CommonAnimationController::Popup_Open_Delay(const Ref<Object>& thisTransform, float SetDelay,
                                                 Action<bool> callback) {
  if (thisTransform) killWhenHidden(thisTransform);
  // On this object, so that hiding the target doesn't lose the call.
  tweenTimer(object(), 0.35).after(SetDelay).onComplete(bind([callback = std::move(callback)] {
    callback(true);
  }));
}

void CommonAnimationController::Object_Shake_Move_Rotate_Animation(Object& target) {
  killWhenHidden(target);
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
  killWhenHidden(target);
  timeline()
      .append(tweenScale(target, {1.1f, 1.1f, 1}, 0.15))
      .append(tweenRotation(target, 3, 0.08))
      .append(tweenRotation(target, -3, 0.07))
      .append(tweenRotation(target, 0, 0.05))
      .join(tweenScale(target, 1, 0.15));
}

void CommonAnimationController::Object_Question_Shake_Animation(Object& target, float SetDelay) {
  killWhenHidden(target);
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
  killWhenHidden(target);
  const Ref<Graphic> graphic = isImage ? Ref<Graphic>(target.get<Image>()) : Ref<Graphic>(target.get<Text>());
  timeline()
      .append(tweenAlpha(graphic, 1, 0.6))
      .insert(0, tweenScale(target, {1.1f, 1.2f, 1}, 0.4))
      .insert(0.4, tweenScale(target, 1, 0.2));
}
