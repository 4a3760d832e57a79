#include "engine/ui/ShapeEffect.h"

namespace engine {

ShapeEffect::ShapeEffect() {
  setColour({0, 0, 0});
  setTakesTouches(false);
}

void ShapeEffect::setDistance(Vec2 distance) {
  if (std::exchange(distance_, distance) != distance) redraw();
}

Colour ShapeEffect::shownColour() const {
  const Colour own = Graphic::shownColour();
  const Graphic* const along = fadesAlong_ ? shape() : nullptr;
  return along ? own.withAlpha(own.a * along->colour().a) : own;
}

Graphic* ShapeEffect::shape() const {
  for (const auto& component : object().componentList()) {
    auto* const graphic = dynamic_cast<Graphic*>(component.get());
    if (graphic && graphic->active() && !dynamic_cast<ShapeEffect*>(graphic)) return graphic;
  }
  return nullptr;
}

}  // namespace engine
