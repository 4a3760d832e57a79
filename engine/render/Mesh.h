#pragma once

#include <memory>
#include <vector>

#include "engine/object/Geometry.h"

namespace engine {

class Texture;

/// A corner of a triangle, laid out as SDL draws it. The colour is multiplied by its opacity; an opacity of 0
/// under a colour adds light.
struct Vertex {
  Vec2 position;
  struct {
    std::uint8_t r, g, b, a;
  } colour;
  Vec2 texture;
};

/// Triangles, grouped into runs of one texture. Who adds them keeps the texture alive.
class Mesh {
 public:
  struct Run {
    const Texture* texture = nullptr;  // none: plain colour
    int firstIndex = 0, indexCount = 0;
  };
  std::vector<Vertex> vertices;
  std::vector<int> indices;
  std::vector<Run> runs;

  void clear();
  /// A rectangle, placed by `place`; `source` in parts of the texture, its y pointing down as in the texture.
  void quad(const Texture* texture, Rect rect, Rect source, Colour colour, const Affine& place = {});
  /// Adds `count` corners and returns the first one's index; `triangle` then names them.
  int corners(const Texture* texture, std::initializer_list<Vertex> vertices);
  void triangle(int a, int b, int c);
  void append(const Mesh& other);
};

decltype(Vertex::colour) vertexColour(Colour colour);

}  // namespace engine
