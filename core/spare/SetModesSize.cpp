/*
 * Scales the board by the detected screen shape, on activation and once more 0.05 after the first
 * frame.
 */
#include "core/spare/SetModesSize.h"

#include "engine/time/DelayedCalls.h"

void SetModesSize::onActive() {
  UpdateResolution();
  ShapeAdapter::onActive();
}

// Whoever has made the mode puts it to its full size first.
void SetModesSize::onFirstFrame() {
  engine::delayedCalls().once(0.05, bind([this] { UpdateResolution(); }));
}

void SetModesSize::UpdateResolution() {
  const Ref<ResolutionDetector> screen = ResolutionDetector::Instance();
  // Both modes must hold at once. Only the two Fold6 shapes look at this: they then keep full size
  // instead of 0.7 or 0.9.
  const bool isTinyWindow = screen->isInMultiWindowMode() && screen->isInPictureInPictureMode();
  const auto scale = [&] {
    switch (screen->screenType) {
      case ScreenType::BelowExtraTallFold6:
        // The 1 becomes a float here, as all returns of the lambda must have one type.
        return isTinyWindow ? 1 : 0.7f;
      case ScreenType::ExtraTallFold6:
        return isTinyWindow ? 1 : 0.9f;
      case ScreenType::ExtraTall:
      case ScreenType::Tall:
        return 0.8f;
      case ScreenType::Wide:
      case ScreenType::Normal:
      case ScreenType::NormalTall:
        return 0.85f;
      case ScreenType::ExtraWide:
        break;
    }
    return 1.f;
  };
  placement().setScale(scale());
}
