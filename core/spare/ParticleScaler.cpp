/*
 * Picks a scale by screen shape, then gives every descendant that same value. Shapes not named
 * here keep their present scale and pass it on.
 */
#include "core/spare/ParticleScaler.h"

namespace {

void scaleBelow(Object& object, Vec3 scale) {
  for (const Ref<Object>& child : object.children()) {
    child->placement().setScale(scale);
    scaleBelow(*child, scale);
  }
}

}  // namespace

void ParticleScaler::UpdateResolution() {
  // A ratio of 1.44 gives 0.9.
  if (shape() == ScreenType::Tall) placement().setScale(aspectRatio() / 1.6f);
  if (shape() == ScreenType::Wide || shape() == ScreenType::Normal) placement().setScale(wideScreenScale);
  scaleBelow(object(), placement().scale());
}
