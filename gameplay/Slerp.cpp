#include "gameplay/Slerp.h"

#include <cmath>
#include <numbers>

#include "engine/object/Random.h"
#include "engine/time/Clock.h"

using namespace engine;

void Slerp::startAnimation(float startX, float startY, float startZ, float endX, float endY, float endZ) {
  start(MoveToPosition({startX, startY, startZ}, {endX, endY, endZ}));
}

Sequence Slerp::MoveToPosition(Vec3 from, Vec3 to) {
  constexpr float widest = 2.6f;
  co_await nextFrame();
  const Vec3 bending{engine::random().real(-widest, widest), engine::random().real(-widest, widest), 0};
  const double begin = engine::clock().now();
  for (float t = 0; t < 1; t = static_cast<float>(engine::clock().now() - begin) / timeToTravel) {
    placement().setWorldPosition(from + (to - from) * t + bending * std::sin(std::numbers::pi_v<float> * t));
    co_await nextFrame();
  }
}
