#include "playareas/garden/activities/SkateRampActivity.h"

Sequence SkateRampActivity::visit() {
  const std::string roll = "Toy_Garden/Zo_Skateboard_Slide_Left_To_Right";
  co_await play("Toy_Garden/Zo_Hanging_R");
  side_ = aside() > 0 ? 1.f : -1.f;
  constexpr double period = 3.6;
  rocking_.begin(period);
  co_await play(roll + "_Start");
  for (int rolls = 0; rolls < 2; ++rolls) co_await play(roll);
  rocking_.end();
  co_await hopOff(roll + "_End", .3f, .3f, aside());
  co_await play("Toy_Garden/Happy_Jumping");
}

void SkateRampActivity::onEvent(const std::string& event) {
  if (event == "Play_Audio") sayOneOf("SkateRampActivity", "PM_SkateBoardSounds");
}

void SkateRampActivity::onFrame() {
  constexpr float steepest = 32;
  skateboard->placement().setRotation(steepest * side_ * rocking_.go());
}
