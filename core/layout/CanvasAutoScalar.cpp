#include "core/layout/CanvasAutoScalar.h"

#include "core/layout/FillImageCover.h"
#include "core/screens/PackedScreens.h"
#include "engine/platform/Device.h"
#include "engine/platform/Window.h"

using namespace engine;

void CanvasAutoScalar::onFrame() {
  // The garden scrolls, and is laid out for this height, also below a popup.
  if (object().child(gardenScreen))
    ResetToDefaultPosition();
  else
    follow();
}

void CanvasAutoScalar::follow() {
  const bool isTinyWindow = device::isMultiWindow() && device::isPictureInPicture();
  const float lowestAspect = isTinyWindow ? 1.2f : 1.05f;
  const Vec2 screen = window().size(), usual = CanvasScaler::usualReference;
  const float aspect = std::max(screen.x / screen.y, lowestAspect);
  if (aspect >= screenDefaultAspect)
    apply(usual.y);
  else if (aspect <= lowestAspect && !isTinyWindow)
    apply(810);  // there are bars, and what lies between them is wider
  else
    apply(usual.x / aspect);
}

void CanvasAutoScalar::apply(float height) {
  lastReferenceResolution = {CanvasScaler::usualReference.x, height};
  scaler().setReference(lastReferenceResolution);
}

// In the same frame, so that no picture shows a gap.
void CanvasAutoScalar::onSizeChange() { FillImageCover::RefreshAllFillImageCovers(); }
