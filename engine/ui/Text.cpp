#include "engine/ui/Text.h"

#include <algorithm>
#include <cmath>

#include "engine/text/GlyphAtlas.h"

namespace engine {

void Text::setString(std::string string) { set(string_, std::move(string)); }

void Text::refresh() {
  shaped_.reset();
  arrangeAnew();
}

void Text::arrangeAnew() {
  arranged_.reset();
  redrawAndFit();
}

const ShapedText* Text::shaped() const {
  if (shaped_) return &*shaped_;
  const Asset<Font> font = font_ ? font_ : Font::usual();
  if (!font) return nullptr;
  shaped_.emplace(string_, *font, size_, bold_, readsTags_);
  return &*shaped_;
}

// The lines

const Text::Arrangement& Text::arranged() const {
  const Rect room = placement().rect();
  if (arranged_ && arranged_->room == room) return *arranged_;
  Arrangement& made = arranged_.emplace(Arrangement{room, size_, {}, {}});
  if (const ShapedText* const text = shaped()) {
    if (bestFit_) made.size = fittingSize(*text, room.size());
    made.lines = balanced(*text, made.size, room.size());
    if (!overflows_) made.lines.cut(room.height / made.size);
    made.starts = startsOf(*text, made);
  }
  return made;
}

TextLines Text::linesAt(const ShapedText& text, float size, Vec2 room) const {
  return TextLines(text, wraps_ ? std::max(0.f, room.x) / size : -1, lineSpacing_);
}

/// Lines in the middle are about equally long: no word is left over for the last one.
TextLines Text::balanced(const ShapedText& text, float size, Vec2 room) const {
  TextLines lines = linesAt(text, size, room);
  if (lines.lines.size() < 2 || lines.cutsWords || partsOf(alignment_).x != .5f) return lines;
  const std::size_t count = lines.lines.size();
  float tooNarrow = room.x / 2, fits = room.x;
  for (int step = 0; step < 6; ++step) {
    const float width = (tooNarrow + fits) / 2;
    TextLines narrower = linesAt(text, size, {width, room.y});
    const bool isAsGood = !narrower.cutsWords && narrower.lines.size() == count;
    (isAsGood ? fits : tooNarrow) = width;
    if (isAsGood) lines = std::move(narrower);
  }
  return lines;
}

/// The largest whole size at which all fits and no word is cut.
float Text::fittingSize(const ShapedText& text, Vec2 room) const {
  float fits = std::max(1.f, smallest_), tooLarge = std::floor(std::max(fits, largest_)) + 1;
  while (tooLarge - fits > 1) {
    const float size = std::floor((fits + tooLarge) / 2);
    const TextLines lines = linesAt(text, size, room);
    // Lines that were cut to the room fit by a hair, which another sum of the same widths may not.
    const bool fitsAcross = wraps_ ? !lines.cutsWords : lines.width * size <= room.x;
    const bool good = fitsAcross && lines.height * size <= room.y;
    (good ? fits : tooLarge) = size;
  }
  return fits;
}

/// Where each line begins: its left end, at the letters' feet.
std::vector<Vec2> Text::startsOf(const ShapedText& text, const Arrangement& arranged) const {
  const TextLines& lines = arranged.lines;
  const float size = arranged.size;
  const Rect room = arranged.room;
  const Vec2 spare = partsOf(alignment_);
  std::vector<Vec2> starts;
  float low = lines.height, high = -lines.height;  // of what is seen, from the top of the text
  for (const TextLine& line : lines.lines) {
    const Rect ink = alignsByShape_ ? text.ink(line.first, line.blanks) : Rect{0, 0, line.width, 0};
    starts.push_back(
        {room.x + (room.width - ink.width * size) * spare.x - ink.x * size, -line.baseline * size});
    if (ink.height <= 0) continue;
    low = std::min(low, ink.y - line.baseline);
    high = std::max(high, ink.top() - line.baseline);
  }
  if (low > high) low = -lines.height, high = 0;
  const float top = room.y + (room.height - (high - low) * size) * spare.y - low * size;
  for (Vec2& start : starts) start.y += top;
  return starts;
}

std::vector<int> Text::lineStarts() const {
  std::vector<int> starts;
  for (const TextLine& line : arranged().lines.lines)
    starts.push_back(line.first == 0 ? 0 : shaped_->markup().places[static_cast<std::size_t>(line.first)]);
  return starts;
}

Vec2 Text::preferredSize() const {
  const ShapedText* const text = shaped();
  if (!text) return {};
  const float width = TextLines(*text, -1, lineSpacing_).width;
  return Vec2{width, linesAt(*text, size_, placement().size()).height} * size_;
}

Vec2 Text::caret(int character) const {
  const Arrangement& now = arranged();
  if (now.starts.empty()) return now.room.center();
  const std::vector<int>& places = shaped_->markup().places;
  const int shown =
      static_cast<int>(std::lower_bound(places.begin(), places.end(), character) - places.begin());
  std::size_t i = now.starts.size() - 1;
  while (i > 0 && now.lines.lines[i].first > shown) --i;
  const TextLine& line = now.lines.lines[i];
  const float x = shaped_->gap(line.first, line.end, shown);
  return now.starts[i] + Vec2{x, Font::middle} * now.size;
}

// The letters

Colour Text::shownColour() const {
  const Colour own = Graphic::shownColour();
  return material() ? material()->changed(own) : own;
}

void Text::draw(Mesh& mesh, float pixelsPerUnit) { drawLetters(mesh, pixelsPerUnit, 0, true); }

void Text::drawShape(Mesh& mesh, float pixelsPerUnit, float widened) {
  drawLetters(mesh, pixelsPerUnit, widened, false);
}

namespace {

/// Larger letters are drawn from smaller pictures, so that one of them can't fill the atlas.
constexpr float largestInAtlas = 400;
/// Below this size the eye sees uneven gaps between letters that stand on whole pixels.
constexpr float evenGaps = 48;

/// A glyph and its place, in pixels from the pivot.
struct Letter {
  const Glyph& glyph;
  Vec2 pen;
  /// How much larger than in the atlas it is shown.
  float enlarged;
  GlyphLook look;

