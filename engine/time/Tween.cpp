/*
 * Builds tweens and hands them to the service behind tweens(); what callers get back is a handle
 * with a weak pointer. A start function picks a table of one read and one write function, and
 * makeTween() puts it into a new state together with target, goal and length. Punches, shakes and
 * free numbers fill in their further fields before the state is added. Option calls write straight
 * into that shared state and so need one that is still held, whereas running(), kill() and end()
 * also accept an empty handle.
 */
#include "engine/time/Tween.h"

#include <algorithm>

#include "engine/time/Clock.h"
#include "engine/time/TweenState.h"
#include "engine/time/Tweens.h"

namespace engine {

using Values = TweenProperty::Values;

// Options

TweenState& Tween::state() const {
  if (const auto state = state_.lock()) return *state;  // the service still holds it
  // An option set through an empty handle, or after the state has been let go, throws instead of
  // being dropped silently.
  throw AbsentReference("Tween", true);
}

// Replaces the delay rather than adding to it: after(0.1) and then after(0.2) waits 0.2 seconds. A
// negative delay counts as none.
Tween& Tween::after(double delay) {
  state().delay = std::max(delay, 0.0);
  return *this;
}
// A curve comes before an ease: show() asks for the curve first, so this has no effect on a tween
// that has one.
Tween& Tween::ease(Ease ease, float overshoot) {
  state().ease = ease;
  state().overshoot = overshoot;
  return *this;
}
// The tween keeps its own copy, so the caller's curve may change or go afterwards. An empty curve
// is ignored and the ease stays in force.
Tween& Tween::ease(const Curve& curve) {
  if (!curve.empty()) state().curve = std::make_shared<const Curve>(curve);
  return *this;
}
// The count is kept at 1 or more because 0 is the mark for endless: loops(0) plays once.
Tween& Tween::loops(int count, Loop loop) {
  state().count = std::max(count, 1);
  state().loop = loop;
  return *this;
}
// With a count of 0, length() is infinite, so advance() never meets a last step. A tween without a
// duration still ends after its delay.
Tween& Tween::endless(Loop loop) {
  state().count = 0;
  state().loop = loop;
  return *this;
}
// begin() then takes the goal as the whole way instead of the distance to it: from 10 with a goal
// of 5, the value ends at 15 if nothing else moves it.
Tween& Tween::relative() {
  state().relative = true;
  return *this;
}
// Rounding is done on a copy in write(), so the tween itself goes on counting in fractions.
Tween& Tween::whole() {
  state().whole = true;
  return *this;
}
Tween& Tween::id(std::string text) {
  state().id = std::move(text);
  return *this;
}
Tween& Tween::onBegin(Action<> action) {
  state().onBegin = std::move(action);
  return *this;
}
Tween& Tween::onStep(Action<> action) {
  state().onStep = std::move(action);
  return *this;
}
Tween& Tween::onComplete(Action<> action) {
  state().onComplete = std::move(action);
  return *this;
}

// A tween whose target has gone counts as ended at once, even before its next advance() marks it
// as killed.
bool Tween::running() const {
  const auto state = state_.lock();
  return state && !state->over() && !state->orphaned();
}
void Tween::kill() {
  if (const auto state = state_.lock()) state->kill();
}
// The condition holds a copy of the handle, so the caller's own may go away during the wait. That
// copy is weak too and doesn't keep the tween alive; an empty handle is over from the start.
Wait Tween::end() const {
  const auto over = [tween = *this] { return !tween.running(); };
  return until(over);
}

void killTweens(const Referable& target) { tweens().kill(target); }
void killTweens(std::string_view id) { tweens().kill(id); }

// Only builds the state; nothing runs until it is added to the service. The property is kept by
// address, so it must outlive the tween, which the constants in this code do. `tied` lets
// orphaned() tell a target that has gone from one that never was.
std::shared_ptr<TweenState> makeTween(Referable& target, const TweenProperty& property, Values to,
                                      double seconds, TweenState::Path path) {
  auto state = std::make_shared<TweenState>();
  state->target = target;
  state->tied = true;
  state->property = &property;
  state->to = to;
  state->setDuration(seconds);
  state->path = path;
  return state;
}
Tween startTween(Referable& target, const TweenProperty& property, Values to, double seconds,
                 TweenState::Path path) {
  return tweens().add(makeTween(target, property, to, seconds, path));
}

// What can be tweened

namespace {

// The cast isn't checked: tables that use it may only be given an Object as target. The functions
// below see to that by taking a PlacedObject.
Placement& placementOf(Referable& target) { return static_cast<Object&>(target).placement(); }

// Numbers that a vector doesn't fill become 0, in the start as in the goal, so the unused places
// have no way to go.
void take(Values& values, Vec2 from) { values = {from.x, from.y}; }
void take(Values& values, Vec3 from) { values = {from.x, from.y, from.z}; }
void give(const Values& values, Vec2& to) { to = {values[0], values[1]}; }
void give(const Values& values, Vec3& to) { to = {values[0], values[1], values[2]}; }

/// A whole vector of a placement …
template <class V, V (Placement::*get)() const, void (Placement::*set)(V)>
constexpr TweenProperty all{
    [](Referable& target, Values& values) { take(values, (placementOf(target).*get)()); },
    [](Referable& target, const Values& values) {
      // Needs no reading first, as give() sets all the parts of the vector.
      V now;
      give(values, now);
      (placementOf(target).*set)(now);
    }};
/// … or one axis of it.
template <class V, float V::*axis, V (Placement::*get)() const, void (Placement::*set)(V)>
constexpr TweenProperty one{
    [](Referable& target, Values& values) { values = {(placementOf(target).*get)().*axis}; },
    [](Referable& target, const Values& values) {
      // Reads the whole vector anew at each write, so that the other axes keep what has been done
      // to them meanwhile. That is how a tween of x and one of y can run side by side.
      V now = (placementOf(target).*get)();
      now.*axis = values[0];
      (placementOf(target).*set)(now);
    }};

// Three numbers from two properties: the anchored x and y, then the depth.
constexpr TweenProperty positionAndDepth{
    [](Referable& target, Values& values) {
      take(values, {placementOf(target).anchoredPosition(), placementOf(target).depth()});
    },
    [](Referable& target, const Values& values) {
      placementOf(target).setAnchoredPosition({values[0], values[1]});
      placementOf(target).setDepth(values[2]);
    }};
// Uses all four places of Values, the lower corner first. Both corners are set in one call.
constexpr TweenProperty anchors{
    [](Referable& target, Values& values) {
      const Vec2 min = placementOf(target).anchorMin(), max = placementOf(target).anchorMax();
      values = {min.x, min.y, max.x, max.y};
    },
    [](Referable& target, const Values& values) {
      placementOf(target).setAnchors({values[0], values[1]}, {values[2], values[3]});
    }};
// For goals of up to three numbers; the fourth place stays 0.
Tween start(Object& target, const TweenProperty& property, Vec3 to, double seconds,
            TweenState::Path path = TweenState::Path::Straight) {
  return startTween(target, property, {to.x, to.y, to.z}, seconds, path);
}

using P = Placement;
// Each name refers to one instance of a table, which lasts as long as the program. That is what
// allows a state to keep its address.
constexpr auto& position = all<Vec2, &P::anchoredPosition, &P::setAnchoredPosition>;
constexpr auto& localPosition = all<Vec3, &P::localPosition, &P::setLocalPosition>;
constexpr auto& worldPosition = all<Vec3, &P::worldPosition, &P::setWorldPosition>;
constexpr auto& scale = all<Vec3, &P::scale, &P::setScale>;
constexpr auto& rotation = all<Vec3, &P::rotation, &P::setRotation>;
constexpr auto& sizeDelta = all<Vec2, &P::sizeDelta, &P::setSizeDelta>;
template <float Vec2::*axis>
constexpr auto& positionOn = one<Vec2, axis, &P::anchoredPosition, &P::setAnchoredPosition>;
template <float Vec3::*axis>
constexpr auto& localOn = one<Vec3, axis, &P::localPosition, &P::setLocalPosition>;
template <float Vec3::*axis>
constexpr auto& worldOn = one<Vec3, axis, &P::worldPosition, &P::setWorldPosition>;
template <float Vec3::*axis>
constexpr auto& scaleOn = one<Vec3, axis, &P::scale, &P::setScale>;

}  // namespace

// Placement

Tween tweenPosition(PlacedObject target, Vec2 to, double seconds) {
  return start(target, position, to, seconds);
}
Tween tweenPositionAndDepth(PlacedObject target, Vec3 to, double seconds) {
  return start(target, positionAndDepth, to, seconds);
}
Tween tweenX(PlacedObject target, float to, double seconds) {
  return start(target, positionOn<&Vec2::x>, {to, 0}, seconds);
}
Tween tweenY(PlacedObject target, float to, double seconds) {
  // The goal for y stands in the first place as well: the table has the axis built in and uses
  // values[0] alone. The same goes for the other tweens of one axis.
  return start(target, positionOn<&Vec2::y>, {to, 0}, seconds);
}
Tween tweenLocalPosition(PlacedObject target, Vec3 to, double seconds) {
  return start(target, localPosition, to, seconds);
}
Tween tweenLocalX(PlacedObject target, float to, double seconds) {
  return start(target, localOn<&Vec3::x>, {to, 0}, seconds);
}
Tween tweenLocalY(PlacedObject target, float to, double seconds) {
  return start(target, localOn<&Vec3::y>, {to, 0}, seconds);
}
Tween tweenWorldPosition(PlacedObject target, Vec3 to, double seconds) {
  return start(target, worldPosition, to, seconds);
}
Tween tweenWorldX(PlacedObject target, float to, double seconds) {
  return start(target, worldOn<&Vec3::x>, {to, 0}, seconds);
}
Tween tweenWorldY(PlacedObject target, float to, double seconds) {
  return start(target, worldOn<&Vec3::y>, {to, 0}, seconds);
}
Tween tweenScale(PlacedObject target, Vec3 to, double seconds) { return start(target, scale, to, seconds); }
Tween tweenScale(PlacedObject target, float to, double seconds) {
  return start(target, scale, {to, to, to}, seconds);
}
Tween tweenScaleX(PlacedObject target, float to, double seconds) {
  return start(target, scaleOn<&Vec3::x>, {to, 0}, seconds);
}
Tween tweenScaleY(PlacedObject target, float to, double seconds) {
  return start(target, scaleOn<&Vec3::y>, {to, 0}, seconds);
}
Tween tweenSize(PlacedObject target, Vec2 to, double seconds) {
  return start(target, sizeDelta, to, seconds);
}
Tween tweenAnchors(PlacedObject target, Vec2 min, Vec2 max, double seconds) {
  // Goes past start(), whose Vec3 has no room for a fourth number.
  return startTween(target, anchors, {min.x, min.y, max.x, max.y}, seconds);
}
// The choice only affects how begin() works out the way, for each axis by itself. The goal is kept
// as written in both cases.
Tween tweenRotation(PlacedObject target, Vec3 to, double seconds, Turn turn) {
  using enum TweenState::Path;
  return start(target, rotation, to, seconds, turn == Turn::ShortWay ? ShortTurn : Straight);
}
// The angle is the one about z. The goal for x and y is 0, so an object tilted about those axes is
// straightened along the way.
Tween tweenRotation(PlacedObject target, float to, double seconds, Turn turn) {
  return tweenRotation(target, {0, 0, to}, seconds, turn);
}

// Punch and shake

namespace {

/// About `vibrato` swings a second, and at least two, so that there is a way back.
std::shared_ptr<TweenState> swinging(Object& target, const TweenProperty& property, Vec3 strength,
                                     double seconds, int vibrato, TweenState::Path path) {
  // The strength takes the place of the goal: begin() uses it as the way without subtracting the
  // start.
  auto state = makeTween(target, property, {strength.x, strength.y, strength.z}, seconds, path);
  // The cast cuts off the fraction: a vibrato of 10 over 0.35 seconds gives 3 swings. Over 0.1
  // seconds it would be 1, which is raised to 2, since swing() is at rest at number 0 and at the
  // last one and needs a peak between them.
  state->swings = std::max(2, static_cast<int>(vibrato * seconds));
  return state;
}
// `fades` keeps its default of true, so the swings of a punch always die down.
Tween punch(Object& target, const TweenProperty& property, Vec3 vector, double seconds, int vibrato,
            float elasticity) {
  auto state = swinging(target, property, vector, seconds, vibrato, TweenState::Path::Punch);
  state->elasticity = elasticity;
  return tweens().add(std::move(state));
}
// Elasticity stays at its default of 1, so a shake goes as far back as forth. Without fading the
// peaks keep their full strength, and the last swing alone leads back to rest.
Tween shake(Object& target, const TweenProperty& property, Vec3 strength, double seconds, int vibrato,
            float randomness, Fade fade) {
  auto state = swinging(target, property, strength, seconds, vibrato, TweenState::Path::Shake);
  state->randomness = randomness;
  state->fades = fade == Fade::Out;
  return tweens().add(std::move(state));
}

}  // namespace

Tween punchScale(PlacedObject target, Vec3 vector, double seconds, int vibrato, float elasticity) {
  return punch(target, scale, vector, seconds, vibrato, elasticity);
}
// The z of the vector moves the depth, not a third coordinate of the anchored position.
Tween punchPosition(PlacedObject target, Vec3 vector, double seconds, int vibrato, float elasticity) {
  return punch(target, positionAndDepth, vector, seconds, vibrato, elasticity);
}
Tween punchRotation(PlacedObject target, Vec3 vector, double seconds, int vibrato, float elasticity) {
  return punch(target, rotation, vector, seconds, vibrato, elasticity);
}
Tween shakePosition(PlacedObject target, Vec3 strength, double seconds, int vibrato, float randomness,
                    Fade fade) {
  return shake(target, positionAndDepth, strength, seconds, vibrato, randomness, fade);
}
Tween shakeRotation(PlacedObject target, Vec3 strength, double seconds, int vibrato, float randomness,
                    Fade fade) {
  return shake(target, rotation, strength, seconds, vibrato, randomness, fade);
}

// Free

Tween tweenNumber(std::function<float()> from, float to, double seconds, Action<float> set) {
  auto state = std::make_shared<TweenState>();
  // The owner of `set` becomes the target, so the tween ends with it. Both questions must come
  // before `set` is moved from below. An action without an owner leaves the tween untied, and
  // orphaned() then never ends it.
  state->target = set.owner();
  state->tied = set.owned();
  state->get = std::move(from);
  state->set = std::move(set);
  state->to = {to};
  state->setDuration(seconds);
  return tweens().add(std::move(state));
}
// The start is wrapped in a function, so both kinds take the same path and a repeated begin()
// finds the same number again.
Tween tweenNumber(float from, float to, double seconds, Action<float> set) {
  return tweenNumber([from] { return from; }, to, seconds, std::move(set));
}
Tween tweenTimer(PlacedObject target, double seconds) {
  // Reads and writes nothing, but delay, loops, callbacks and the tie to the target work as for
  // other tweens. It is static because the state keeps its address after this function has
  // returned.
  static constexpr TweenProperty nothing{[](Referable&, Values&) {}, [](Referable&, const Values&) {}};
  return start(target, nothing, {}, seconds);
}

}  // namespace engine
