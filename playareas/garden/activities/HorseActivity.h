#pragma once

#include "playareas/garden/GardenStateInfo.h"
#include "playareas/garden/activities/Rocking.h"

/// The rocking horse: it trots, it gallops, and then it rears up and neighs, so that he has to laugh.
class HorseActivity : public GardenStateInfo {
 public:
  // Of the template: all but the shadow, which rocks about its pivot
  Ref<Object> Horse;

 protected:
  Status status() const override { return Status::HorseActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;
  void onFrame() override;

 private:
  /// In degrees.
  Rocking rocking_;
};
