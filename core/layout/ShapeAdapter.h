#pragma once

#include "core/layout/ResolutionDetector.h"

/// Base of what fits its object to the shape of the screen: on the first frame, and whenever the shape
/// changes while it is active.
class ShapeAdapter : public Component {
 protected:
  virtual void UpdateResolution() = 0;

  void onActive() override {
    ResolutionDetector::OnResolutionChangedEvent.add(this, &ShapeAdapter::onResolutionChanged);
  }
  void onInactive() override {
    ResolutionDetector::OnResolutionChangedEvent.remove(this, &ShapeAdapter::onResolutionChanged);
  }
  void onFirstFrame() override { UpdateResolution(); }

  static ScreenType shape() { return ResolutionDetector::Instance()->screenType; }
  static float aspectRatio() { return ResolutionDetector::Instance()->AspectRatio; }

 private:
  void onResolutionChanged(Vec2) { UpdateResolution(); }
};

/// A place or a scale for each shape of the screen.
struct ValuesByShape {
  Vec3 BelowExtraTallFold6, ExtraTallFold6, ExtraTall, Tall, NormalTall, Normal, Wide, ExtraWide;

  const Vec3& of(ScreenType shape) const;
};
