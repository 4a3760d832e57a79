#include "engine/ui/Outline.h"

#include <algorithm>
#include <cmath>

namespace engine {

float Outline::width() const { return std::max(std::abs(distance().x), std::abs(distance().y)); }

void Outline::draw(Mesh& mesh, float pixelsPerUnit) {
  if (Graphic* const inner = shape()) inner->drawShape(mesh, pixelsPerUnit, width());
}

}  // namespace engine
