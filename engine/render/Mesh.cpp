#include "engine/render/Mesh.h"

#include <algorithm>

namespace engine {

namespace {

std::uint8_t byte(float part) { return static_cast<std::uint8_t>(std::clamp(part, 0.f, 1.f) * 255 + .5f); }

std::uint8_t times(std::uint8_t a, std::uint8_t b) { return static_cast<std::uint8_t>((a * b + 127) / 255); }

}  // namespace

Rgba multiplied(Colour c) { return {byte(c.r * c.a), byte(c.g * c.a), byte(c.b * c.a), byte(c.a)}; }

void Mesh::clear() {
  vertices.clear();
  indices.clear();
  runs.clear();
  kept_.clear();
  keepsColours_ = false;
}

Mesh::Run& Mesh::runOf(const Texture* texture) {
  if (runs.empty() || runs.back().texture != texture || runs.back().keepsColours != keepsColours_)
    runs.push_back(
        {texture, static_cast<int>(vertices.size()), 0, static_cast<int>(indices.size()), 0, keepsColours_});
  return runs.back();
}

int Mesh::corners(const Texture* texture, std::initializer_list<Vertex> added) {
  Run& run = runOf(texture);
  const int first = run.vertexCount;
  vertices.insert(vertices.end(), added);
  run.vertexCount += static_cast<int>(added.size());
  return first;
}

void Mesh::triangles(std::initializer_list<int> numbers) {
  indices.insert(indices.end(), numbers);
  runs.back().indexCount += static_cast<int>(numbers.size());
}

void Mesh::quad(const Texture* texture, Rect rect, Rect source, Colour colour, const Affine& place) {
  const Rgba c = multiplied(colour);
  const float right = rect.x + rect.width, top = rect.y + rect.height;
  const float sourceRight = source.x + source.width, sourceBottom = source.y + source.height;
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
    Run& mine = runOf(run.texture);
    for (int i = run.firstVertex; i < run.firstVertex + run.vertexCount; ++i) {
      Vertex v = other.vertices[static_cast<std::size_t>(i)];
      v.position = place.apply(v.position);
      if (tinted)
        v.colour = {times(v.colour.r, colour.r), times(v.colour.g, colour.g), times(v.colour.b, colour.b),
                    times(v.colour.a, colour.a)};
      vertices.push_back(v);
    }
    for (int i = run.firstIndex; i < run.firstIndex + run.indexCount; ++i)
      indices.push_back(other.indices[static_cast<std::size_t>(i)] + mine.vertexCount);
    mine.vertexCount += run.vertexCount;
    mine.indexCount += run.indexCount;
  }
}

}  // namespace engine
