#pragma once

#include "engine/animation/Animator.h"
#include "playareas/garden/GardenStateInfo.h"

/// The tub full of balls: he dives, looks about, and up he shoots. Balls fly, land on the grass, roll and are
/// gone.
class BathTubeActivity : public GardenStateInfo {
 public:
  // Of the template
  /// The rows of balls among which he sits, and the duck on them.
  Ref<engine::Animator> layers;
  /// Those that can fly; without a size they aren't seen.
  Ref<Object> balls;

 protected:
  Status status() const override { return Status::BathTubActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;
  void onFrame() override;

 private:
  struct Ball {
    Ref<Object> object;
    Vec2 speed;
    /// Where it lands.
    float ground = 0;
    float age = 0;
  };
  /// As many as are free, so high.
  void throwBalls(int count, float high);
  static bool fly(Ball& ball, float time);

  std::vector<Ball> flying_;
  bool isFIRST = false;
};
