/*
 * Marks kept triangles as out of date when something they depend on changes, and builds the white
 * shape for outlines and shadows. Setting the same value again is noticed and costs no drawing.
 */
#include "engine/ui/Graphic.h"

#include "engine/ui/ContentSizeFitter.h"

namespace engine {

bool Graphic::covers(Vec2 point) const { return placement().rect().contains(point); }

void Graphic::drawShape(Mesh& mesh, float pixelsPerUnit, float widened) {
  /// All white for as long as it lives.
  struct Washed {
    std::optional<Material>& material;
    // Swapped in the graphic itself, because a draw such as Image's reads it there; the destructor
    // puts the old one back even if draw throws.
    std::optional<Material> own = std::exchange(material, Material{1, 0, 1, 1, 1, {}});
    ~Washed() { material = own; }
  };
  Mesh shape;
  {
    const Washed washed{material_};
    draw(shape, pixelsPerUnit);
  }
  // Copies in a ring are as good as a true outline while it is thin.
  constexpr int copies = 12;
  // Widened by 4, the copies stand 30 degrees apart, each shifted by 4; at 0 a single unshifted
  // one does.
  for (int i = 0; i < (widened > 0 ? copies : 1); ++i)
    mesh.append(shape,
                Affine::move(Affine::turn(360.f * static_cast<float>(i) / copies).apply({widened, 0})));
}

void Graphic::setClipped(bool on) {
  if (std::exchange(clipped_, on) != on) redraw();
}

void Graphic::setMaterial(std::optional<Material> material) {
  if (material_ == material) return;
  material_ = material;
  redraw();
}

void Graphic::redraw() {
  // All graphics of the object are marked, since an outline beside this one would otherwise keep
  // the old shape.
  for (const auto& component : object().componentList())
    if (auto* const graphic = dynamic_cast<Graphic*>(component.get())) graphic->stale_ = true;
}

void Graphic::redrawAndFit() {
  redraw();
  if (const Ref<ContentSizeFitter> fitter = object().get<ContentSizeFitter>()) fitter->changed();
}

}  // namespace engine
