#include "playareas/garden/activities/Rocking.h"

#include <cmath>
#include <numbers>

#include "engine/object/Geometry.h"
#include "engine/time/Clock.h"

void Rocking::begin(double period) {
  carries_ = true;
  period_ = period;
  since_ = engine::clock().now();
}

float Rocking::go() {
  constexpr float rests = .004f;
  const float rate = carries_ ? 3.f : .9f;
  strength_ =
      engine::mix(strength_, carries_ ? 1.f : 0.f, 1 - std::exp(-rate * engine::clock().frameLength()));
  if (!carries_ && strength_ < rests) strength_ = 0;
  const double phase = 2 * std::numbers::pi * (engine::clock().now() - since_) / period_;
  return static_cast<float>(std::sin(phase)) * strength_;
}
