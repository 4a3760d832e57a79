#include "playareas/garden/drawing/Stroke.h"

using engine::Vec2;

std::vector<Vec2> Stroke::goOn(Vec2 next) {
  constexpr float shortest = 6;
  /// In radians: more is a corner.
  constexpr float bend = .72f;
  const Vec2 from = std::exchange(last_, next), way = next - from;
  const float length = way.length();
  if (length == 0) return {};
  const Vec2 before = std::exchange(way_, way);
  const float turn = std::atan2(before.x * way.y - before.y * way.x, before.x * way.x + before.y * way.y);
  // So short a step says little about where the finger is going.
  if (std::min(length, before.length()) < shortest || std::abs(turn) > bend) return {next};

  // The arc of a circle through the last three places. It depends on nothing older, so that a line that goes
  // straight on after a bend is straight at once.
  const float arch = std::tan(turn * length / (length + before.length()));
  const Vec2 outwards = Vec2{way.y, -way.x} * arch;
  std::vector<Vec2> places;
  const float steps = std::ceil(length / shortest);
  for (float step = 1; step < steps; ++step) {
    const float t = step / steps;
    places.push_back(from + way * t + outwards * (t * (1 - t)));
  }
  places.push_back(next);
  return places;
}
