/*
 * Plays the tub clips while the events in them throw balls from a fixed supply. A ball's scale
 * tells whether it is free: zero means it waits, and throwBalls gives it a size and adds it to
 * flying_. From there onFrame moves it until its age runs out and it has shrunk to zero, ready for
 * another throw. reset only brings the layers to rest; balls in the air finish their flight.
 */
#include "playareas/garden/activities/BathTubeActivity.h"

#include "engine/object/Random.h"
#include "engine/time/Clock.h"

Sequence BathTubeActivity::visit() {
  constexpr int rounds = 3;
  layers->play("BallsMovingInside");
  say("Zo_Bath_Tube_1time");
  co_await play("Toy_Garden/Zo_Hanging_R");
  // Set before the clip whose event reads it, so the first burst throws 18 balls and each later
  // one 4.
  isFIRST = true;
  co_await play("Toy_Garden/Zo_Bath_Tube");
  for (int AnimCounter = 0; AnimCounter < rounds; ++AnimCounter)
    co_await play("Toy_Garden/Zo_Bath_Tube_Loop");
  say("Zorbi_Jump");
  throwBalls(8, 380);
  reset();
  // On its other side the melon would hide his feet.
  constexpr float way = -100;
  co_await hopOff("Toy_Garden/Zo_Trampoline_3Jump_To_Idle", .3f, .5f, way);
}

void BathTubeActivity::onEvent(const std::string& event) {
  if (event != "Bath _tub_Ball_Animation2") return;
  if (std::exchange(isFIRST, false))
    throwBalls(18, 590);
  else
    throwBalls(4, 330);
  sayOneOf("BathTubActivity", "PM_BathTubSounds");
}

void BathTubeActivity::reset() { layers->play("Rest"); }

// If fewer balls are free than asked for, only those fly.
void BathTubeActivity::throwBalls(int count, float high) {
  constexpr float wide = 120, surface = 135, near = 34;
  const auto any = [](float from, float to) { return engine::random().real(from, to); };
  for (const Ref<Object>& ball : balls->children()) {
    if (ball->placement().scale().x > 0) continue;
    // The count drops before its parity chooses the side: with 4 asked for, the sides are right,
    // left, right, left.
    if (count-- == 0) return;
    // To both sides in turn, and outwards
    const float side = count % 2 ? 1.f : -1.f, x = side * any(.3f, 1);
    ball->placement().setScale(1);
    ball->placement().setLocalPosition({x * wide, surface});
    flying_.push_back({ball, {side * any(50, 270), high * any(.5f, 1.1f)}, -any(0, near), 0});
  }
}

void BathTubeActivity::onFrame() {
  const float time = std::min(engine::clock().frameLength(), .05f);
  // A ball leaves the list in the very frame in which its scale reaches zero.
  std::erase_if(flying_, [&](Ball& ball) { return !fly(ball, time); });
}

bool BathTubeActivity::fly(Ball& ball, float time) {
  constexpr float gravity = 950, radius = 20, bounces = .55f, rolls = .8f;
  constexpr float life = 2.6f, fades = .25f;
  ball.age += time;
  ball.speed.y -= gravity * time;
  engine::Placement& placement = ball.object->placement();
  Vec2 place = placement.localPosition().xy() + ball.speed * time;
  // Only a falling ball bounces; one that is already rising is left alone, even if it is still
  // below the line.
  if (place.y < ball.ground + radius && ball.speed.y < 0) {
    place.y = ball.ground + radius;
    ball.speed = {ball.speed.x * rolls, -ball.speed.y * bounces};
  }
  placement.setLocalPosition(place);
  // Distance over radius is the angle in radians: 20 units to the right turn the ball about 57
  // degrees clockwise.
  placement.setRotation(placement.rotation().z -
                        ball.speed.x * time / radius * 180 / std::numbers::pi_v<float>);
  // Full size until an age of 2.35 seconds, half at 2.475, nothing at 2.6.
  placement.setScale(std::clamp((life - ball.age) / fades, 0.f, 1.f));
  return ball.age < life;
}
