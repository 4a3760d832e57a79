/*
 * Decides whether a touch on a graphic falls through to what lies behind it. letsThrough draws the
 * graphic into a mesh, finds which place of the texture lies under the finger, turns that into the
 * picture's own units and asks the rule's Ink whether something is visible there. Pictures that
 * fill their rectangle well, and graphics without a picture, are judged by their triangles alone.
 */
#include "engine/ui/TouchedAsDrawn.h"

#include <algorithm>

#include "engine/render/PixelImage.h"
#include "engine/ui/Image.h"

namespace engine {

namespace {

// Ink's squares per picture unit, so a square is two units wide and high.
constexpr float squaresPerUnit = .5f;

float cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

/// Which place of its texture a mesh shows at a point; none beside it.
std::optional<Vec2> textureAt(const Mesh& mesh, Vec2 point) {
  const auto corner = [&](std::size_t i) { return mesh.vertices[static_cast<std::size_t>(mesh.indices[i])]; };
  for (std::size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
    const Vertex a = corner(i), b = corner(i + 1), c = corner(i + 2);
    // Each product is twice the signed area of the triangle that the point makes with one side.
    // Equal signs mean inside, in either winding, and divided by their sum they are the weights of
    // the opposite corners. A sum of 0 is a triangle without area, which is passed over.
    const float ab = cross(a.position - point, b.position - point);
    const float bc = cross(b.position - point, c.position - point);
    const float ca = cross(c.position - point, a.position - point), all = ab + bc + ca;
    const bool isIn = (ab >= 0 && bc >= 0 && ca >= 0) || (ab <= 0 && bc <= 0 && ca <= 0);
    if (isIn && all != 0) return (a.texture * bc + b.texture * ca + c.texture * ab) * (1 / all);
  }
  return std::nullopt;
}

/// At a point or close by, since small fingers miss.
template <class Sees>
bool isSeenAround(Vec2 point, Sees isSeen) {
  constexpr float near = 8;
  const auto around = {Vec2{0, 0}, Vec2{near, 0}, Vec2{-near, 0}, Vec2{0, near}, Vec2{0, -near}};
  return std::any_of(around.begin(), around.end(), [&](Vec2 way) { return isSeen(point + way); });
}

/// Its triangles fit well enough: there is next to nothing empty in them.
bool isFull(const Picture& picture) {
  // An 80 by 70 solid part in a 100 by 100 picture is full: 5600 * 2 > 10000.
  const Rect solid = picture.solid(), drawn = picture.drawn();
  return solid.width * solid.height * 2 > drawn.width * drawn.height;
}

/// The same place in the picture's own units, y up.
Vec2 placeIn(const Picture& picture, Vec2 texture) {
  const Rect source = picture.source(), drawn = picture.drawn();
  const Vec2 part = texture - source.min();
  return {drawn.x + part.x / source.width * drawn.width, drawn.top() - part.y / source.height * drawn.height};
}

}  // namespace

TouchedAsDrawn::Ink::Ink(const Picture& picture) {
  /// Nobody touches a shadow.
  constexpr std::uint32_t faint = 80;
  const PixelImage pixels = picture.pixels(squaresPerUnit);
  width = pixels.width, height = pixels.height;
  for (const std::uint32_t pixel : pixels.pixels) squares.push_back(pixel >> 24 > faint);
}

bool TouchedAsDrawn::Ink::at(Vec2 place) const {
  const int x = std::clamp(static_cast<int>(place.x * squaresPerUnit), 0, width - 1);
  // Rows count from the top and places from the bottom: with 10 rows, y = 3 gives square 1 from
  // below, so row 8.
  const int y = std::clamp(height - 1 - static_cast<int>(place.y * squaresPerUnit), 0, height - 1);
  return squares[static_cast<std::size_t>(y) * width + x];
}

const TouchedAsDrawn::Ink& TouchedAsDrawn::inkOf(const std::shared_ptr<const Picture>& picture) {
  // The squares are made once for each picture; the key keeps it alive.
  return inks_.try_emplace(picture, *picture).first->second;
}

bool TouchedAsDrawn::isBeside(Graphic& graphic, Vec2 point) {
  Mesh mesh;
  graphic.draw(mesh, 1);
  return !mesh.empty() &&
         !isSeenAround(point, [&](Vec2 place) { return textureAt(mesh, place).has_value(); });
}

bool TouchedAsDrawn::letsThrough(Graphic& graphic, Vec2 point) {
  // What nobody sees is there to be touched.
  if (graphic.colour().a <= 0) return false;
  const Ref<TouchedAsDrawn> rule = graphic.object().getAbove<TouchedAsDrawn>();
  if (!rule) return false;
  const auto* const image = dynamic_cast<const Image*>(&graphic);
  if (!image || !image->picture() || isFull(*image->picture())) return isBeside(graphic, point);
  Mesh mesh;
  graphic.draw(mesh, 1);
  const Picture& picture = *image->picture();
  return !isSeenAround(point, [&](Vec2 at) {
    const std::optional<Vec2> texture = textureAt(mesh, at);
    if (!texture) return false;
    const Vec2 place = placeIn(picture, *texture);
    return picture.solid().contains(place) || rule->inkOf(image->picture().shared()).at(place);
  });
}

}  // namespace engine
