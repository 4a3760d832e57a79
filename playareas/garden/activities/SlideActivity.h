#pragma once

#include "playareas/garden/GardenStateInfo.h"

/// The elephant slide: he sits down at its top, takes a breath, and down he goes.
class SlideActivity : public GardenStateInfo {
 protected:
  Status status() const override { return Status::SlideActivity; }
  Sequence visit() override;
  void reset() override;
  void onCreate() override;

 private:
  Sequence slide(double time);
  /// Puts his seat on the slide: 0 is its top, 1 its lower end.
  void putSeat(float way);

  Vec2 top_;
  bool alternateSoundForSlide = false;
};
