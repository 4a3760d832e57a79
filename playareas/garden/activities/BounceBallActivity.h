#pragma once

#include "playareas/garden/GardenStateInfo.h"

/// The blueberry ball: six hops on it, each higher than the last, and off it.
class BounceBallActivity : public GardenStateInfo {
 public:
  // Of the template
  Ref<Object> BouncyBall, shadow;

 protected:
  Status status() const override { return Status::BouncyBallActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;

 private:
  /// So high, and down again.
  Sequence hop(float high, double length);
  /// Alone, it comes down and to rest.
  Sequence roll();
  void put(float height, float flat);

  static constexpr int hops = 6;
  engine::SequenceHandle hop_;
  int _bouncyBallCounter = 0;
};
