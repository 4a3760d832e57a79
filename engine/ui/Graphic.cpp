#include "engine/ui/Graphic.h"

#include "engine/ui/ContentSizeFitter.h"

namespace engine {

bool Graphic::covers(Vec2 point) const { return placement().rect().contains(point); }

void Graphic::setMaterial(std::optional<Material> material) {
  if (material_ == material) return;
  material_ = material;
  redraw();
}

void Graphic::redrawAndFit() {
  redraw();
  if (const Ref<ContentSizeFitter> fitter = object().get<ContentSizeFitter>()) fitter->changed();
}

}  // namespace engine
