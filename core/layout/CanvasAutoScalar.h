#pragma once

#include "core/LiveInstance.h"
#include "engine/ui/Canvas.h"

/// Fits a canvas to the shape of the screen. The game is laid out for 1136 by 640: a wider screen shows more
/// at the sides; on a narrower one the width stays, and the canvas grows upwards. Only while Zorbi's garden
/// is open on it, in front or below a popup, the canvas is always 640 high.
class CanvasAutoScalar : public Component, public LiveInstance<CanvasAutoScalar> {
 public:
  static inline Vec2 lastReferenceResolution = engine::CanvasScaler::usualReference;
  /// From here on a screen counts as wide.
  float screenDefaultAspect = 1.775f;

  void ResetToDefaultPosition() { apply(engine::CanvasScaler::usualReference.y); }
  Vec2 GetLastReference() const { return scaler().reference(); }

 protected:
  void onCreate() override { takeInstance(*this); }
  void onFirstFrame() override { follow(); }
  void onFrame() override;
  void onSizeChange() override;

 private:
  engine::CanvasScaler& scaler() const { return *object().get<engine::CanvasScaler>(); }
  void follow();
  void apply(float height);
};
