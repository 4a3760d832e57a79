#pragma once

#include "playareas/garden/GardenStateInfo.h"
#include "playareas/garden/activities/Rocking.h"

/// The swing on the banana tree: four times to and fro, towards the child and away, and off it. The swing
/// goes on for a while without him.
class SwingActivity : public GardenStateInfo {
 public:
  // Of the template: the ropes with their board, and where the rider's hips are on it
  Ref<Object> _swing, board;

 protected:
  Status status() const override { return Status::SwingActivity; }
  Sequence visit() override;
  /// Not the whole tree.
  const Object& getsFree() const override { return *_swing; }
  void onEvent(const std::string& event) override;
  void reset() override { rocking_.end(); }
  void onFrame() override;

 private:
  Rocking rocking_;
};
