#pragma once

#include "playareas/garden/GardenStateInfo.h"
#include "playareas/garden/activities/Rocking.h"

/// The skateboard in its banana: from end to end and back, twice, and off over the rim. The board rolls on
/// without him.
class SkateRampActivity : public GardenStateInfo {
 public:
  // Of the template; it turns about the middle of the banana's curve
  Ref<Object> skateboard;

 protected:
  Status status() const override { return Status::SkateRampActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override { rocking_.end(); }
  void onFrame() override;

 private:
  Rocking rocking_;
  /// To which end it rolls first: 1 is the right one.
  float side_ = 1;
};
