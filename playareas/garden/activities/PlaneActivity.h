#pragma once

#include "playareas/garden/GardenStateInfo.h"
#include "playareas/garden/activities/Rocking.h"

/// The strawberry plane on its spring: a flight at leisure or in a hurry, with a dive that takes his breath
/// away, and out of it.
class PlaneActivity : public GardenStateInfo {
 public:
  // Of the template: all that tilts, and the propeller at rest and in flight
  Ref<Object> spring, propeller, propellerTurning;

 protected:
  Status status() const override { return Status::PlaneActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;
  void onFrame() override;

 private:
  void turnPropeller(bool on);

  Rocking rocking_;
};
