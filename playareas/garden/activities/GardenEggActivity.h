#pragma once

#include "playareas/garden/GardenStateInfo.h"

/// Two songs with the red egg friend, who sings and dances along: at one visit how happy they are, at the
/// next a hello to everybody. The egg brings the voices.
class GardenEggActivity : public GardenStateInfo {
 protected:
  Status status() const override { return Status::EggFunActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;

 private:
  /// With its second line, the first song counts as sung.
  bool isEggFirstVariationPlayed = false;
};
