/*
 * Maps the part of the time that is over to the part of the way that is done. Only the In curves
 * are written out: an Out curve is the same one turned round, 1 - in(1 - t), and an InOut curve
 * joins both halves.
 */
#include "engine/time/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

/// The first half speeds up, the second is its mirror.
template <class In>
float inOut(float t, In in) {
  // With quad, t = .25 gives .25 / 2 = .125 and t = .75 gives 1 - .125 = .875.
  return t < .5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

}  // namespace

float eased(Ease ease, float t, float overshoot) {
  constexpr float quarter = std::numbers::pi_v<float> / 2;
  const auto sine = [](float x) { return 1 - std::cos(x * quarter); };
  const auto quad = [](float x) { return x * x; };
  const auto cubic = [](float x) { return x * x * x; };
  const auto quart = [](float x) { return x * x * x * x; };
  // Below 0 until x reaches overshoot / (overshoot + 1), about .63 by default, so InBack first
  // backs off and OutBack passes 1 before it settles.
  const auto back = [overshoot](float x) { return x * x * ((overshoot + 1) * x - overshoot); };
  switch (ease) {
    case Ease::Linear:
      return t;
    case Ease::InSine:
      return sine(t);
    case Ease::OutSine:
      return 1 - sine(1 - t);
    case Ease::InOutSine:
      return inOut(t, sine);
    case Ease::InQuad:
      return quad(t);
    case Ease::OutQuad:
      return 1 - quad(1 - t);
    case Ease::InOutQuad:
      return inOut(t, quad);
    case Ease::InCubic:
      return cubic(t);
    case Ease::OutCubic:
      return 1 - cubic(1 - t);
    case Ease::InOutCubic:
      return inOut(t, cubic);
    case Ease::InOutQuart:
      return inOut(t, quart);
    case Ease::InBack:
      return back(t);
    case Ease::OutBack:
      return 1 - back(1 - t);
    case Ease::Smooth:
      return t * t * (3 - 2 * t);
    case Ease::Hold:
      return t < 1 ? 0 : 1;
  }
  return t;
}

}  // namespace engine
