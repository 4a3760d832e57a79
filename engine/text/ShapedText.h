#pragma once

#include <vector>

#include "engine/text/Font.h"
#include "engine/text/Markup.h"
#include "engine/text/Reading.h"

struct hb_buffer_t;

namespace engine {

/// A letter's picture in a line. Measures are in parts of the text's size.
struct Glyph {
  const Face* face = nullptr;
  std::uint32_t id = 0;
  /// The first character that it shows.
  int character = 0;
  float advance = 0;
  Vec2 offset;
};

/// A string as glyphs: which ones, how wide, and where lines may begin. It knows neither the size of its
/// letters nor the box they stand in, so a text keeps it while only those change.
///
/// Letters are joined and ordered as their script wants it. A string that holds Arabic presentation forms has
/// been put in order already: it is drawn from left to right as it stands, with marks over the letter after
/// them.
class ShapedText {
 public:
  /// `size` is what the sizes in tags are compared with.
  ShapedText(std::string_view text, const Font& font, float size, bool bold, bool readsTags);

  const Markup& markup() const { return markup_; }
  int count() const { return static_cast<int>(markup_.shown.size()); }
  bool isBlank(int character) const;
  LineStart start(int character) const { return starts_[static_cast<std::size_t>(character)]; }
  /// May a word that is longer than a line be cut before this character? Not between a letter and its marks.
  bool canCut(int character) const { return cuts_[static_cast<std::size_t>(character)]; }
  float width(int character) const { return widths_[static_cast<std::size_t>(character)]; }
  /// With unjoined letters, which are wider.
  float looseWidth(int character) const { return looseWidths_[static_cast<std::size_t>(character)]; }
  /// How large a character's letters are beside the text's.
  float scale(int character) const;
  float lineHeight() const { return lineHeight_; }
  /// It was put in drawing order before it came here, so it is read from its end.
  bool fixedOrder() const { return fixedOrder_; }

  /// What is seen of these characters as one line: from its left end and the letters' feet, y up.
  Rect ink(int first, int end) const;
  /// Where in the line of these characters the gap before one of them lies, or the one at the end.
  float gap(int first, int end, int character) const;
  /// Calls `visit(glyph, x)` for each glyph of these characters as one line, from left to right.
  template <class Visit>
  void visitLine(int first, int end, Visit&& visit) const;

 private:
  /// Characters that are shaped together, and their glyphs from left to right.
  struct Run {
    int first = 0, end = 0;
    std::size_t firstGlyph = 0, glyphEnd = 0;
    std::uint8_t direction = 0;
  };

  struct Letters;
  struct Kind;
  Letters lettersAsShown() const;
  Letters plainLetters() const;
  void shape(const Letters& letters, const Font& font, bool bold);
  void addRun(const Letters& letters, std::size_t start, std::size_t end, const Kind& kind);
  static hb_buffer_t* glyphsOf(std::u32string_view text, std::size_t start, std::size_t end,
                               const Kind& kind);
  void measureLoosely(const Run& run, const Kind& kind);
  std::vector<const Run*> inOrder(int first, int end) const;

  Markup markup_;
  float size_, lineHeight_;
  bool fixedOrder_ = false;
  std::vector<LineStart> starts_;
  std::vector<Run> runs_;
  std::vector<Glyph> glyphs_;
  std::vector<float> widths_, looseWidths_;
  std::vector<bool> cuts_;
};

template <class Visit>
void ShapedText::visitLine(int first, int end, Visit&& visit) const {
  float x = 0;
  for (const Run* run : inOrder(first, end))
    for (std::size_t i = run->firstGlyph; i < run->glyphEnd; ++i) {
      const Glyph& glyph = glyphs_[i];
      if (glyph.character < first || glyph.character >= end) continue;
      visit(glyph, x);
      x += glyph.advance;
    }
}

}  // namespace engine
