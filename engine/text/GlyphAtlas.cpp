/*
 * Paints glyphs once per size and look, and packs them into shared texture pages. A caller takes a
 * sheet for its size and asks it for images; a new one is painted and set into a band, a
 * horizontal strip of a page that fills from left to right. Bands belong to sheets, and pages keep
 * lists of their free strips. Callers must hold on to the sheet while they use its images: once
 * nobody else does, its room may be given to other glyphs.
 */
#include "engine/text/GlyphAtlas.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr int pageSize = 1024;

// Faces are told apart by address, not by content.
struct Key {
  const Face* face;
  std::uint32_t glyph;
  std::uint32_t look;
  bool operator==(const Key&) const = default;
};
struct KeyHash {
  std::size_t operator()(const Key& key) const {
    const std::uint64_t both = std::uint64_t{key.glyph} << 32 | key.look;
    return std::hash<const void*>()(key.face) ^ std::hash<std::uint64_t>()(both * 0x9E3779B97F4A7C15);
  }
};

}  // namespace

class GlyphSheet {
 public:
  explicit GlyphSheet(float pixels) : pixels(pixels) {}

  float pixels;
  long lastUse = 0;
  std::vector<GlyphAtlas::Band> bands;
  std::unordered_map<Key, GlyphImage, KeyHash> images;
};

std::shared_ptr<GlyphSheet> GlyphAtlas::sheet(float pixels) {
  // Sizes are rounded to eighths of a pixel, so that nearly equal ones share a sheet: 12.3 becomes
  // 98 eighths, or 12.25. The least is one pixel.
  const int eighths = std::max(8, static_cast<int>(std::lround(pixels * 8)));
  std::shared_ptr<GlyphSheet>& sheet = sheets_[eighths];
  if (!sheet) sheet = std::make_shared<GlyphSheet>(static_cast<float>(eighths) / 8);
  sheet->lastUse = ++uses_;
  return sheet;
}

const GlyphImage& GlyphAtlas::image(GlyphSheet& sheet, const Face& face, std::uint32_t glyph,
                                    GlyphLook look) {
  const long widened = std::lround(look.widened * 4);
  // The lowest two bits hold the quarter, which must lie within 0 to 3, the next one the slant,
  // and the rest the widening in quarters of a pixel. A widening of .3 counts as 1; slanted and
  // with quarter 2 that makes 8 + 4 + 2 = 14.
  const Key key{&face, glyph, static_cast<std::uint32_t>(widened << 3 | look.slanted << 2 | look.quarter)};
  const auto known = sheet.images.find(key);
  if (known != sheet.images.end()) return known->second;
  look.size = sheet.pixels * face.scale();
  // Painted with the rounded value, so that the image doesn't depend on which of several looks
  // with the same key came first.
  look.widened = static_cast<float>(widened) / 4;
  return sheet.images[key] = add(sheet, paintGlyph(face, glyph, look));
}

GlyphImage GlyphAtlas::add(GlyphSheet& sheet, const GlyphBitmap& bitmap) {
  // Blanks and glyphs larger than a page get an empty image, which `image` remembers too, so they
  // aren't painted again.
  if (bitmap.opacities.empty() || bitmap.width > pageSize || bitmap.height > pageSize) return {};
  Band& band = bandFor(sheet, bitmap.width, bitmap.height);
  std::vector<std::uint32_t> pixels(bitmap.opacities.size());
  // White, multiplied by its opacity: 0x80 becomes 0x80808080.
  std::transform(bitmap.opacities.begin(), bitmap.opacities.end(), pixels.begin(),
                 [](std::uint8_t opacity) { return opacity * 0x01010101u; });
  // Pages hold their textures by pointer, so this address stays good when the list of pages grows.
  Texture& texture = *pages_[static_cast<std::size_t>(band.page)].texture;
  texture.add(band.filled, band.top, bitmap.width, bitmap.height, pixels);
  // To the middle of the clear rim: beyond it lie other letters, which a turned one would show at its edges.
  const auto within = [](int x, int y, int width, int height) {
    return Rect{static_cast<float>(x) + .5f, static_cast<float>(y) + .5f, static_cast<float>(width - 1),
                static_cast<float>(height - 1)};
  };
  const Rect source = within(band.filled, band.top, bitmap.width, bitmap.height);
  // Both rectangles are inset by the same half pixel, so the glyph keeps its scale. The source is
  // in parts of the page, from 0 to 1.
  const GlyphImage image{
      &texture,
      {source.x / pageSize, source.y / pageSize, source.width / pageSize, source.height / pageSize},
      within(bitmap.left, bitmap.top - bitmap.height, bitmap.width, bitmap.height)};
  band.filled += bitmap.width;
  return image;
}

/// A band that isn't much higher than the glyph, and has room left.
GlyphAtlas::Band& GlyphAtlas::bandFor(GlyphSheet& sheet, int width, int height) {
  for (Band& band : sheet.bands)
    if (band.filled + width <= pageSize && height <= band.height && band.height <= height * 3 / 2 + 4)
      return band;
  return sheet.bands.emplace_back(take(std::min(pageSize, (height + 7) / 8 * 8)));
}

GlyphAtlas::Band GlyphAtlas::take(int height) {
  // Looks for the first free strip that is high enough, and drops one unused sheet after another
  // before it looks again. A new page is made only when none is left to drop.
  do {
    for (std::size_t page = 0; page < pages_.size(); ++page)
      for (const auto& [top, room] : pages_[page].free) {
        if (room < height) continue;
        const Band band{static_cast<int>(page), top, height};
        // The rest goes in before the old entry is erased, as `top` and `room` refer into that
        // entry. Taking 24 from {0: 1024} leaves {24: 1000}.
        if (room > height) pages_[page].free[top + height] = room - height;
        pages_[page].free.erase(top);
        return band;
      }
  } while (dropUnused());
  pages_.push_back({std::make_unique<Texture>(pageSize, pageSize), {{0, pageSize}}});
  // Ends at the second call, since no band is higher than an empty page.
  return take(height);
}

// Joins the strip with free neighbours, or the page would crumble into pieces too low for large
// glyphs. Giving back 24 rows at 24 to {0: 24, 48: 976} makes {24: 1000} first, then {0: 1024}.
void GlyphAtlas::giveBack(const Band& band) {
  std::map<int, int>& free = pages_[static_cast<std::size_t>(band.page)].free;
  auto place = free.emplace(band.top, band.height).first;
  const auto below = std::next(place);
  if (below != free.end() && place->first + place->second == below->first) {
    place->second += below->second;
    free.erase(below);
  }
  if (place == free.begin()) return;
  const auto above = std::prev(place);
  if (above->first + above->second != place->first) return;
  above->second += place->second;
  free.erase(place);
}

/// Lets go of the size that no text has shown for the longest time.
bool GlyphAtlas::dropUnused() {
  auto oldest = sheets_.end();
  for (auto at = sheets_.begin(); at != sheets_.end(); ++at)
    if (at->second.use_count() == 1 &&
        (oldest == sheets_.end() || at->second->lastUse < oldest->second->lastUse))
      oldest = at;
  if (oldest == sheets_.end()) return false;
  // The bands go back before the sheet is erased, for the list of them goes with it.
  for (const Band& band : oldest->second->bands) giveBack(band);
  sheets_.erase(oldest);
  return true;
}

}  // namespace engine
