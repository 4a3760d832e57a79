#include "engine/ui/TouchedAsDrawn.h"

#include <algorithm>

namespace engine {

namespace {

bool isIn(const Mesh& mesh, Vec2 point) {
  const auto corner = [&](std::size_t i) {
    return mesh.vertices[static_cast<std::size_t>(mesh.indices[i])].position - point;
  };
  for (std::size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
    const Vec2 a = corner(i), b = corner(i + 1), c = corner(i + 2);
    const float ab = a.x * b.y - a.y * b.x, bc = b.x * c.y - b.y * c.x, ca = c.x * a.y - c.y * a.x;
    if ((ab >= 0 && bc >= 0 && ca >= 0) || (ab <= 0 && bc <= 0 && ca <= 0)) return true;
  }
  return false;
}

}  // namespace

bool TouchedAsDrawn::letsThrough(Graphic& graphic, Vec2 point) {
  // What nobody sees is there to be touched.
  if (graphic.colour().a <= 0 || !graphic.object().getAbove<TouchedAsDrawn>()) return false;
  Mesh mesh;
  graphic.draw(mesh, 1);
  /// Small fingers miss.
  constexpr float near = 8;
  const auto around = {Vec2{0, 0}, Vec2{near, 0}, Vec2{-near, 0}, Vec2{0, near}, Vec2{0, -near}};
  return !mesh.empty() &&
         std::none_of(around.begin(), around.end(), [&](Vec2 way) { return isIn(mesh, point + way); });
}

}  // namespace engine
