/*
 * Shows a plane lying on the carpet, hides it when the throwing clip begins, and flies a second
 * one by code once that clip's event releases it. The flight runs beside the visit under the name
 * "fly", so reset can end it at any point and hide the plane.
 */
#include "playareas/garden/activities/CarpetActivity.h"

#include "engine/time/Clock.h"
#include "playareas/garden/BackGroundMoving.h"

void CarpetActivity::comeIntoView() {
  constexpr float ahead = 100;
  BackGroundMoving::Instance()->bringToMiddle(placement().localPosition().x + ahead);
}

Sequence CarpetActivity::visit() {
  // It lies there until he takes it up.
  const Ref<Object> plane = hidden.front();
  // Lies there only during the first clip; the next one has him throw.
  plane->setActive(true);
  co_await play("Toy_Garden/Zo_Hanging_R");
  plane->setActive(false);
  co_await play("Toy_Garden/Zo_Throw_Plane2");
  // Off the carpet, and not behind the pear.
  co_await hopOff("Toy_Garden/Happy_Jumping", .3f, .2f, aside() > 0 ? 200.f : -140.f);
  reset();
}

void CarpetActivity::onEvent(const std::string& event) {
  if (event == "Paper_plain_Release") {
    sound(event);
    start(fly(), "fly");
  }
  if (event == "Paper_Plane_woohhoooo") say(event);
}

Sequence CarpetActivity::fly() {
  /// From his feet to his paw.
  constexpr Vec2 release{92, 158};
  // In seconds: straight until .35, looping until 1.35, sailing until 3.15. At speed 330 the
  // one-second loop is a circle of about 53 units radius.
  constexpr float speed = 330, climb = 24, loopsAt = .35f, loop = 1, sailsAt = loopsAt + loop, away = 1.8f;
  engine::Placement& plane = flying->placement();
  Vec2 place = seat->placement().localPosition().xy() + release;
  flying->setActive(true);
  for (float time = 0; time < sailsAt + away; time += engine::clock().frameLength()) {
    const float round = std::clamp((time - loopsAt) / loop, 0.f, 1.f);
    const float sails = std::clamp((time - sailsAt) / away, 0.f, 1.f);
    // Starts at 24 degrees, reaches 384 after the loop, and levels out to 360 while it sails away.
    const float heading = climb + 360 * round - climb * sails;
    const float size = 1 - .75f * sails;
    // Speed shrinks with the size, down to a quarter, which makes the plane seem to fly into the
    // distance.
    place += engine::Affine::turn(heading).apply({speed * size * engine::clock().frameLength(), 0});
    plane.setLocalPosition(place);
    plane.setRotation(heading);
    plane.setScale(size);
    co_await engine::nextFrame();
  }
  flying->setActive(false);
}

void CarpetActivity::reset() {
  // Stopped first, so that the flight can't go on moving a hidden plane.
  stop("fly");
  flying->setActive(false);
}
