/*
 * Draws one glyph of a face as a small picture of opacities. FreeType loads the outline, which is
 * widened, slanted and moved by a part of a pixel before it becomes pixels, and these are copied
 * into a bitmap with an empty rim. A glyph that can't be loaded or drawn gives an empty bitmap,
 * and so does one without ink.
 */
#include "engine/text/GlyphPainter.h"

#include <ft2build.h>

#include <algorithm>
#include <cmath>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace engine {

namespace {

/// FreeType counts in 64ths of a pixel.
FT_Pos fixed(float pixels) { return std::lround(pixels * 64); }

using GlyphOutline = std::unique_ptr<FT_GlyphRec, void (*)(FT_Glyph)>;

// If the stroker fails, the glyph keeps its old outline; otherwise the outer border takes its
// place and the reset frees the old one.
void widen(GlyphOutline& glyph, float pixels) {
  FT_Stroker stroker = nullptr;
  if (FT_Stroker_New(glyph->library, &stroker) != 0) return;
  FT_Stroker_Set(stroker, fixed(pixels), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Glyph widened = glyph.get();
  if (FT_Glyph_StrokeBorder(&widened, stroker, false, false) == 0) glyph.reset(widened);
  FT_Stroker_Done(stroker);
}

GlyphBitmap withRim(const FT_BitmapGlyph drawn) {
  const FT_Bitmap& from = drawn->bitmap;
  GlyphBitmap bitmap;
  if (from.width == 0 || from.rows == 0) return bitmap;
  // A drawing of 5 by 7 pixels becomes 7 by 9, and its first pixel lands at index 1 * 7 + 1 = 8.
  bitmap.width = static_cast<int>(from.width) + 2;
  bitmap.height = static_cast<int>(from.rows) + 2;
  bitmap.left = drawn->left - 1;
  bitmap.top = drawn->top + 1;
  bitmap.opacities.resize(static_cast<std::size_t>(bitmap.width) * static_cast<std::size_t>(bitmap.height));
  for (unsigned row = 0; row < from.rows; ++row)
    std::copy_n(from.buffer + static_cast<std::ptrdiff_t>(row) * from.pitch, from.width,
                bitmap.opacities.begin() + (static_cast<std::ptrdiff_t>(row) + 1) * bitmap.width + 1);
  return bitmap;
}

}  // namespace

GlyphBitmap paintGlyph(const Face& face, std::uint32_t id, const GlyphLook& look) {
  const FT_Face outlines = face.outlines();
  FT_Glyph loaded = nullptr;
  // At 72 dots per inch a point is a pixel. The size is set on the face itself, so each call sets
  // it anew.
  if (FT_Set_Char_Size(outlines, 0, fixed(look.size), 72, 72) != 0 ||
      FT_Load_Glyph(outlines, id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
      FT_Get_Glyph(outlines->glyph, &loaded) != 0)
    return {};
  GlyphOutline glyph(loaded, FT_Done_Glyph);
  if (look.widened > 0) widen(glyph, look.widened);
  if (look.slanted) {
    // In 16.16 fixed point 0x3400 is about .2: a point 10 pixels up moves 2 to the right.
    FT_Matrix slant{0x10000, 0x3400, 0, 0x10000};
    FT_Glyph_Transform(glyph.get(), &slant, nullptr);
  }
  // Many fonts draw a letter from strokes that lie over each other; their edges mustn't count twice.
  if (glyph->format == FT_GLYPH_FORMAT_OUTLINE)
    reinterpret_cast<FT_OutlineGlyph>(glyph.get())->outline.flags |= FT_OUTLINE_OVERLAP;
  // From quarters to 64ths: 3 becomes 48, or .75 of a pixel.
  FT_Vector shift{look.quarter * 16, 0};
  FT_Glyph drawn = glyph.get();
  if (FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, &shift, false) != 0) return {};
  const GlyphOutline owned(drawn, FT_Done_Glyph);
  return withRim(reinterpret_cast<FT_BitmapGlyph>(drawn));
}

}  // namespace engine
