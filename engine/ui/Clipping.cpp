#include "engine/ui/Clipping.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

std::uint8_t between(std::uint8_t a, std::uint8_t b, float part) {
  return static_cast<std::uint8_t>(static_cast<float>(a) +
                                   (static_cast<float>(b) - static_cast<float>(a)) * part + .5f);
}

Vertex between(const Vertex& a, const Vertex& b, float part) {
  return {mix(a.position, b.position, part),
          {between(a.colour.r, b.colour.r, part), between(a.colour.g, b.colour.g, part),
           between(a.colour.b, b.colour.b, part), between(a.colour.a, b.colour.a, part)},
          mix(a.texture, b.texture, part)};
}

/// Where the edge between two corners meets a line. The same to the last bit from either side, or there would
/// be a gap between two triangles that share the edge.
Vertex crossing(const Vertex& a, const Vertex& b, const HalfPlane& line) {
  const auto order = [](Vec2 p) { return std::pair(p.x, p.y); };
  if (order(b.position) < order(a.position)) return crossing(b, a, line);
  const float da = line.distance(a.position), db = line.distance(b.position);
  return between(a, b, da / (da - db));
}

/// A triangle, and what is left of it after a few cuts.
class Polygon {
 public:
  void add(const Vertex& v) {
    if (count_ < std::size(corners_)) corners_[count_++] = v;
  }
  void cut(const HalfPlane& line) {
    Polygon left;
    for (std::size_t i = 0; i < count_; ++i) {
      const Vertex &a = corners_[i], &b = corners_[(i + 1) % count_];
      const bool isInside = line.distance(a.position) >= 0;
      if (isInside) left.add(a);
      if (isInside != (line.distance(b.position) >= 0)) left.add(crossing(a, b, line));
    }
    *this = left;
  }
  void addTo(Mesh& mesh, const Texture* texture) const {
    if (count_ < 3) return;
    const int first = mesh.corners(texture, {corners_[0], corners_[1]});
    for (int i = 2; i < static_cast<int>(count_); ++i) {
      mesh.corners(texture, {corners_[i]});
      mesh.triangle(first, first + i - 1, first + i);
    }
  }

 private:
  // Each cut adds one corner at most; masks in masks hardly ever make more than a few.
  Vertex corners_[16];
  std::size_t count_ = 0;
};

/// Most triangles lie wholly beyond one of the lines; that is quickly seen.
bool isCutOff(const Vertex* const (&corners)[3], std::span<const HalfPlane> lines) {
  return std::any_of(lines.begin(), lines.end(), [&](const HalfPlane& line) {
    return std::all_of(std::begin(corners), std::end(corners),
                       [&](const Vertex* corner) { return line.distance(corner->position) < 0; });
  });
}

}  // namespace

HalfPlane HalfPlane::through(Vec2 a, Vec2 b, Vec2 inner) {
  HalfPlane line{a.y - b.y, b.x - a.x, a.x * b.y - b.x * a.y};
  return line.distance(inner) < 0 ? HalfPlane{-line.x, -line.y, -line.c} : line;
}

void addClipped(const Mesh& triangles, std::span<const HalfPlane> lines, Mesh& into) {
  for (const Mesh::Run& run : triangles.runs)
    for (int i = run.firstIndex; i < run.firstIndex + run.indexCount; i += 3) {
      const int* const index = &triangles.indices[static_cast<std::size_t>(i)];
      const Vertex* const first = &triangles.vertices[static_cast<std::size_t>(run.firstVertex)];
      const Vertex* const corners[] = {first + index[0], first + index[1], first + index[2]};
      if (isCutOff(corners, lines)) continue;
      Polygon polygon;
      for (const Vertex* corner : corners) polygon.add(*corner);
      for (const HalfPlane& line : lines) polygon.cut(line);
      polygon.addTo(into, run.texture);
    }
}

}  // namespace engine
