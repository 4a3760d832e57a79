/*
 * Builds lists of triangles and sorts them into runs by texture. Corners and indices are appended
 * to the last run as long as texture and colour keeping stay the same, and each run's indices
 * count from its own first corner. Whole meshes can be copied in with a move and a tint. At the
 * end gather may reorder the runs to join those of one texture, as long as no overlapping pieces
 * change their order.
 */
#include "engine/render/Mesh.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

// Clamps, then rounds to the nearest step: 0.5 becomes 127.5 + 0.5, so 128.
std::uint8_t byte(float part) { return static_cast<std::uint8_t>(std::clamp(part, 0.f, 1.f) * 255 + .5f); }

// Divides by 255 with rounding, so 255 leaves the other factor as it is; 128 times 128 gives 64.
std::uint8_t times(std::uint8_t a, std::uint8_t b) { return static_cast<std::uint8_t>((a * b + 127) / 255); }

}  // namespace

Rgba multiplied(Colour c) { return {byte(c.r * c.a), byte(c.g * c.a), byte(c.b * c.a), byte(c.a)}; }

void Mesh::clear() {
  // Clearing a vector keeps its memory, which the next filling uses again.
  vertices.clear();
  indices.clear();
  runs.clear();
  kept_.clear();
  solid_ = {};
  keepsColours_ = pieceEnded_ = false;
}

Mesh::Run& Mesh::runOf(const Texture* texture) {
  // The exchange stands first so that a pending endPiece is used up even when another condition
  // would begin a run anyway. The returned reference holds until the next run is added.
  const bool another = std::exchange(pieceEnded_, false) || runs.empty() || runs.back().texture != texture ||
                       runs.back().keepsColours != keepsColours_;
  if (another)
    runs.push_back(
        {texture, static_cast<int>(vertices.size()), 0, static_cast<int>(indices.size()), 0, keepsColours_});
  return runs.back();
}

int Mesh::corners(const Texture* texture, std::initializer_list<Vertex> added) {
  Run& run = runOf(texture);
  // Taken before the count grows: with 4 corners in the run, the next quad gets 4 to 7.
  const int first = run.vertexCount;
  for (Vertex corner : added) {
    // One beyond the edge of its texture, be it by a rounding error, and the whole run isn't drawn.
    corner.texture = {std::clamp(corner.texture.x, 0.f, 1.f), std::clamp(corner.texture.y, 0.f, 1.f)};
    vertices.push_back(corner);
  }
  run.vertexCount += static_cast<int>(added.size());
  return first;
}

void Mesh::triangles(std::initializer_list<int> numbers) {
  indices.insert(indices.end(), numbers);
  // Needs a run to exist, so corners must have been called before.
  runs.back().indexCount += static_cast<int>(numbers.size());
}

void Mesh::quad(const Texture* texture, Rect rect, Rect source, Colour colour, const Affine& place) {
  const Rgba c = multiplied(colour);
  const float right = rect.x + rect.width, top = rect.y + rect.height;
  const float sourceRight = source.x + source.width, sourceBottom = source.y + source.height;
  // Positions have y up but the texture has y down, so the lower corners take sourceBottom and the
  // upper ones source.y.
  const int first = corners(texture, {{place.apply({rect.x, rect.y}), c, {source.x, sourceBottom}},
                                      {place.apply({rect.x, top}), c, {source.x, source.y}},
                                      {place.apply({right, top}), c, {sourceRight, source.y}},
                                      {place.apply({right, rect.y}), c, {sourceRight, sourceBottom}}});
  triangles({first, first + 1, first + 2, first, first + 2, first + 3});
}

void Mesh::append(const Mesh& other, const Affine& place, Colour tint) {
  for (const Run& run : other.runs) {
    const Rgba colour = multiplied(run.keepsColours ? Colour{1, 1, 1, tint.a} : tint);
    const bool tinted = colour != Rgba{};
    // The run is chosen by this mesh's own keepsColours_, while the tint follows the flag of the
    // other mesh's run. Runs of the other mesh can melt into one here.
    Run& mine = runOf(run.texture);
    for (int i = run.firstVertex; i < run.firstVertex + run.vertexCount; ++i) {
      Vertex v = other.vertices[static_cast<std::size_t>(i)];
      v.position = place.apply(v.position);
      if (tinted)
        v.colour = {times(v.colour.r, colour.r), times(v.colour.g, colour.g), times(v.colour.b, colour.b),
                    times(v.colour.a, colour.a)};
      vertices.push_back(v);
    }
    // The indices move up by the corners that were in the run before; the counts may therefore
    // grow only after this loop. With 4 corners there, 0 1 2 becomes 4 5 6.
    for (int i = run.firstIndex; i < run.firstIndex + run.indexCount; ++i)
      indices.push_back(other.indices[static_cast<std::size_t>(i)] + mine.vertexCount);
    mine.vertexCount += run.vertexCount;
    mine.indexCount += run.indexCount;
  }
}

