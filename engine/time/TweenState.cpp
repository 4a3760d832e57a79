/*
 * Works out where a tween stands from the time since it was made, not from the last frame.
 * advance() waits for the delay, lets begin() read the start and fix the way, and then has show()
 * compute and write the values. For a timeline it calls playSteps() instead, which advances the
 * states of the steps in the same manner. Callbacks run in between and may kill the tween or
 * remove its target, so over() is asked again after them.
 */
#include "engine/time/TweenState.h"

#include <cmath>
#include <limits>

#include "engine/object/Log.h"

namespace engine {

namespace {

constexpr double endlessly = std::numeric_limits<double>::infinity();

void run(const Action<>& action) {
  if (action) log::guarded("tween callback", action.whose(), [&] { action(); });
}

/// A number from -1 to 1 that looks random and is always the same for one swing of one tween.
float noise(std::uint32_t seed, int swing) {
  std::uint32_t x = seed * 0x9E3779B9u + static_cast<std::uint32_t>(swing) * 0x85EBCA6Bu;
  x = (x ^ (x >> 15)) * 0x2C1B3C6Du;
  x = (x ^ (x >> 12)) * 0x297A2D39u;
  // Dividing by 2 to the power of 31 brings the 32 bits to 0 to 2, and taking off 1 centres them
  // on 0.
  return static_cast<float>(x ^ (x >> 15)) / 2147483648.f - 1;
}

}  // namespace

// A timeline is judged by its tweens alone: calls left in it don't keep it going once they are all
// gone. One that has only calls is never orphaned.
bool TweenState::orphaned() const {
  if (!isTimeline) return tied && !target;
  bool any = false;
  for (const Step& step : steps) {
    if (!step.tween) continue;
    any = true;
    if (step.tween->phase != Phase::Killed && !step.tween->orphaned()) return false;
  }
  return any;
}

// A delay of 0.5 with 3 loops of 2 seconds gives 6.5.
double TweenState::length() const {
  // Without a length there is nothing to repeat.
  if (duration <= 0) return delay;
  return count == 0 ? endlessly : delay + duration * count;
}

void TweenState::advance(double elapsed) {
  if (over()) return;
  if (orphaned()) return kill();
  if (elapsed < delay - rounding) return;
  if (phase == Phase::Waiting) begin();
  if (over()) return;
  const double time = std::max(elapsed - delay, 0.0);
  const bool last = elapsed >= length() - rounding;
  if (isTimeline) {
    playSteps(time, last);
  } else if (last) {
    // Without a duration the count may be 0 or even, so loop 0 is shown at its end: the value
    // lands on the goal in one step.
    show(duration > 0 ? count - 1 : 0, 1);
  } else {
    // With a delay of 0.5 and a duration of 2, 5 seconds give a time of 4.5 and 2.25 loops: two
    // done and a quarter of the third.
    const double loops = time / duration;
    const double done = std::floor(loops);
    show(static_cast<long>(done), static_cast<float>(loops - done));
  }
  if (!over()) run(onStep);
  const bool longerNow = elapsed < length() - rounding;  // a callback has added to it
  if (!last || longerNow || over()) return;
  // Set before the callback, so that running() is already false inside it.
  phase = Phase::Completed;
  run(onComplete);
}

void TweenState::begin() {
  phase = Phase::Running;
  run(onBegin);
  // onBegin may have removed the target, which read() would go on to use.
  if (orphaned()) kill();
  if (over() || isTimeline) return;
  // After putBack() the start is still known and is used again; rewind() forgets it, so that it is
  // read anew.
  if (!std::exchange(fromKnown, true)) read(from);
  const bool swinging = path == Path::Punch || path == Path::Shake;
  for (std::size_t i = 0; i < 4; ++i) {
    way[i] = swinging || relative ? to[i] : to[i] - from[i];
    // From 10 to 350 the way is 340, which becomes -20.
    if (path == Path::ShortTurn && !relative) way[i] = std::remainder(way[i], 360.f);
  }
  added = {};
}

// A tween that has never begun has no start to go back to, so nothing is written.
void TweenState::putBack() {
  phase = Phase::Waiting;
  if (fromKnown && !orphaned()) write(from);
}

void TweenState::show(long loopsDone, float part) {
  // Odd loops run backward: a quarter into loop 1 shows the same as three quarters into loop 0.
  const bool back = loop == Loop::ThereAndBack && loopsDone % 2 != 0;
  if (back) part = 1 - part;
  const float progress = part >= 1   ? 1
                         : part <= 0 ? 0
                         : curve     ? curve->at(part)
                                     : eased(ease, part, overshoot);
  if (path == Path::Punch || path == Path::Shake) {
    Values values = swing(progress);
    for (std::size_t i = 0; i < 4; ++i) values[i] += from[i];
    return write(values);
  }
  // Halfway through the third loop, AddingUp has covered 2.5 ways.
  const float covered = progress + (loop == Loop::AddingUp ? static_cast<float>(loopsDone) : 0);
  Values values{};
  for (std::size_t i = 0; i < 4; ++i) values[i] = way[i] * covered;
  // Takes off what it added last time and adds the new amount, which keeps the changes others
  // make. At 10, with 2 added before and 3 due now, it writes 11.
  if (relative) {
    const Values before = std::exchange(added, values);
    Values now{};
    read(now);
    for (std::size_t i = 0; i < 4; ++i) values[i] = now[i] + values[i] - before[i];
  } else if (covered == 1) {
    // Written as given, free of rounding errors. A short turn from 10 to 350 comes near -10 and
    // then ends on 350.
    values = to;
  } else {
    for (std::size_t i = 0; i < 4; ++i) values[i] += from[i];
  }
  write(values);
}

void TweenState::read(Values& values) const {
  if (property) property->read(*target, values);
  if (get) values = {get()};
}

void TweenState::write(const Values& values) {
  Values shown = values;
  if (whole)
    for (float& value : shown) value = std::round(value);
  if (property) property->write(*target, shown);
  if (set) log::guarded("tween's value", set.whose(), [&] { set(shown[0]); });
}

/// Where a punch or shake is, seen from its rest.
TweenState::Values TweenState::swing(float part) const {
  // The turning point with this number: odd ones go forth, even ones back, and the first and last
  // are rest. With 4 swings, fading and an elasticity of 1, the strengths are 1, -0.75 and 0.5.
  // The noise depends only on the tween and the number, so a peak stays put from frame to frame.
  const auto peak = [&](int number) {
    Values at{};
    if (number <= 0 || number >= swings) return at;
    const bool back = number % 2 == 0;
    const float left = fades ? 1 - static_cast<float>(number - 1) / static_cast<float>(swings) : 1;
    const float strength = left * (back ? -elasticity : 1);
    for (std::size_t i = 0; i < 4; ++i) at[i] = way[i] * strength;
    if (path == Path::Punch || randomness == 0) return at;
    // A swing may leave its direction, but no axis goes beyond its own strength.
    const float degrees = randomness * noise(static_cast<std::uint32_t>(made * 1000), number);
    const Vec2 turned = Affine::turn(degrees).apply({at[0], at[1]});
    const auto within = [](float value, float limit) {
      return std::clamp(value, -std::abs(limit), std::abs(limit));
    };
    return Values{within(turned.x, at[0]), within(turned.y, at[1]), at[2] * Affine::turn(degrees).a, 0};
  };
  // With 4 swings, 0.375 gives 1.5: midway in time between peaks 1 and 2.
  const float at = part * static_cast<float>(swings);
  const int number = static_cast<int>(at);
  const Values last = peak(number), next = peak(number + 1);
  Values values{};
  for (std::size_t i = 0; i < 4; ++i)
    values[i] = mix(last[i], next[i], eased(Ease::InOutSine, at - static_cast<float>(number)));
  return values;
}

// Timelines

void TweenState::add(Step step) {
  // Searching for the upper bound puts a new step behind those with the same time, so they run in
  // the order they were added.
  const auto later = [](double at, const Step& other) { return at < other.at; };
  steps.insert(std::upper_bound(steps.begin(), steps.end(), step.at, later), std::move(step));
}

void TweenState::playSteps(double time, bool last) {
  const long now = duration <= 0 ? 0 : last ? count - 1 : static_cast<long>(time / duration);
  // A function and not a constant, because `pass` changes below.
  const auto isBack = [&] { return loop == Loop::ThereAndBack && pass % 2 != 0; };
  if (now > pass) {
    // Finishes the old pass first, so that a long frame doesn't leave out its last steps.
    isBack() ? playBackward(0) : playForward(duration);
    if (over()) return;
    pass = now;
    // Each new pass begins from where things stand.
    if (!isBack()) rewind();
  }
  const double position = last ? duration : time - duration * static_cast<double>(pass);
  isBack() ? playBackward(duration - position) : playForward(position);
}

// Relies on the order of the steps to stop at the first that isn't due. Each tween counts its time
// from its own place in the timeline; finished ones return at once.
void TweenState::playForward(double position) {
  for (std::size_t i = 0; i < steps.size() && !over(); ++i) {
    if (steps[i].at > position + rounding) break;
    // What runs may add steps, and so move them all: nothing here may point into the list meanwhile.
    if (const std::shared_ptr<TweenState> tween = steps[i].tween)
      tween->advance(position - steps[i].at);
    else if (!std::exchange(steps[i].called, true))
      run(Action<>(steps[i].call));
  }
}

// Goes from the last step to the first, so that where two move the same value, the earlier one
// writes last and is seen. Calls, nested timelines and callbacks are left out on the way back.
void TweenState::playBackward(double position) {
  for (std::size_t i = steps.size(); i-- > 0 && !over();) {
    TweenState* tween = steps[i].tween.get();
    if (!tween || tween->isTimeline || tween->phase == Phase::Killed || tween->orphaned()) continue;
    const double part = tween->duration <= 0 ? 0 : (position - steps[i].at - tween->delay) / tween->duration;
    if (part < 1) tween->show(0, static_cast<float>(std::max(part, 0.0)));
  }
}

// Back to Waiting even from Completed, without which advance() would return at once. Killed steps
// stay killed.
void TweenState::rewind() {
  for (Step& step : steps) {
    step.called = false;
    if (!step.tween || step.tween->phase == Phase::Killed) continue;
    step.tween->phase = Phase::Waiting;
    step.tween->pass = 0;
    step.tween->fromKnown = false;
    step.tween->rewind();
  }
}

}  // namespace engine
