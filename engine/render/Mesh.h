#pragma once

#include <initializer_list>
#include <memory>
#include <vector>

#include "engine/object/Geometry.h"

namespace engine {

class Texture;

/// A colour as the triangles carry it: multiplied by its opacity. An opacity of 0 under a colour adds light.
struct Rgba {
  std::uint8_t r = 255, g = 255, b = 255, a = 255;
  friend bool operator==(Rgba, Rgba) = default;
};
Rgba multiplied(Colour colour);

/// A corner of a triangle; `texture` is in parts of the texture, y pointing down.
struct Vertex {
  Vec2 position;
  Rgba colour;
  Vec2 texture;
};

/// Triangles, grouped into runs of one texture: the fewer runs, the quicker they are drawn. Who adds them
/// keeps the texture alive, or has the mesh do it. Cleared and filled again, a mesh allocates nothing.
class Mesh {
 public:
  /// Its indices count from its own first corner.
  struct Run {
    const Texture* texture = nullptr;  // none: plain colour
    int firstVertex = 0, vertexCount = 0;
    int firstIndex = 0, indexCount = 0;
    /// A tint changes no more than its opacity.
    bool keepsColours = false;
  };
  std::vector<Vertex> vertices;
  std::vector<int> indices;
  std::vector<Run> runs;

  void clear();
  /// Holds on to what its triangles show until it is cleared.
  void keep(std::shared_ptr<const void> shown) { kept_.push_back(std::move(shown)); }
  /// Whether what is added from now on keeps its colours when all is tinted: single letters of a text do.
  void keepColours(bool on) { keepsColours_ = on; }
  bool empty() const { return indices.empty(); }
  /// A rectangle, y up, placed by `place`; `source` in parts of the texture, its y pointing down as there.
  void quad(const Texture* texture, Rect rect, Rect source, Colour colour = {}, const Affine& place = {});
  /// Adds corners and returns the number of the first; `triangle` then names them, until another texture
  /// begins.
  int corners(const Texture* texture, std::initializer_list<Vertex> added);
  void triangle(int a, int b, int c) { triangles({a, b, c}); }
  void triangles(std::initializer_list<int> numbers);
  /// Adds all triangles of another mesh: moved to their place and multiplied by a colour.
  void append(const Mesh& other, const Affine& place = {}, Colour tint = {});
  /// An upright rectangle that hides what lies below the mesh; without a size when none is known.
  Rect solid() const { return solid_; }
  void setSolid(Rect part) { solid_ = part; }
  /// What is added next is a piece by itself for `gather`.
  void endPiece() { pieceEnded_ = true; }
  /// Brings pieces of one texture together, as far as each stays over what it covers: few long runs are drawn
  /// far quicker than many short ones. For a whole picture, once all is added.
  void gather();

 private:
  Run& runOf(const Texture* texture);
  bool keepsColours_ = false, pieceEnded_ = false;
  Rect solid_;
  std::vector<std::shared_ptr<const void>> kept_;
};

}  // namespace engine