namespace {

/// The smallest upright rectangle around some corners.
struct Box {
  // Begins inside out, so that the first corner added sets all four sides.
  float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;

  void add(Vec2 low, Vec2 high) {
    left = std::min(left, low.x), right = std::max(right, high.x);
    top = std::min(top, low.y), bottom = std::max(bottom, high.y);
  }
  bool meets(const Box& b) const {
    // Strict comparisons: boxes that merely touch don't overlap, so neighbouring tiles don't keep
    // each other from being joined.
    return left < b.right && b.left < right && top < b.bottom && b.top < bottom;
  }
};

/// Runs of one texture that will be one.
struct Batch {
  struct Piece {
    const Mesh::Run* run;
    Box box;
  };
  const Texture* texture;
  std::vector<Piece> pieces = {};
  Box box = {};

  void add(const Piece& piece) {
    pieces.push_back(piece);
    box.add({piece.box.left, piece.box.top}, {piece.box.right, piece.box.bottom});
  }
  bool liesUnder(const Box& other) const {
    // The common box rules out most cases cheaply; as it may span gaps between pieces, the pieces
    // themselves decide.
    return box.meets(other) &&
           std::any_of(pieces.begin(), pieces.end(), [&](const Piece& p) { return p.box.meets(other); });
  }
};

/// The batch that a piece can join, going back over those that it doesn't cover; a new one when there is
/// none.
Batch& batchFor(const Batch::Piece& piece, std::vector<Batch>& batches) {
  // With runs A, B, A, the last one may join the first A only if it doesn't overlap B, since it
  // will then be drawn before B. The texture is compared before the overlap because joining a
  // batch at its end still draws the piece over what that batch already holds.
  for (auto batch = batches.rbegin(); batch != batches.rend(); ++batch) {
    if (batch->texture == piece.run->texture) return *batch;
    if (batch->liesUnder(piece.box)) break;
  }
  return batches.emplace_back(Batch{piece.run->texture});
}

}  // namespace

void Mesh::gather() {
  std::vector<Batch> batches;
  for (const Run& run : runs) {
    Batch::Piece piece{&run, {}};
    for (int i = run.firstVertex; i < run.firstVertex + run.vertexCount; ++i) {
      const Vec2 corner = vertices[static_cast<std::size_t>(i)].position;
      piece.box.add(corner, corner);
    }
    batchFor(piece, batches).add(piece);
  }
  // As many batches as runs means that nothing was joined, and the mesh can stay as it is.
  if (batches.size() == runs.size()) return;

  // The corners stay where they are; a run then spans some that are another's.
  std::vector<int> newIndices;
  std::vector<Run> newRuns;
  newIndices.reserve(indices.size());
  for (const Batch& batch : batches) {
    // Pieces join in the order of their corners, so the first and last mark the whole span. Runs
    // of 4 corners at 0 and 8 become one of 12 corners from 0, and the second one's indices grow
    // by 8.
    const Run &first = *batch.pieces.front().run, &last = *batch.pieces.back().run;
    const int begin = static_cast<int>(newIndices.size());
    for (const Batch::Piece& piece : batch.pieces)
      for (int i = 0; i < piece.run->indexCount; ++i)
        newIndices.push_back(indices[static_cast<std::size_t>(piece.run->firstIndex + i)] +
                             piece.run->firstVertex - first.firstVertex);
    newRuns.push_back({batch.texture, first.firstVertex,
                       last.firstVertex + last.vertexCount - first.firstVertex, begin,
                       static_cast<int>(newIndices.size()) - begin});
  }
  indices = std::move(newIndices);
  runs = std::move(newRuns);
}

}  // namespace engine
