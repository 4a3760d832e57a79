#include "playareas/garden/characters/Dangling.h"

using engine::Vec2;

namespace {

constexpr float gravity = 3000, air = 1.8f;
/// He never hangs head down.
constexpr float steepest = 72;
/// Short enough that the string stays taut in a child's wildest swing.
constexpr float step = 1 / 240.f;
/// How soon the measured speed follows the finger. It rests for a moment before it lets go.
constexpr float speedFollows = 15;

}  // namespace

void Dangling::follow(Vec2 finger, float seconds, float wind) {
  if (seconds <= 0) return;
  const Vec2 from = finger_;
  speed_ += ((finger - from) * (1 / seconds) - speed_) * std::min(1.f, seconds * speedFollows);
  const int steps = std::max(1, static_cast<int>(std::ceil(seconds / step)));
  const float time = seconds / static_cast<float>(steps);
  for (int i = 1; i <= steps; ++i) {
    finger_ = mix(from, finger, static_cast<float>(i) / static_cast<float>(steps));
    const Vec2 force = Vec2{0, -gravity} - (way_ + Vec2{wind, 0}) * air;
    way_ += force * time;
    const Vec2 free = weight_ + way_ * time, hangs = free - finger_;
    const float most = steepest * std::numbers::pi_v<float> / 180;
    const float angle = std::clamp(std::atan2(hangs.x, -hangs.y), -most, most);
    const Vec2 held = finger_ + Vec2{std::sin(angle), -std::cos(angle)} * string;
    way_ = (held - weight_) * (1 / time);
    weight_ = held;
  }
}

float Dangling::angle() const {
  const Vec2 hangs = weight_ - finger_;
  return std::atan2(hangs.x, -hangs.y) * 180 / std::numbers::pi_v<float>;
}
