#pragma once

#include "engine/time/Tween.h"

namespace engine {

/// Tweens that belong together, one after another and side by side:
///
///   timeline()
///       .append(tweenScale(button, 0.96f, 0.05))
///       .append(tweenScaleY(button, 1.1f, 0.07))
///       .join(tweenScaleX(button, 1.07f, 0.15))
///       .call(bind([this] { open(); }))
///       .after(0.2);
///
/// Its steps keep their own easing, and time left over at the end of one counts for the next. As a tween it
/// has a delay, loops, callbacks and an end, and is killed as one. A step whose target is gone or killed is
/// left out; when none is left, the timeline ends with them, silently.
class Timeline : public Tween {
 public:
  /// After all that was appended so far.
  Timeline& append(Tween step);
  /// Together with the step given before it.
  Timeline& join(Tween step);
  Timeline& insert(double at, Tween step);
  Timeline& pause(double seconds);
  Timeline& call(Action<> action);

 private:
  friend Timeline timeline();
  explicit Timeline(const Tween& tween) : Tween(tween) {}
};

Timeline timeline();

}  // namespace engine
