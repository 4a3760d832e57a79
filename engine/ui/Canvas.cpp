/*
 * Canvases and their scalers hold plain values here and leave the work to the shared Canvases. A
 * setter tells it only of a real change: sorting values ask for a new order, scaler values for a
 * new fit to the screen.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Canvases.h"

namespace engine {

void Canvas::onCreate() { canvases().add(*this); }
void Canvas::onDestroy() { placement().setNoCanvas(); }

void Canvas::setOverridesSorting(bool on) {
  if (std::exchange(overridesSorting_, on) != on) canvases().reorder();
}
void Canvas::setOrder(int order) {
  if (std::exchange(order_, order) != order) canvases().reorder();
}
void Canvas::setLayer(std::string layer) {
  if (layer_ == layer) return;
  layer_ = std::move(layer);
  canvases().reorder();
}
void Canvas::setOffScreen(bool on) {
  if (std::exchange(offScreen_, on) != on) canvases().reorder();
}

void CanvasScaler::onActive() { canvases().fitScreen(); }
void CanvasScaler::onInactive() { canvases().fitScreen(); }

void CanvasScaler::setReference(Vec2 size) {
  // A side of at least 1 keeps pixelsPerUnit() from dividing by zero.
  const Vec2 possible{std::max(size.x, 1.f), std::max(size.y, 1.f)};
  if (std::exchange(reference_, possible) != possible) canvases().fitScreen();
}
void CanvasScaler::setMatch(float match) {
  const float possible = std::clamp(match, 0.f, 1.f);
  if (std::exchange(match_, possible) != possible) canvases().fitScreen();
}

// For a reference of 1136 by 640, a view of 2272 by 640 gives 2 at match 0, 1 at match 1 and about
// 1.41 at .5.
float CanvasScaler::pixelsPerUnit(Vec2 view) const {
  return std::pow(view.x / reference_.x, 1 - match_) * std::pow(view.y / reference_.y, match_);
}

}  // namespace engine
