#include "core/spare/LionPosition.h"

ScreenType LionPosition::classOf(float aspectRatio) {
  if (aspectRatio <= 1.3f) return ScreenType::ExtraTall;
  // Between the two limits he counts as on a tall screen already.
  return ResolutionDetector::classOf(std::max(aspectRatio, 1.4f), false);
}

void LionPosition::UpdateResolution() {
  const float aspect = aspectRatio();
  placement().setAnchoredPosition(aspect >= 2.45f ? Vec2{220, 120} : of(classOf(aspect)).xy());
}
