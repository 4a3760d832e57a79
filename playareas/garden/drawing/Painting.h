#pragma once

#include <optional>

#include "engine/object/Geometry.h"
#include "engine/render/PixelImage.h"
#include "engine/render/Texture.h"
#include "playareas/garden/drawing/Brush.h"

/// A picture that a child paints. It is kept in memory, and shown by a texture that gets only what has
/// changed.
class Painting {
 public:
  static constexpr int side = 512;
  static constexpr std::uint32_t white = 0xFFFFFFFF;

  /// A place in it, counted from its lower left corner.
  struct Texel {
    int x = 0, y = 0;
    friend bool operator==(Texel, Texel) = default;
  };

  /// An empty sheet, or a picture of this size, opaque all over.
  explicit Painting(engine::PixelImage picture = {side, side, white});

  const engine::PixelImage& picture() const { return picture_; }
  std::shared_ptr<const engine::Texture> texture() const { return texture_; }

  /// One dab of the brush. Of what lies beyond the edges, nothing is seen.
  void PaintImmediate(Texel place, const Brush& brush, std::uint32_t colour);
  /// Dab beside dab, both ends included, so that no finger is too quick for it.
  void DrawLine(Texel start, Texel end, const Brush& brush, std::uint32_t colour);
  /// Shows what has changed since the last time; false when nothing has.
  bool show();

  /// The strongest colour around a place; none where all is white.
  std::optional<std::uint32_t> colourNear(Texel place, int radius) const;
  bool isEmpty() const;

 private:
  std::uint32_t* row(int y) { return &picture_.at(0, side - 1 - y); }

  engine::PixelImage picture_;
  std::shared_ptr<engine::Texture> texture_;
  /// What has changed, by its lowest and highest dots.
  Texel low_, high_;
  std::vector<std::uint32_t> changed_;
};
