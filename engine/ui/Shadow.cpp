#include "engine/ui/Shadow.h"

#include <cmath>

#include "engine/ui/Outline.h"

namespace engine {

void Shadow::draw(Mesh& mesh, float pixelsPerUnit) {
  Graphic* const thrower = shape();
  if (!thrower) return;
  const Ref<Outline> outline = object().get<Outline>();
  thrower->drawShape(mesh, pixelsPerUnit, outline && outline->active() ? outline->width() : 0);
  // By whole pixels, so that letters stay crisp.
  const auto whole = [pixelsPerUnit](float way) { return std::round(way * pixelsPerUnit) / pixelsPerUnit; };
  for (Vertex& vertex : mesh.vertices) vertex.position += Vec2{whole(distance().x), whole(distance().y)};
}

}  // namespace engine
