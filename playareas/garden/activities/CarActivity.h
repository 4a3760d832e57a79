#pragma once

#include "playareas/garden/activities/GardenRide.h"

/// The pineapple car: through the whole garden to its gate, and the horn makes everything jump.
class CarActivity : public GardenRide {
 protected:
  Status status() const override { return Status::CarActivity; }
  Sequence ride() override;
  void reset() override;

 private:
  Sequence startEngine();
};
