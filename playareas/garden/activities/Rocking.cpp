#include "playareas/garden/activities/Rocking.h"

#include <cmath>
#include <numbers>

#include "engine/object/Geometry.h"
#include "engine/time/Clock.h"

void Rocking::begin(double period, float strength) {
  wanted_ = strength;
  period_ = period;
  since_ = engine::clock().now();
}

float Rocking::go() {
  constexpr float rests = .004f;
  const float rate = wanted_ > 0 ? 3.f : .9f;
  strength_ = engine::mix(strength_, wanted_, 1 - std::exp(-rate * engine::clock().frameLength()));
  if (wanted_ == 0 && strength_ < rests) strength_ = 0;
  const double phase = 2 * std::numbers::pi * (engine::clock().now() - since_) / period_;
  return static_cast<float>(std::sin(phase)) * strength_;
}
