#pragma once

#include "playareas/garden/GardenStateInfo.h"

class Balloons;

/// The balloon stand: he pops the first one with a pin, and points out the others to the child. When the last
/// one has banged, he jumps for joy.
class BallonActivity : public GardenStateInfo {
 protected:
  Status status() const override { return Status::BallonActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;

 private:
  Balloons& balloons() const;
  Sequence pinOut();
  /// A clip while he waits for the child; it ends with the last balloon.
  Sequence watch(std::string name);
};
