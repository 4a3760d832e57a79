#include "tools/play/Finger.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Canvases.h"

using namespace engine;
using What = Input::PointerChange::What;

Vec2 Finger::middle(const Object& object) {
  const Placement& placement = object.placement();
  return canvases().fromLocal(placement.rect().center(), placement);
}

void Finger::tell(What what, Vec2 wheel) {
  input().pointer({number_, what, place_, wheel});
  runtime_.frame(frame_);
}

void Finger::press(Vec2 pixels) {
  place_ = pixels;
  tell(What::Down);
}

void Finger::moveTo(Vec2 pixels, double seconds) {
  const Vec2 from = place_;
  const long steps = std::max(1L, std::lround(seconds / frame_));
  for (long step = 1; step <= steps; ++step) {
    place_ = mix(from, pixels, static_cast<float>(step) / static_cast<float>(steps));
    tell(What::Move);
  }
}

void Finger::release() { tell(What::Up); }

void Finger::tap(Vec2 pixels) {
  press(pixels);
  moveTo(pixels, 0.1);
  release();
}

void Finger::drag(Vec2 from, Vec2 to, double seconds) {
  press(from);
  moveTo(to, seconds);
  release();
}

void Finger::wheel(Vec2 pixels, Vec2 notches) {
  place_ = pixels;
  tell(What::Wheel, notches);
}
