/*
 * Waits 0.1 after activation, then tweens to NewPos or to scale 1. Deactivation restores the old
 * values for the next showing.
 */
#include "core/spare/OnBoardAnimation.h"

#include "engine/time/Tween.h"

using namespace engine;

Sequence OnBoardAnimation::Set_Animation() {
  co_await seconds(0.1);
  if (isPosAnim)
    tweenPosition(object(), NewPos.xy(), FirstTab ? 0.2 : 0.3).ease(Ease::Linear);
  else
    tweenScale(object(), 1, 0.4).ease(Ease::OutBack);
}

void OnBoardAnimation::Set_Back() {
  // Comes first, or a running tween could overwrite the values restored below.
  killTweens(object());
  if (isPosAnim)
    placement().setAnchoredPosition(OldPos.xy());
  else
    placement().setScale(OldScale);
}
