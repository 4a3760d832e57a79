#include "playareas/garden/drawing/Duster.h"

#include "core/effects/ParticleSpawner.h"
#include "core/screens/InputController.h"
#include "core/storage/ChildValues.h"
#include "engine/animation/Animator.h"
#include "engine/object/Random.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/drawing/FingerTrail.h"
#include "playareas/garden/drawing/TexturePainter.h"

namespace {

/// From its feet.
constexpr Vec2 mouth{-66, 8};

double now() { return engine::clock().now(); }

void hear(const char* sound) { AudioControlNewCC::Instance()->PlayClip(sound); }

Colour colourOf(std::uint32_t pixel) {
  const auto part = [pixel](int shift) { return static_cast<float>(pixel >> shift & 255) / 255; };
  return {part(0), part(8), part(16)};
}

}  // namespace

void Duster::onCreate() { home_ = placement().localPosition().xy(); }

// At home

void Duster::onActive() {
  puffs->setEmits(false);
  start(idle(), "idle");
}

Sequence Duster::idle() {
  for (;;) {
    co_await engine::seconds(engine::random().real(2, 5));
    if (const auto animator = atHome->get<engine::Animator>(); animator && animator->state() == "Rest")
      animator->play(engine::random().whole(0, 4) ? "Blink" : "Chew");
  }
}

void Duster::beckon() {
  if (finger_ == nobody && atHome->activeSelf()) atHome->get<engine::Animator>()->play("DusterHighlight");
}

void Duster::stand() {
  finger_ = nobody;
  lean_ = 0;
  placement().setLocalPosition(home_);
  placement().setRotation(0);
  placement().setScale(1);
  DusterMoving->setActive(false);
  atHome->setActive(true);
}

void Duster::onInactive() {
  engine::killTweens(object());
  stand();
}

// In the hand

void Duster::onPointerDown(engine::PointerEvent& event) {
  if (finger_ != nobody || !InputController::canInput()) return;
  stop("home");
  engine::killTweens(object());
  placement().setScale(1);
  finger_ = event.pointer;
  atHome->setActive(false);
  DusterMoving->setActive(true);
  painter->putPencilAway(true);
  hear("Sheep_Taken");
  const Vec2 feet = placement().localPosition().xy();
  mouth_ = withinPasture(engine::canvases().toUnits(event.position));
  behind_ = feet + mouth - object().parent()->placement().fromScreen(mouth_);
  graze(mouth_);
}

Vec2 Duster::withinPasture(Vec2 place) const {
  const engine::Rect grass = pasture->placement().rect();
  const Vec2 wanted = pasture->placement().fromScreen(place);
  return pasture->placement().toScreen().apply(
      {std::clamp(wanted.x, grass.x, grass.right()), std::clamp(wanted.y, grass.y, grass.top())});
}

void Duster::graze(Vec2 place) {
  if (const auto colour = painter->wipe(std::exchange(mouth_, place), place)) eat(*colour);
}

void Duster::eat(std::uint32_t colour) {
  constexpr double chewing = .45, bite = .2;
  hasEaten_ = true;
  chewsUntil_ = now() + chewing;
  if (now() < nextBite_) return;
  nextBite_ = now() + bite;
  hear(engine::random().coin() ? "Sheep_Munch_1" : "Sheep_Munch_2");
  const auto any = [](float from, float to) { return engine::random().real(from, to); };
  for (int i = 0; i < 3; ++i)
    crumbs->emit({.position = {any(-8, 8), any(-4, 4)},
                  .velocity = {any(-130, 90), any(60, 190)},
                  .rotation = {0, 0, any(0, 360)},
                  .life = any(.45f, .7f),
                  .size = any(.35f, .65f),
                  .colour = colourOf(colour)});
}

void Duster::onFrame() {
  if (finger_ == nobody) return;
  const Vec2 before = mouth_;
  for (const Vec2 place : trailOf(finger_)) graze(withinPasture(place));
  if (before != mouth_ && ChildValues::current->GetCurrentChildValueInt("DusterHelp") == 0)
    ChildValues::current->SetCurrentChildValue("DusterHelp", "1", true);
  walk(mouth_ - before, engine::clock().frameLength());
  chew();
}

/// Its mouth is at the finger at once; the rest of it trots along.
void Duster::walk(Vec2 way, float time) {
  constexpr float quick = 14, stride = 26, high = 5, mostLean = 13, leans = .012f, trot = 120;
  const float part = 1 - std::exp(-quick * time), speed = time > 0 ? way.x / time : 0;
  behind_ = behind_ * (1 - part);
  lean_ = engine::mix(lean_, std::clamp(speed * leans, -mostLean, mostLean), part);
  steps_ += way.length() / stride;
  puffs->setEmits(way.length() > trot * time);
  const Vec2 hop{0, way == Vec2{} ? 0 : high * std::abs(std::sin(steps_))};
  const Vec2 place = object().parent()->placement().fromScreen(mouth_) + behind_;
  placement().setRotation(lean_);
  placement().setLocalPosition(place + hop - engine::Affine::turn(lean_).apply(mouth));
}

void Duster::chew() {
  constexpr double pace = 5;
  const bool isOpen = now() < chewsUntil_ && static_cast<long>(now() * pace) % 2 == 0;
  mouthOpen->setActive(isOpen);
  mouthShut->setActive(!isOpen);
  if (!hasEaten_ || now() < chewsUntil_ || !painter->isEmpty()) return;
  // Nothing is left.
  hasEaten_ = false;
  hear("Sheep_Happy");
  effect("Sheep_Happy", object(), {0, 40});
  engine::punchScale(object(), {.12f, .16f, 0}, .6, 4);
}

// And back

void Duster::onPointerUp(engine::PointerEvent& event) {
  if (event.pointer != finger_) return;
  for (const Vec2 place : trailOf(finger_)) graze(withinPasture(place));
  finger_ = nobody;
  mouthOpen->setActive(false);
  mouthShut->setActive(true);
  puffs->setEmits(false);
  painter->putPencilAway(false);
  start(ResetDusterDefaultPoisition(), "home");
}

Sequence Duster::ResetDusterDefaultPoisition() {
  constexpr double leap = .42;
  const Vec2 from = placement().localPosition().xy();
  const float high = 40 + .2f * (home_ - from).length();
  engine::tweenRotation(object(), 0, leap);
  for (const double begin = now(); now() < begin + leap;) {
    co_await engine::nextFrame();
    const auto part = static_cast<float>(std::min(1., (now() - begin) / leap));
    placement().setLocalPosition(engine::mix(from, home_, part) + Vec2{0, 4 * high * part * (1 - part)});
  }
  engine::killTweens(object());
  stand();
  hear("Lag_1");
  engine::punchScale(object(), {.1f, -.14f, 0}, .4, 4);
}
