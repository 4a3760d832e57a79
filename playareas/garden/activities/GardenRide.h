#pragma once

#include "engine/animation/Curve.h"
#include "engine/animation/ParticleSystem.h"
#include "playareas/garden/GardenStateInfo.h"

/// A toy that takes its rider along the path, while the garden passes. Meanwhile the child looks on. Where
/// the ride ends he hops off; what he rode on goes up in a puff and stands at its own place again.
class GardenRide : public GardenStateInfo {
 public:
  // Of the template
  /// All that drives, the seat included.
  Ref<Object> vehicle;
  /// Two; how many degrees they turn for each unit of the way.
  std::vector<Ref<Object>> wheels;
  float wheelTurn = 1;
  /// What flies up behind it.
  Ref<engine::ParticleSystem> dust;
  /// Where it arrives, counted from the garden's left end; after how many seconds, and how much of the way it
  /// has made at each moment until then: both from 0 to 1.
  float goal = 0, duration = 10;
  engine::Curve curve;

  void comeIntoView() override {}  // the garden follows the ride anyway

 protected:
  /// What he does on the way, at least until it has arrived.
  virtual Sequence ride() = 0;
  bool hasArrived() const { return arrived_; }
  /// It jumps, and with it every plant in sight.
  void jolt() const;

  Sequence visit() final;
  void reset() override;
  void onInactive() override;

 private:
  Sequence drive();
  void roll(float way, float time);
  /// The garden scrolls along; the faster it goes, the more is seen of what comes.
  void follow(float time);
  /// The wind of the ride shakes what it passes.
  void stir(float from, float to) const;
  Sequence vanish();
  void puff() const;
  void goHome();
  void letChildPlay();

  struct Plant {
    Ref<Object> thing;
    float x;
  };
  std::vector<Plant> plants_;
  bool arrived_ = false;
  /// Of the ride and of the garden, in units a second.
  float speed_ = 0, scrolling_ = 0;
  /// To the left, in degrees, and how fast that changes.
  float lean_ = 0, leaning_ = 0;
};
