/*
 * Picks the stored vector that belongs to a class of screen.
 */
#include "core/layout/ShapeAdapter.h"

// The reference points into this object, so it must not outlive it.
const Vec3& ValuesByShape::of(ScreenType shape) const {
  switch (shape) {
    case ScreenType::BelowExtraTallFold6:
      return BelowExtraTallFold6;
    case ScreenType::ExtraTallFold6:
      return ExtraTallFold6;
    case ScreenType::ExtraTall:
      return ExtraTall;
    case ScreenType::Tall:
      return Tall;
    case ScreenType::NormalTall:
      return NormalTall;
    case ScreenType::Wide:
      return Wide;
    case ScreenType::ExtraWide:
      return ExtraWide;
    case ScreenType::Normal:
      // Leaves the switch, so that Normal shares its return with a value that no case names.
      break;
  }
  return Normal;
}
