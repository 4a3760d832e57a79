/*
 * Moves the ball by code in step with the rider's jump clips. hop describes one arc, put turns
 * height and flatness into the shapes of ball, seat and shadow, and roll lets the ball bounce out
 * by itself. "hop" and "roll" outlive the visit, so a new visit stops them first.
 */
#include "playareas/garden/activities/BounceBallActivity.h"

#include "engine/time/Clock.h"

Sequence BounceBallActivity::visit() {
  stop("roll");
  stop("hop");
  constexpr float low = 30, more = 9;
  // The heights go from 30 to 75 in steps of 9. The counter also tells onEvent and reset how far
  // the visit has come.
  for (_bouncyBallCounter = 0; _bouncyBallCounter < hops; ++_bouncyBallCounter) {
    const double length = rider().play("Big_Ball/Zo_Ball_Jump");
    // Each arc lasts as long as its clip, so ball and rider land together; roll waits on this
    // handle.
    hop_ = start(hop(low + more * static_cast<float>(_bouncyBallCounter), length), "hop");
    co_await hop_;
    if (_bouncyBallCounter == 0) say("Zo_Ball_Jump");
  }
  say("Zorbi_Jump");
  start(roll(), "roll");
  co_await hopOff("Toy_Garden/Happy_Jumping_Half_2", 0, .3f, aside());
}

void BounceBallActivity::onEvent(const std::string& event) {
  // At the second hop he still says how it goes.
  if (event == "Play_Audio" && _bouncyBallCounter != 1) sayOneOf("SkateRampActivity", "PM_SkateBoardSounds");
}

Sequence BounceBallActivity::hop(float high, double length) {
  for (const double begin = engine::clock().now(); engine::clock().now() < begin + length;) {
    const auto way = static_cast<float>((engine::clock().now() - begin) / length);
    // A parabola: 0 at both ends, 1 halfway, .75 at a quarter of the time.
    const float up = 4 * way * (1 - way);
    put(high * up, 1 - up);
    co_await engine::nextFrame();
  }
}

Sequence BounceBallActivity::roll() {
  while (hop_.running()) co_await engine::nextFrame();
  // Time grows with the root of the height, as in a real fall: about .51, .35 and .22 seconds.
  for (const float high : {26.f, 12.f, 5.f}) co_await start(hop(high, .1 * std::sqrt(high)), "hop");
  // The last arc can end a little short of the ground, so this sets the ball down, round and at
  // full size.
  put(0, 0);
}

void BounceBallActivity::put(float height, float flat) {
  // Flat only where it touches the ground.
  constexpr float most = .13f;
  // The cube keeps the squash close to the ground: .13 at touch, but only about .016 at flatness
  // .5.
  const float squashed = most * flat * flat * flat;
  const Vec2 size{1 + squashed * .6f, 1 - squashed};
  BouncyBall->placement().setLocalPosition({0, height});
  BouncyBall->placement().setScale({size.x, size.y, 1});
  // Who sits on it stays as he is.
  seat->placement().setScale({1 / size.x, 1 / size.y, 1});
  shadow->placement().setScale(1 - height / 200);
}

void BounceBallActivity::reset() {
  // After the last hop it rolls already.
  if (_bouncyBallCounter < hops) start(roll(), "roll");
}
