#include "engine/animation/Keyframes.h"

namespace engine {

Playhead::Stop Playhead::go(double& left, const std::vector<KeyedEvent>& events, double length) {
  if (atEnd_) return Stop::Nothing;
  const double goal = time_ + left;
  if (nextEvent_ < events.size() && events[nextEvent_].time <= goal + rounding) {
    time_ = events[nextEvent_++].time;
    left = goal - time_;
    return Stop::Event;
  }
  if (goal < length - rounding) {
    time_ = goal;
    left = 0;
    return Stop::Nothing;
  }
  time_ = length;
  left = goal - length;  // a little less than nothing, when it ended a little early
  atEnd_ = true;
  return Stop::End;
}

}  // namespace engine
