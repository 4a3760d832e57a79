/*
 * Measures the width 0.02 after activation and, if it is above 380, fixes it there with the height
 * kept.
 */
#include "core/spare/SetSelfWidth.h"

#include "engine/time/DelayedCalls.h"
#include "engine/ui/ContentSizeFitter.h"

void SetSelfWidth::onActive() {
  ShapeAdapter::onActive();
  // Once its content has been laid out.
  engine::delayedCalls().once(0.02, bind([this] { UpdateResolution(); }));
}

void SetSelfWidth::UpdateResolution() {
  constexpr float widest = 380;
  const Ref<engine::ContentSizeFitter> fitter = object().get<engine::ContentSizeFitter>();
  const Vec2 size = placement().size();
  if (!fitter || size.x <= widest) return;
  // Off first, or the fitter could stretch the width to its content again.
  fitter->setEnabled(false);
  placement().setSize({widest, size.y});
}
