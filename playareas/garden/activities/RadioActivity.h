#pragma once

#include "engine/animation/Animator.h"
#include "playareas/garden/GardenStateInfo.h"

/// The radio on its table: it plays one song, and somebody dances beside it from the first beat to the last.
class RadioActivity : public GardenStateInfo {
 public:
  // Of the template
  Ref<engine::Animator> Radio;

 protected:
  Status status() const override { return Status::TableActivity; }
  Sequence visit() override;
  void reset() override;

 private:
  void turnOff();
};
