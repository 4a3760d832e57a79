#include "playareas/garden/activities/SwingActivity.h"

Sequence SwingActivity::visit() {
  constexpr double period = 2.4;
  for (const char* const swing : {"_2", "_2", "", "_2"}) {
    rocking_.begin(period);
    co_await play("swing- plane1/Zo_N_Swing_Front" + std::string(swing));
  }
  rocking_.end();
  co_await hopOff("Toy_Garden/Happy_Jumping_Half_2", 0, .3f, aside());
}

void SwingActivity::onEvent(const std::string& event) {
  if (event == "Yahoo_2") say("Yahoo_2");
}

void SwingActivity::onFrame() {
  // Seen from the front: what comes towards us grows, and its ropes seem shorter.
  constexpr float growth = .1f, lean = 20;
  const float u = rocking_.go(), size = 1 + growth * u;
  const float down = size * std::cos(lean * u * std::numbers::pi_v<float> / 180);
  _swing->placement().setScale({size, down, 1});
  // He grows with it, and stays as tall as he is.
  seat->placement().setScale(size);
  seat->placement().setWorldPosition(board->placement().worldPosition());
}
