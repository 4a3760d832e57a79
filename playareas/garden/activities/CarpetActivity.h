#pragma once

#include "playareas/garden/GardenStateInfo.h"

/// The carpet with the paper plane: he takes aim and throws it. It loops the loop and sails away over the
/// woods; then it lies there again.
class CarpetActivity : public GardenStateInfo {
 public:
  // Of the template: the plane in the air
  Ref<Object> flying;

  /// With the sky where it flies.
  void comeIntoView() override;

 protected:
  Status status() const override { return Status::CarpetActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;

 private:
  Sequence fly();
};
