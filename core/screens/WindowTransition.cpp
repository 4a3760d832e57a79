/*
 * Runs a screen's opening and closing tweens, each 0.4 long, with separate switches for the
 * backdrop's alpha and the content's slide. On closing, the object is destroyed or deactivated
 * when the slide ends, or at once if there is none.
 */
#include "core/screens/WindowTransition.h"

#include "engine/time/Tween.h"

using namespace engine;

namespace {
constexpr double slide = 0.4;
}

void WindowTransition::OnWindowSpawn() {
  if (doShowOpacityOnSpawn && imgBlackBG) tweenAlpha(imgBlackBG, 0.75f, slide);
  if (!doAnimateOnSpawn) return;
  Placement& content = WindowContent->placement();
  // Jumps to the starting height with x kept, so the tween only has to change y.
  content.setAnchoredPosition({content.anchoredPosition().x, 1200});
  tweenLocalY(WindowContent, xPosOnSpawn, slide).ease(Ease::Linear);
}

void WindowTransition::OnWindowDespawn() {
  if (doShowOpacityOnDespawn && imgBlackBG) tweenAlpha(imgBlackBG, 0, slide);
  const auto leave = [this] {
    if (RemoveOnDespawn)
      destroy(object());
    else
      object().setActive(false);
  };
  if (doAnimateOnDespawn)
    tweenLocalY(WindowContent, -1500, slide).ease(Ease::Linear).onComplete(bind(leave));
  else
    leave();
}
