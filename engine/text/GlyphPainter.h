#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/Face.h"

namespace engine {

/// How a glyph is drawn, in pixels.
struct GlyphLook {
  /// Height of the letters' square.
  float size = 0;
  /// How far it lies to the right of a whole pixel, in quarters.
  int quarter = 0;
  /// So much wider all round, for outlines and for fonts without a bold face.
  float widened = 0;
  bool slanted = false;
};

/// A drawn glyph: opacities, rows from the top down, with an empty pixel all round.
struct GlyphBitmap {
  int width = 0, height = 0;
  /// Its left edge and its top seen from the pen, which stands at the letter's foot; y points up.
  int left = 0, top = 0;
  std::vector<std::uint8_t> opacities;
};

GlyphBitmap paintGlyph(const Face& face, std::uint32_t glyph, const GlyphLook& look);

}  // namespace engine
