#pragma once

#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/render/Texture.h"
#include "engine/text/GlyphPainter.h"

namespace engine {

/// A glyph in the atlas.
struct GlyphImage {
  const Texture* texture = nullptr;  // none: a blank
  /// In parts of the texture, y pointing down.
  Rect source;
  /// In pixels from the pen, y up.
  Rect place;
};

/// The glyphs of one size. A text keeps the sheets that it shows: their glyphs stay where they are.
class GlyphSheet;

/// The pictures of all letters on the screen, drawn for the very size in which they are seen, so that they
/// are crisp in every window. All texts share it. Sizes that no text shows any more make room when it is
/// needed.
class GlyphAtlas {
 public:
  std::shared_ptr<GlyphSheet> sheet(float pixels);
  /// The sheet's own size stands in place of the look's.
  const GlyphImage& image(GlyphSheet& sheet, const Face& face, std::uint32_t glyph, GlyphLook look);

 private:
  friend class GlyphSheet;
  /// A stretch across a page, filled from the left with glyphs of one size.
  struct Band {
    int page = 0, top = 0, height = 0, filled = 0;
  };
  struct Page {
    std::unique_ptr<Texture> texture;
    /// The heights of what is free, by their tops.
    std::map<int, int> free;
  };

  GlyphImage add(GlyphSheet& sheet, const GlyphBitmap& bitmap);
  Band& bandFor(GlyphSheet& sheet, int width, int height);
  Band take(int height);
  void giveBack(const Band& band);
  bool dropUnused();

  std::vector<Page> pages_;
  std::map<int, std::shared_ptr<GlyphSheet>> sheets_;  // by their size in eighths of a pixel
  long uses_ = 0;
};

GlyphAtlas& glyphAtlas();

}  // namespace engine
