#include "playareas/garden/activities/TrampolineActivity.h"

using engine::seconds;

Sequence TrampolineActivity::visit() {
  co_await play("Toy_Garden/Zo_Hanging_R");
  for (int bounces = 0; bounces < 2; ++bounces) {
    start(swingMat(3), "mat");
    co_await play("Toy_Garden/Zo_Trampoline_3Jump");
  }
  start(swingMat(1), "mat");
  say("Zorbi_Jump");
  co_await hopOff("Toy_Garden/Zo_Trampoline_3Jump_To_Idle", .3f, .5f, aside());
}

Sequence TrampolineActivity::swingMat(int landings) {
  constexpr double bounce = 1.1, deep = .1, up = .1;
  for (int i = 0; i < landings; ++i) {
    sound(std::exchange(TrampolineCounter, 1 - TrampolineCounter) ? "Trampoline_Jumping2"
                                                                  : "Trampoline_Jumping1");
    showMat(matDown);
    co_await seconds(deep);
    showMat(matUp);
    co_await seconds(up);
    showMat(mat);
    co_await seconds(bounce - deep - up);
  }
}

void TrampolineActivity::showMat(const Ref<Object>& shown) {
  for (const Ref<Object>& one : {mat, matDown, matUp}) one->setActive(one == shown);
}

void TrampolineActivity::onEvent(const std::string& event) {
  if (event != "Play_Audio") return;
  say("Trampoline_Jumping_Happy" + std::to_string(Counter + 1));
  Counter = (Counter + 1) % 3;
}

void TrampolineActivity::reset() {
  stop("mat");
  showMat(mat);
  Counter = 0;
}
