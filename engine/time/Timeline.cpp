/*
 * Builds a timeline as a TweenState whose steps each have a starting time. append starts a step at
 * the present end and join starts it together with the last addition; both rely on insert, which
 * takes the step over from tweens() and moves the end only if the step reaches past it.
 */
#include "engine/time/Timeline.h"

#include <algorithm>

#include "engine/time/TweenState.h"
#include "engine/time/Tweens.h"

namespace engine {

Timeline timeline() {
  auto state = std::make_shared<TweenState>();
  state->isTimeline = true;
  return Timeline(tweens().add(std::move(state)));
}

Timeline& Timeline::append(Tween step) { return insert(state().duration, step); }

Timeline& Timeline::join(Tween step) { return insert(state().lastAppended, step); }

Timeline& Timeline::insert(double at, Tween step) {
  TweenState& line = state();
  std::shared_ptr<TweenState> tween = tweens().release(step);
  if (!tween) return *this;
  line.lastAppended = at;
  line.duration = std::max(line.duration, at + tween->length());
  line.add({at, std::move(tween), {}});
  return *this;
}

Timeline& Timeline::pause(double seconds) {
  // Only the end moves: after a step of 0.5 s, a pause of 0.2 puts the next append at 0.7, while
  // join still starts with that step.
  state().duration += seconds;
  return *this;
}

Timeline& Timeline::call(Action<> action) {
  TweenState& line = state();
  line.lastAppended = line.duration;
  line.add({line.duration, nullptr, std::move(action)});
  return *this;
}

}  // namespace engine
