/*
 * Waits 3.5 s after the first frame, pops its object up from nothing and then starts an endless
 * glow. Once PopIn has run, later activations go straight to the glow.
 */
#include "core/motion/TShirt_Anim.h"

#include "core/motion/TweenObjectKill.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Timeline.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

using namespace engine;

void TShirt_Anim::onActive() {
  if (hasPoppedIn_) start(glow());
}

void TShirt_Anim::onFirstFrame() { once(*this, "PopIn", 3.5); }

void TShirt_Anim::PopIn() {
  // Something that has a size already counts as shown, so a further call changes nothing.
  if (placement().scale() != Vec3{0, 0, 0}) return;
  hasPoppedIn_ = true;
  TweenObjectKill::watch(object());
  tweenAlpha(object().get<CanvasGroup>(), 1, 0.5);
  timeline()
      .append(tweenScale(*this, 1.2f, 0.7))
      .append(tweenScale(*this, 0.95f, 0.5))
      .append(tweenScale(*this, 1.02f, 0.4))
      .append(tweenScale(*this, 1, 0.3))
      .onComplete(bind([this] {
        // The object may have been hidden by then; in that case onActive starts the glow later.
        if (active()) start(glow());
      }));
}

Sequence TShirt_Anim::glow() {
  const Ref<Image> image = object().get<Image>();
  while (true) {
    // Each fade takes 1.2 s of its wait: the glow then stays away for 1.2 s and, after its return,
    // stays for 1.4 s. One round lasts 5 s.
    tweenAlpha(image, 0, 1.2);
    co_await seconds(2.4);
    tweenAlpha(image, 1, 1.2);
    co_await seconds(2.6);
  }
}
