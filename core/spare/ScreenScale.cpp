/*
 * Scales the object for three shapes; the others keep their scale. At 1.44, part is 0.9.
 */
#include "core/spare/ScreenScale.h"

void ScreenScale::UpdateResolution() {
  const float part = aspectRatio() / 1.6f;
  if (shape() == ScreenType::Tall) placement().setScale({part, part, 1});
  if (shape() == ScreenType::Wide || shape() == ScreenType::Normal) placement().setScale(wideScreenScale);
}
