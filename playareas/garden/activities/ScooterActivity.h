#pragma once

#include "playareas/garden/activities/GardenRide.h"

/// The scooter, from the garden's end back towards the house: a push, rolling along, and look, on one foot!
/// It has its own tune.
class ScooterActivity : public GardenRide {
 protected:
  Status status() const override { return Status::ScooterActivity; }
  Sequence ride() override;
};
