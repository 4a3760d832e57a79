/*
 * Runs five stand balloons as parallel lists, where one index means the same balloon in balloons_,
 * strings_, knots_ and swings_. Each frame a damped spring sways those still active, and touches
 * or bursts only add speed to that spring. Bursts by the pin, the finger or the automatic clearing
 * all go through pop, which hides the balloon and, once none is left, starts a timed refill.
 * areTouched_ decides whether a finger bursts or merely nudges, and whether the last balloon gets
 * its show; growAll clears it and brings the whole set back.
 */
#include "playareas/garden/activities/Balloons.h"

#include "core/effects/ParticleSpawner.h"
#include "engine/physics/Collider.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/ICharacter.h"
#include "playareas/garden/Lawns.h"

namespace {

/// From a balloon's knot to its middle.
constexpr Vec2 middle{0, 40};
/// In the order of their bursts, "balloon_Pop1" and so on.
constexpr std::string_view colours[] = {"coral", "sun", "sky", "leaf", "plum"};

// The number is the place in colours plus one: "sky" stands at index 2 and gives "balloon_Pop3".
// The names of the objects must therefore match the list exactly.
std::string burstOf(const Object& balloon) {
  const auto* const colour = std::find(std::begin(colours), std::end(colours), balloon.name());
  return "balloon_Pop" + std::to_string(colour - std::begin(colours) + 1);
}

AudioControlNewCC& audio() { return *AudioControlNewCC::Instance(); }

}  // namespace

// Takes the resting places before anything sways, because onFrame computes each position from
// knots_ and never from the last frame's position.
void Balloons::onCreate() {
  balloons_ = Ballons->children();
  strings_ = Ropes->children();
  knots_.clear();
  for (const Ref<Object>& one : balloons_) knots_.push_back(one->placement().localPosition().xy());
  swings_.assign(knots_.size(), {});
}

void Balloons::onActive() {
  // The garden was away for a while, and whatever was going on has ended.
  if (left() < static_cast<int>(knots_.size())) growAll();
}

// Counts what is active, so a balloon that is still growing counts already, and a burst one stops
// counting as soon as pop hides it.
int Balloons::left() const {
  return static_cast<int>(
      std::count_if(balloons_.begin(), balloons_.end(), [](const auto& one) { return one->activeSelf(); }));
}

double Balloons::sinceLastPop() const { return engine::clock().now() - LastballonPopTime; }

// In the wind

void Balloons::onFrame() {
  constexpr float wide = 300, stiff = 26, calm = 2.6f;
  const Lawns& lawns = *Lawns::Instance();
  const float x = lawns.fromScreen(placement().toScreen().apply({})).x;
  // Out of sight, beyond a margin of 300, nothing is computed and the swings keep their last
  // state.
  if (x < lawns.seen().left - wide || x > lawns.seen().right + wide) return;
  const auto now = static_cast<float>(engine::clock().now());
  // The cap keeps one long frame from throwing the spring far past its goal.
  const float time = std::min(engine::clock().frameLength(), .04f);
  for (std::size_t i = 0; i < knots_.size(); ++i) {
    if (!isThere(i)) continue;
    const auto own = static_cast<float>(i);
    const float wind = 1.8f * std::sin(now * .9f + own * .35f) + .9f * std::sin(now * 2.1f + own * 1.9f);
    Swing& swing = swings_[i];
    // The wind is the angle the spring pulls towards, at most 2.7 to either side; calm takes speed
    // away so that a push dies down.
    swing.speed += ((wind - swing.angle) * stiff - swing.speed * calm) * time;
    swing.angle += swing.speed * time;
    strings_[i]->placement().setRotation(swing.angle);
    // Turns the resting place by the same angle as the string, so that knot and string move
    // together.
    balloons_[i]->placement().setLocalPosition(engine::Affine::turn(swing.angle).apply(knots_[i]));
    balloons_[i]->placement().setRotation(swing.angle * 1.8f);
  }
}

void Balloons::shake(Vec2 place, float strength) {
  constexpr float reach = 130;
  for (std::size_t i = 0; i < knots_.size(); ++i) {
    // Strength falls evenly to nothing at 130 units: at 65 units a push of 70 adds 35 to the
    // speed.
    const Vec2 way = knots_[i] + middle - place;
    const float near = 1 - way.length() / reach;
    // To the right is clockwise.
    if (near > 0) swings_[i].speed += (way.x > 0 ? -strength : strength) * near;
  }
}

