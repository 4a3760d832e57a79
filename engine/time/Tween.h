#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Action.h"
#include "engine/object/Object.h"
#include "engine/time/Ease.h"
#include "engine/time/Sequence.h"

namespace engine {

class AudioSource;
class CanvasGroup;
class Curve;
class Graphic;
class Image;
class ScrollView;
class Slider;
struct TweenState;

/// How a tween repeats.
enum class Loop { Restart, ThereAndBack, AddingUp };

/// A movement of a value over time that runs by itself:
///
///   tweenScale(tile, {1, 1.1f, 1}, 0.07).after(0.05).ease(Ease::OutBack).onComplete(bind([this] { ... }));
///
/// The functions below start one; what comes back is a handle, to set its options in the same statement and
/// to kill it or wait for it later. It begins in the same frame, or after its delay, and reads its start
/// value then. It goes on while its target is inactive, and ends silently with it. Several on one value run
/// side by side: the newest is seen. Its end value is reached exactly.
class Tween {
 public:
  Tween() = default;

  /// Seconds before it begins; once, before the first loop.
  Tween& after(double delay);
  Tween& ease(Ease ease, float overshoot = defaultOvershoot);
  Tween& ease(const Curve& curve);
  Tween& loops(int count, Loop loop = Loop::Restart);
  Tween& endless(Loop loop = Loop::ThereAndBack);
  /// The value is an addition to whatever it is while the tween runs, so that several add up.
  Tween& relative();
  /// Shows whole numbers only.
  Tween& whole();
  Tween& id(std::string text);
  /// After the delay.
  Tween& onBegin(Action<> action);
  Tween& onStep(Action<> action);
  Tween& onComplete(Action<> action);

  /// Until it has completed or been killed.
  bool running() const;
  /// The value stays where it is, and onComplete isn't called.
  void kill();
  /// `co_await tween.end()`: until it has completed or been killed.
  Wait end() const;

 protected:
  friend class Tweens;
  friend class Timeline;
  friend class AuthoredTweens;
  explicit Tween(const std::shared_ptr<TweenState>& state) : state_(state) {}
  TweenState& state() const;
  std::weak_ptr<TweenState> state_;
};

/// Whose placement is meant: an object, or a component on it, by itself or by reference.
class PlacedObject {
 public:
  PlacedObject(Object& object) : object_(object) {}
  PlacedObject(Component& component) : object_(component.object()) {}
  template <class T>
  PlacedObject(const Ref<T>& thing) : PlacedObject(*thing) {}
  operator Object&() const { return object_; }

 private:
  Object& object_;
};

// Placement. "Position" is the anchored one; a tween of one axis leaves the others alone.
Tween tweenPosition(PlacedObject target, Vec2 to, double seconds);
Tween tweenPositionAndDepth(PlacedObject target, Vec3 to, double seconds);
Tween tweenX(PlacedObject target, float to, double seconds);
Tween tweenY(PlacedObject target, float to, double seconds);
Tween tweenLocalPosition(PlacedObject target, Vec3 to, double seconds);
Tween tweenLocalX(PlacedObject target, float to, double seconds);
Tween tweenLocalY(PlacedObject target, float to, double seconds);
Tween tweenWorldPosition(PlacedObject target, Vec3 to, double seconds);
Tween tweenWorldX(PlacedObject target, float to, double seconds);
Tween tweenWorldY(PlacedObject target, float to, double seconds);
Tween tweenScale(PlacedObject target, Vec3 to, double seconds);
Tween tweenScale(PlacedObject target, float to, double seconds);
Tween tweenScaleX(PlacedObject target, float to, double seconds);
Tween tweenScaleY(PlacedObject target, float to, double seconds);
Tween tweenSize(PlacedObject target, Vec2 sizeDelta, double seconds);
Tween tweenAnchors(PlacedObject target, Vec2 min, Vec2 max, double seconds);

/// The short way round, or through all the degrees that are written.
enum class Turn { ShortWay, AsWritten };
Tween tweenRotation(PlacedObject target, Vec3 to, double seconds, Turn turn = Turn::ShortWay);
Tween tweenRotation(PlacedObject target, float to, double seconds, Turn turn = Turn::ShortWay);

/// Swings that die down around the present value: about `vibrato` a second, at least two. The first goes as
/// far as `vector`; `elasticity` (0 to 1) tells how far it swings back beyond the rest.
Tween punchScale(PlacedObject target, Vec3 vector, double seconds, int vibrato = 10, float elasticity = 1);
Tween punchPosition(PlacedObject target, Vec3 vector, double seconds, int vibrato = 10, float elasticity = 1);
Tween punchRotation(PlacedObject target, Vec3 vector, double seconds, int vibrato = 10, float elasticity = 1);

/// Trembling around the present value, with a strength for each axis. `randomness` in degrees turns each
/// swing away from that axis; 0 keeps to it.
enum class Fade { Out, None };
Tween shakePosition(PlacedObject target, Vec3 strength, double seconds, int vibrato = 10,
                    float randomness = 90, Fade fade = Fade::Out);
Tween shakeRotation(PlacedObject target, Vec3 strength, double seconds, int vibrato = 10,
                    float randomness = 90, Fade fade = Fade::Out);

// Looks and sound: the component itself is the target.
Tween tweenColour(Ref<Graphic> target, Colour to, double seconds);
Tween tweenAlpha(Ref<Graphic> target, float to, double seconds);
Tween tweenAlpha(Ref<CanvasGroup> target, float to, double seconds);
Tween tweenFill(Ref<Image> target, float to, double seconds);
/// A number of the graphic's own material, such as "_FlashAmount".
Tween tweenMaterial(Ref<Graphic> target, std::string name, float to, double seconds);
/// 0 to 1, as the view has it.
Tween tweenHorizontalScroll(Ref<ScrollView> target, float to, double seconds);
Tween tweenVerticalScroll(Ref<ScrollView> target, float to, double seconds);
/// Of a slider or scrollbar.
Tween tweenValue(Ref<Slider> target, float to, double seconds);
Tween tweenVolume(Ref<AudioSource> target, float to, double seconds);

/// A free number, handed to `set` at each step. It starts from a given value, or from what it is when the
/// tween begins.
Tween tweenNumber(std::function<float()> from, float to, double seconds, Action<float> set);
Tween tweenNumber(float from, float to, double seconds, Action<float> set);
/// Only its callbacks and its end matter.
Tween tweenTimer(PlacedObject target, double seconds);

/// Ends the tweens of an object's placement, or of one of its components: each is a target of its own.
void killTweens(const Referable& target);
template <class T>
void killTweens(const Ref<T>& target) {
  if (T* found = target.get()) killTweens(*found);
}
void killTweens(std::string_view id);

}  // namespace engine
