#include "parents/panel/SettingCanvasAnimation.h"

#include "engine/time/Tween.h"

void SettingCanvasAnimation::onActive() {
  SetAlphaDown();
  start(StartAnimationDisplayCanvas());
}

void SettingCanvasAnimation::SetAlphaDown() {
  for (const Ref<engine::CanvasGroup>& part : lstCanvasObjects) {
    engine::killTweens(part);
    engine::killTweens(part->object());
    part->setAlpha(0);
    part->object().placement().setScale(0.7f);
  }
}

Sequence SettingCanvasAnimation::StartAnimationDisplayCanvas() {
  for (const Ref<engine::CanvasGroup>& part : lstCanvasObjects) {
    if (!part->object().activeSelf()) {
      // It may be switched on later.
      part->setAlpha(1);
      part->object().placement().setScale(1);
      continue;
    }
    engine::tweenAlpha(part, 1, 0.17).ease(engine::Ease::Linear);
    engine::tweenScale(part->object(), 1, 0.17).ease(engine::Ease::Linear);
    co_await engine::seconds(0.07);
  }
}
