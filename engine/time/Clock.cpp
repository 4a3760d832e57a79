/*
 * Adds each frame to both times: 0.25 s at scale 0.5 gives 0.05 s of game time.
 */
#include "engine/time/Clock.h"

#include <algorithm>

namespace engine {

void Clock::advance(double realSeconds) {
  real_ += realSeconds;
  const double step = std::clamp(realSeconds, 0.0, longestFrame) * scale_;
  now_ += step;
  frameLength_ = static_cast<float>(step);
  ++frameNumber_;
}

}  // namespace engine