// Bang

void Balloons::OnBallonButtonClicked(engine::PointerEvent& press) {
  // The place among the siblings serves as index into all four lists, so the children must keep
  // the order they had in onCreate.
  const auto number = static_cast<std::size_t>(press.receiver->siblingIndex());
  if (areTouched_)
    pop(number);
  else
    shake(knots_[number] + middle + Vec2{1, 0}, 60);
}

void Balloons::popFirst() {
  // Nobody else can begin until there are new ones.
  object().get<engine::Collider>()->setEnabled(false);
  pop(0);
}

void Balloons::pop(std::size_t number) {
  // A second press on a burst balloon, or a clearing that overlaps with a finger, ends here.
  if (!isThere(number)) return;
  LastballonPopTime = engine::clock().now();
  // Hidden before left() is asked below, so that this one no longer counts.
  balloons_[number]->setActive(false);
  engine::killTweens(balloons_[number]);
  engine::tweenScaleY(strings_[number], 0, .22).ease(engine::Ease::InQuad);
  const Vec2 place = knots_[number] + middle;
  effect(burstOf(*balloons_[number]).c_str(), *Ballons, place);
  audio().SetRandomAudioFromList("Balloonpop", 0, CharacterName::None);
  shake(place, 70);
  if (left() == 1 && areTouched_) offerLast();
  if (left() > 0) return;
  start(SpawnBallonsAgain(), "refill");
  // The refill is already under way here for every kind of ending; the fanfare is only for a set
  // the child was allowed to pop.
  if (!std::exchange(areTouched_, false)) return;
  effect("Balloons_Gone", *Ballons, place);
  audio().PlayClip("Balloons_Gone");
}

/// The last one makes itself large: that will be a bang!
void Balloons::offerLast() {
  // The search has no bound of its own and relies on pop calling it with exactly one balloon left.
  std::size_t last = 0;
  while (!isThere(last)) ++last;
  engine::tweenScale(balloons_[last], 1.45f, .5).after(.25).ease(engine::Ease::OutBack);
  engine::tweenScale(balloons_[last], 1.58f, .35).after(.8).endless();
  audio().PlayClip("Balloon_Last");
}

void Balloons::PopBallonsInBetween() {
  // A full set may stay as it is, and an empty one has its refill waiting already.
  if (left() == static_cast<int>(knots_.size()) || left() == 0) return;
  // Must come before the bursts, or pop would enlarge the last balloon and play the fanfare.
  areTouched_ = false;
  stop("rest");
  start(AutopopUpballoonWithDelay(), "rest");
}

Sequence Balloons::AutopopUpballoonWithDelay() {
  for (std::size_t i = 0; i < knots_.size(); ++i) {
    if (!isThere(i)) continue;
    pop(i);
    co_await engine::seconds(.1);
  }
}

// The next ones

Sequence Balloons::SpawnBallonsAgain() {
  co_await engine::seconds(10);
  audio().SetSpicificAudio("Balloon_Appear_1", 0, CharacterName::None);
  growAll();
}

/// One after the other.
void Balloons::growAll() {
  constexpr double gap = .06;
  areTouched_ = false;
  for (std::size_t i = 0; i < knots_.size(); ++i) {
    // shake pushes burst balloons too, so the speed they gathered is thrown away.
    swings_[i] = {};
    engine::killTweens(strings_[i]);
    strings_[i]->placement().setScale(1);
    // Also ends the endless pulsing from offerLast, which would fight with the growing.
    engine::killTweens(balloons_[i]);
    balloons_[i]->placement().setScale(0);
    balloons_[i]->setActive(true);
    // Each starts .06 seconds after its neighbour, so the fifth begins at .24 and is full size at
    // .69.
    engine::tweenScale(balloons_[i], 1, .45).after(gap * static_cast<double>(i)).ease(engine::Ease::OutBack);
  }
  // Takes back what popFirst switched off.
  object().get<engine::Collider>()->setEnabled(true);
}