  void addTo(Mesh& mesh, GlyphSheet& sheet, Colour colour, float pixelsPerUnit) {
    if (enlarged == 1) standOnPixels();
    look.widened /= enlarged;
    const GlyphImage& image = glyphAtlas().image(sheet, *glyph.face, glyph.id, look);
    if (!image.texture) return;
    const Vec2 corner = (pen + image.place.min() * enlarged) * (1 / pixelsPerUnit);
    const Vec2 size = image.place.size() * (enlarged / pixelsPerUnit);
    mesh.quad(image.texture, {corner.x, corner.y, size.x, size.y}, image.source, colour);
  }

 private:
  /// So that the picture's pixels meet the screen's. Small letters are drawn for four places between two
  /// pixels, which keeps the gaps between them even.
  void standOnPixels() {
    const float steps = look.size < evenGaps ? 4 : 1;
    const float across = std::round(pen.x * steps) / steps;
    pen = {std::floor(across), std::round(pen.y)};
    look.quarter = static_cast<int>((across - pen.x) * 4);
  }
};

}  // namespace

/// `widened` is in layout units; `coloured` lets tags colour their letters.
void Text::drawLetters(Mesh& mesh, float pixelsPerUnit, float widened, bool coloured) {
  const Arrangement& now = arranged();
  std::shared_ptr<GlyphSheet> sheet;
  float sheetSize = 0;
  for (std::size_t i = 0; i < now.starts.size(); ++i) {
    const TextLine& line = now.lines.lines[i];
    shaped_->visitLine(line.first, line.blanks, [&](const Glyph& glyph, float x) {
      const float size = now.size * shaped_->scale(glyph.character) * pixelsPerUnit;
      const float drawnSize = std::min(size, largestInAtlas);
      if (std::exchange(sheetSize, drawnSize) != drawnSize) mesh.keep(sheet = glyphAtlas().sheet(drawnSize));
      const LetterLook& look = shaped_->markup().look(glyph.character);
      const Vec2 pen = (now.starts[i] + (Vec2{x, 0} + glyph.offset) * now.size) * pixelsPerUnit;
      Letter letter{glyph, pen, size / drawnSize, {drawnSize, 0, widened * pixelsPerUnit, look.slanted}};
      letter.look.widened += glyph.face->thickening() * size;
      mesh.keepColours(coloured && look.colour);
      letter.addTo(mesh, *sheet, coloured ? look.colour.value_or(Colour{}) : Colour{}, pixelsPerUnit);
    });
  }
  mesh.keepColours(false);
}

}  // namespace engine
