/*
 * Plays one timeline on a number and hides its object at the end. It leaves the number higher,
 * enlarged and transparent, so whoever uses it again must put those back.
 */
#include "core/motion/FloatAway.h"

#include "engine/time/Timeline.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Text.h"

using namespace engine;

void floatAway(const Ref<Object>& number, double delay) {
  const Ref<Graphic> text = number->get<Text>(), outline = number->get<Outline>();
  // Read when called, not after the delay; a number moved in between would still go to the old
  // heights.
  const float y = number->placement().localPosition().y;
  // The rise begins at 0.15 + 0.25 + 0.16 + 0.09 = 0.65 s and ends at 1.35 s along with the
  // outline's fade. The text fades from 0.85 to 1.55 s, so it goes last.
  timeline()
      .append(tweenAlpha(text, 1, 0.15))
      .join(tweenAlpha(outline, 1, 0.15))
      .join(tweenLocalY(number, y + 20, 0.15))
      .join(tweenScale(number, 1.6f, 0.15))
      .append(tweenRotation(number, 8, 0.25))
      .append(tweenRotation(number, -8, 0.16))
      .append(tweenRotation(number, 0, 0.09))
      .append(tweenLocalY(number, y + 100, 0.7).ease(Ease::InOutQuad))
      .join(tweenAlpha(outline, 0, 0.7))
      .insert(0.85, tweenAlpha(text, 0, 0.7))
      .after(delay)
      .onComplete(text->bind([number] { number->setActive(false); }));
}
