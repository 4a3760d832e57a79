#pragma once

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/time/Tween.h"

namespace engine {

/// Up to four numbers of an object or component that can be tweened as one value.
struct TweenProperty {
  using Values = std::array<float, 4>;
  void (*read)(Referable& target, Values& values) = nullptr;
  void (*write)(Referable& target, const Values& values) = nullptr;
};

/// What a tween is and how far it has come; only the tween classes see it.
struct TweenState {
  using Values = TweenProperty::Values;
  /// Times are sums of many frames; what is over but for a rounding error is over.
  static constexpr double rounding = 1e-6;

  enum class Path { Straight, ShortTurn, Punch, Shake };
  enum class Phase { Waiting, Running, Completed, Killed };
  /// A part of a timeline.
  struct Step {
    double at = 0;
    std::shared_ptr<TweenState> tween;
    Action<> call;
    bool called = false;
  };

  // What is tweened. A timeline has no target of its own, nor has a free number without an owner.
  Ref<Referable> target;
  bool tied = false;
  const TweenProperty* property = nullptr;
  // Or a single number that code reads and writes.
  std::function<float()> get;
  Action<float> set;
  Path path = Path::Straight;
  Values to{};  // of punch and shake: how far they swing
  float elasticity = 1, randomness = 0;
  bool fades = true;
  int swings = 0;

  // Options
  double delay = 0, duration = 0;
  int count = 1;  // of loops; 0 is endless
  Loop loop = Loop::Restart;
  Ease ease = defaultEase;
  float overshoot = defaultOvershoot;
  std::shared_ptr<const Curve> curve;
  bool relative = false, whole = false;
  std::string id;
  Action<> onBegin, onStep, onComplete;

  // Progress
  double made = 0;
  Phase phase = Phase::Waiting;
  Values from{}, way{}, added{};
  bool fromKnown = false;

  // Of a timeline
  bool isTimeline = false;
  std::vector<Step> steps;
  double lastAppended = 0;
  long pass = 0;

  bool over() const { return phase == Phase::Completed || phase == Phase::Killed; }
  /// Is nothing left that it could change?
  bool orphaned() const;
  /// Delay and all loops.
  double length() const;
  /// Less than anybody can see is no time at all.
  void setDuration(double seconds) { duration = seconds < 1e-4 ? 0 : seconds; }
  /// Steps stand in the order in which they begin.
  void add(Step step);
  /// Brings it to where it is `elapsed` seconds after it was made.
  void advance(double elapsed);
  /// To its start, ready to begin again from there.
  void putBack();
  void kill() {
    if (!over()) phase = Phase::Killed;
  }
  /// Ends it, or the steps of it, that belong to the target or bear the id.
  template <class Fits>
  void killWhere(const Fits& fits) {
    if (fits(*this)) kill();
    if (steps.empty()) return;
    for (const Step& step : steps)
      if (step.tween) step.tween->killWhere(fits);
    if (orphaned()) kill();
  }

 private:
  void begin();
  void show(long loopsDone, float part);
  void read(Values& values) const;
  void write(const Values& values);
  Values swing(float part) const;
  void playSteps(double time, bool last);
  void playForward(double position);
  void playBackward(double position);
  void rewind();
};

std::shared_ptr<TweenState> makeTween(Referable& target, const TweenProperty& property,
                                      TweenProperty::Values to, double seconds, TweenState::Path path);
Tween startTween(Referable& target, const TweenProperty& property, TweenProperty::Values to, double seconds,
                 TweenState::Path path = TweenState::Path::Straight);

}  // namespace engine
