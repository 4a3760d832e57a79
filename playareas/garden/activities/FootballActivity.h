#pragma once

#include "engine/animation/Animator.h"
#include "playareas/garden/GardenStateInfo.h"

/// The football: from foot to foot three times, and into the net.
class FootballActivity : public GardenStateInfo {
 public:
  // Of the template
  Ref<engine::Animator> net;

 protected:
  Status status() const override { return Status::FootBallActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;

 private:
  /// He has touched it so often.
  int _counter = 0;
};
