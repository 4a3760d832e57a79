#include "playareas/garden/activities/SwingActivity.h"

#include "engine/time/Clock.h"

Sequence SwingActivity::visit() {
  carries_ = true;
  for (const char* const swing : {"_2", "_2", "", "_2"}) {
    since_ = engine::clock().now();
    co_await play("swing- plane1/Zo_N_Swing_Front" + std::string(swing));
  }
  carries_ = false;
  co_await hopOff("Toy_Garden/Happy_Jumping_Half_2", 0, .3f, aside());
}

void SwingActivity::onEvent(const std::string& event) {
  if (event == "Yahoo_2") say("Yahoo_2");
}

void SwingActivity::reset() { carries_ = false; }

void SwingActivity::onFrame() {
  // Seen from the front: what comes towards us grows, and its ropes seem shorter.
  constexpr double period = 2.4;
  constexpr float growth = .1f, lean = 20, rests = .004f;
  const float rate = carries_ ? 3.f : .9f;
  strength_ =
      engine::mix(strength_, carries_ ? 1.f : 0.f, 1 - std::exp(-rate * engine::clock().frameLength()));
  if (!carries_ && strength_ < rests) strength_ = 0;
  const auto phase =
      static_cast<float>(std::sin(2 * std::numbers::pi * (engine::clock().now() - since_) / period));
  const float u = phase * strength_, size = 1 + growth * u;
  const float down = size * std::cos(lean * u * std::numbers::pi_v<float> / 180);
  _swing->placement().setScale({size, down, 1});
  // He grows with it, and stays as tall as he is.
  seat->placement().setScale(size);
  seat->placement().setWorldPosition(board->placement().worldPosition());
}
