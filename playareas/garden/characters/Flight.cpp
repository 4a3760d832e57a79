#include "playareas/garden/characters/Flight.h"

using engine::Vec2;

namespace {

constexpr float gravity = 1400;
constexpr float fastest = 1000, slowest = 160;
/// Also who is thrown straight ahead flies in a bow.
constexpr float lift = .22f;
/// No higher than this, or he is gone from the screen.
constexpr float ceiling = -165;
/// He bounces off the garden's ends, and off the house.
constexpr float bounce = -.45f;
/// To the side, when he is only set down.
constexpr float quickest = 350;
/// A throw is faster than this. Unless it goes down, it lasts at least so long: time to turn over once.
constexpr float hard = 380, shortest = .68f;

}  // namespace

Vec2 Flight::thrown(Vec2 finger) {
  const float speed = finger.length();
  if (speed < slowest) return {};
  // The faster, the less is added: a wild throw goes far, but not out of the world.
  const float kept = fastest * std::tanh(speed / (1.5f * fastest));
  return finger * (kept / speed) + Vec2{0, kept * lift};
}

Flight::Flight(Vec2 feet, Vec2 speed, float ground, Vec2 ends, float turned)
    : feet_(feet),
      speed_(speed),
      ground_(ground),
      ends_(ends),
      turned_(turned),
      isThrown_(speed.length() > hard) {
  const bool goesDown = speed.y < -std::abs(speed.x);
  if (isThrown_ && !goesDown)
    speed_.y = std::max(speed_.y, gravity * shortest / 2 - std::max(0.f, feet.y - ground) / shortest);
  speed_.y = std::min(speed_.y, std::sqrt(2 * gravity * std::max(0.f, ceiling - feet.y)));
  const float time = timeLeft();
  if (isThrown_ && time > .5f) somersaults_ = time > 1.1f ? 2 : 1;
  const float whole = speed.x > 0 ? -360.f : 360.f;
  if (time > 0) turnSpeed_ = (whole * static_cast<float>(somersaults_) - turned) / time;
}

float Flight::timeLeft() const {
  const float height = std::max(0.f, feet_.y - ground_);
  return (speed_.y + std::sqrt(speed_.y * speed_.y + 2 * gravity * height)) / gravity;
}

bool Flight::go(float seconds) {
  const float left = timeLeft(), time = std::min(seconds, left);
  feet_ += speed_ * time - Vec2{0, gravity * time * time / 2};
  speed_.y -= gravity * time;
  turned_ += turnSpeed_ * time;
  if ((feet_.x < ends_.x && speed_.x < 0) || (feet_.x > ends_.y && speed_.x > 0)) speed_.x *= bounce;
  feet_.x = std::clamp(feet_.x, ends_.x, ends_.y);
  if (seconds < left) return false;
  feet_.y = ground_;
  turned_ = 0;
  return true;
}

void Flight::aimAt(float x) {
  // As he flies anyway, perhaps off an end of the garden.
  if (x == end().x) return;
  const float way = x - feet_.x, needed = std::abs(way) / quickest;
  if (!isThrown_ && timeLeft() < needed) {
    // Set down where another stands, he hops aside.
    speed_.y = gravity * needed / 2 - std::max(0.f, feet_.y - ground_) / needed;
    turnSpeed_ = -turned_ / needed;
  }
  if (const float time = timeLeft(); time > 0) speed_.x = way / time;
}

Vec2 Flight::end() const { return {std::clamp(feet_.x + speed_.x * timeLeft(), ends_.x, ends_.y), ground_}; }

float Flight::impact() const { return std::abs(speed_.y - gravity * timeLeft()); }
