#include "playareas/garden/drawing/Stroke.h"

using engine::Vec2;

std::vector<Vec2> Stroke::goOn(Vec2 next) {
  constexpr float shortest = 6;
  /// The cosine of the sharpest bend that isn't a corner.
  constexpr float bend = .75f;
  const Vec2 from = std::exchange(last_, next), way = next - from;
  const float length = way.length();
  if (length == 0) return {};
  const Vec2 straight = way * (1 / length), begin = std::exchange(heading_, straight);
  const float along = begin.x * straight.x + begin.y * straight.y;
  if (length < shortest || along < bend) return {next};

  // On a circle it would arrive as it has left, seen from the other end. It may be about to go straight on,
  // though.
  constexpr float doubt = .35f;
  const Vec2 end = mix(straight * (2 * along) - begin, straight, doubt);
  heading_ = end * (1 / end.length());
  const Vec2 first = from + begin * (length / 3), second = next - heading_ * (length / 3);
  std::vector<Vec2> places;
  const float steps = std::ceil(length / shortest);
  for (float step = 1; step < steps; ++step) {
    const float t = step / steps, u = 1 - t;
    places.push_back(from * (u * u * u) + first * (3 * u * u * t) + second * (3 * u * t * t) +
                     next * (t * t * t));
  }
  places.push_back(next);
  return places;
}
