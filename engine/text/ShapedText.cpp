/*
 * Turns a string into glyphs and tells where they stand in a line. The constructor takes the tags
 * out, finds where lines may begin and cuts the letters into runs of one kind; HarfBuzz shapes
 * each run, and the results go into lists that the runs share. Runs are kept in the order in which
 * they were shaped. Only when a line is asked for are the runs that it touches put in drawing
 * order, so lines can change without shaping again.
 */
#include "engine/text/ShapedText.h"

#include <hb.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <memory>
#include <numeric>

#include "engine/text/ArabicForms.h"
#include "engine/text/Characters.h"

namespace engine {

namespace {

hb_script_t scriptOf(char32_t c) { return hb_unicode_script(hb_unicode_funcs_get_default(), c); }
bool isShared(hb_script_t script) {
  return script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN;
}

/// The script of each character; what all scripts share belongs to the letters before it or, at the start,
/// after it.
std::vector<hb_script_t> scriptsOf(std::u32string_view text) {
  std::vector<hb_script_t> list(text.size(), HB_SCRIPT_COMMON);
  hb_script_t last = HB_SCRIPT_COMMON;
  std::size_t known = 0;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const hb_script_t own = scriptOf(text[i]);
    if (!isShared(own)) last = own;
    if (last == HB_SCRIPT_COMMON) continue;
    // The first known script also fills what stands before it: in "(a 1" the bracket, the blank
    // and the digit all count as Latin. Without any letters the list stays common.
    if (known == 0) std::fill(list.begin(), list.begin() + static_cast<std::ptrdiff_t>(i), last);
    known = i + 1;
    list[i] = last;
  }
  return list;
}

/// A few faces set words too far apart.
constexpr float widestBlank = .32f;

bool isMark(char32_t c) { return u_charType(static_cast<UChar32>(c)) == U_NON_SPACING_MARK; }

}  // namespace

/// What is shaped, in the order in which it is read: the shown characters themselves or, where Arabic forms
/// are drawn as they stand, the plain letters that stand for them.
struct ShapedText::Letters {
  std::u32string text;
  std::vector<std::uint8_t> directions;
  /// The shown character that a letter belongs to.
  std::vector<int> characterOf;

  void add(char32_t letter, std::uint8_t direction, int character) {
    text.push_back(letter);
    directions.push_back(direction);
    characterOf.push_back(character);
  }
};

/// What letters have in common that become glyphs together.
struct ShapedText::Kind {
  // Without a face nothing is drawn for these letters.
  const Face* face = nullptr;
  hb_script_t script = HB_SCRIPT_COMMON;
  std::uint8_t direction = 0;
  bool slanted = false;
  float scale = 1;
  bool operator==(const Kind&) const = default;
  /// The shaper's unit, in parts of the text's size.
  float unit() const { return scale * face->scale() / Face::unit; }
};

ShapedText::ShapedText(std::string_view text, const Font& font, float size, bool bold, bool readsTags)
    : markup_(characters(text), readsTags), size_(size), lineHeight_(font.lineHeight()) {
  std::u32string& shown = markup_.shown;
  std::replace(shown.begin(), shown.end(), U'\t', U' ');
  starts_ = lineStarts(shown);
  widths_.assign(shown.size(), 0);
  looseWidths_.assign(shown.size(), 0);
  // One more than there are characters, for the end. A character that gets no glyph of its own
  // keeps false, so no word is cut before it.
  cuts_.assign(shown.size() + 1, false);
  // Must be known before shaping, since it picks the letters and measureLoosely() reads it. A
  // single Arabic form puts the whole string in this mode.
  fixedOrder_ = std::any_of(shown.begin(), shown.end(), [](char32_t c) { return arabicForm(c).has_value(); });
  shape(fixedOrder_ ? plainLetters() : lettersAsShown(), font, bold);
}

ShapedText::Letters ShapedText::lettersAsShown() const {
  Letters letters;
  letters.text = markup_.shown;
  letters.directions = directions(letters.text);
  // directions() gives an empty list when nothing runs from right to left; this fills it with 0.
  letters.directions.resize(letters.text.size());
  letters.characterOf.resize(letters.text.size());
  std::iota(letters.characterOf.begin(), letters.characterOf.end(), 0);
  return letters;
}

/// Forms that stand side by side are a word that was turned round. It is turned back and shaped as a whole,
/// with joiners that give each letter the form it had. The marks before a form are its own.
ShapedText::Letters ShapedText::plainLetters() const {
  static constexpr char32_t joiner = 0x200D, separator = 0x200C;
  const std::u32string& shown = markup_.shown;
  /// A form and its marks.
  struct Unit {
    // The first mark and the form itself; both are the same place when there are no marks.
    std::size_t first, base;
    ArabicForm form;
  };
  Letters letters;
  std::vector<Unit> word;
  const auto endWord = [&] {
    // From the last form to the first: A B C is shaped as C B A, running from right to left, so
    // that it is drawn as A B C again. Whatever a unit adds belongs to its first shown character.
    for (auto unit = word.rbegin(); unit != word.rend(); ++unit) {
      const auto add = [&](char32_t letter) { letters.add(letter, 1, static_cast<int>(unit->first)); };
      // A joiner gives the letter its joined shape on that side and a separator keeps it apart,
      // whatever letter comes next.
      add(unit->form.joinsBefore ? joiner : separator);
      for (char32_t letter : unit->form.letters) add(letter);
      for (std::size_t mark = unit->first; mark < unit->base; ++mark) add(shown[mark]);
      add(unit->form.joinsAfter ? joiner : separator);
    }
    word.clear();
  };
  for (std::size_t i = 0; i < shown.size(); ++i) {
    std::size_t base = i;
    while (base + 1 < shown.size() && isMark(shown[base])) ++base;
    auto form = arabicForm(shown[base]);
    if (!form && scriptOf(shown[base]) == HB_SCRIPT_ARABIC) form = ArabicForm{{shown[base]}};
    if (form) {
      word.push_back({i, base, std::move(*form)});
      i = base;
    } else {
      endWord();
      // Only this one character is added, even if marks follow: the next ones are looked at afresh
      // and may still belong to a form.
      letters.add(shown[i], 0, static_cast<int>(i));
    }
  }
  // A word at the end of the text has nothing behind it that would end it.
  endWord();
  return letters;
}

void ShapedText::shape(const Letters& letters, const Font& font, bool bold) {
  const std::vector<hb_script_t> scripts = scriptsOf(letters.text);
  Kind kind;
  std::size_t start = 0;
  const auto close = [&](std::size_t end) {
    if (kind.face && end > start) addRun(letters, start, end, kind);
    start = end;
  };
  for (std::size_t i = 0; i < letters.text.size(); ++i) {
    const char32_t c = letters.text[i];
    const int character = letters.characterOf[i];
    const LetterLook& look = markup_.look(character);
    // Control characters such as line breaks get no face, so they end a run and leave no glyph.
    // The face of the letter before is handed on to the choice of the next.
    const Kind next{c < ' ' ? nullptr : font.face(c, bold || look.bold, kind.face), scripts[i],
                    letters.directions[i], look.slanted, scale(character)};
    if (next == kind) continue;
    close(i);
    kind = next;
  }
  close(letters.text.size());
}

void ShapedText::addRun(const Letters& letters, std::size_t start, std::size_t end, const Kind& kind) {
  hb_buffer_t* const shaped = glyphsOf(letters.text, start, end, kind);
  unsigned count = 0;
  const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(shaped, &count);
  const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(shaped, &count);
  const auto measure = [scale = kind.unit()](hb_position_t length) {
    return static_cast<float>(length) * scale;
  };
  // In words that were turned round the characters fall as the letters go on, so the last letter
  // may belong to the lowest one.
  const auto [first, last] = std::minmax(letters.characterOf[start], letters.characterOf[end - 1]);
  Run run{first, last + 1, glyphs_.size(), 0, kind.direction};
  for (unsigned i = 0; i < count; ++i) {
    if (infos[i].codepoint == 0) continue;  // an empty box helps nobody
    // Clusters count from the start of the whole text, not from that of the run.
    const int character = letters.characterOf[infos[i].cluster];
    const auto at = static_cast<std::size_t>(character);
    float advance = measure(places[i].x_advance);
    // At a scale of 1.5 a blank is at most .48 wide.
    if (markup_.shown[at] == ' ') advance = std::min(advance, widestBlank * kind.scale);
    glyphs_.push_back({kind.face,
                       infos[i].codepoint,
                       character,
                       advance,
                       {measure(places[i].x_offset), measure(places[i].y_offset)}});
    // Several glyphs of one character add up. A ligature counts for the first letter read, and the
    // others stay at 0.
    widths_[at] += advance;
    cuts_[at] = !belongsToLineBefore(markup_.shown, at);
  }
  run.glyphEnd = glyphs_.size();
  runs_.push_back(run);
  // Comes after the loop, since it starts from the finished widths.
  measureLoosely(run, kind);
}

/// The shaper sees the whole text, since letters also join those of another run.
hb_buffer_t* ShapedText::glyphsOf(std::u32string_view text, std::size_t start, std::size_t end,
                                  const Kind& kind) {
  // One buffer serves all calls, so the glyphs must be read before the next call.
  static const std::unique_ptr<hb_buffer_t, void (*)(hb_buffer_t*)> buffer(hb_buffer_create(),
                                                                           hb_buffer_destroy);
  hb_buffer_clear_contents(buffer.get());
  hb_buffer_add_utf32(buffer.get(), reinterpret_cast<const std::uint32_t*>(text.data()),
                      static_cast<int>(text.size()), static_cast<unsigned>(start),
                      static_cast<int>(end - start));
  hb_buffer_set_direction(buffer.get(), kind.direction % 2 == 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_buffer_set_script(buffer.get(), kind.script);
  hb_buffer_set_language(buffer.get(), kind.face->language());
  // The joiners and separators of plainLetters() do their work and then leave no glyph; a mark
  // without a letter gets no dotted circle.
  hb_buffer_set_flags(buffer.get(),
                      static_cast<hb_buffer_flags_t>(HB_BUFFER_FLAG_REMOVE_DEFAULT_IGNORABLES |
                                                     HB_BUFFER_FLAG_DO_NOT_INSERT_DOTTED_CIRCLE));
  // The glyphs come out from left to right even in a run that is read from right to left, which is
  // the order that visitLine() and gap() add them up in.
  hb_shape(kind.face->shaper(), buffer.get(), nullptr, 0);
  return buffer.get();
}

/// Only Arabic letters are wider when they stand alone.
void ShapedText::measureLoosely(const Run& run, const Kind& kind) {
  const bool joined = kind.script == HB_SCRIPT_ARABIC && !fixedOrder_;
  for (auto i = static_cast<std::size_t>(run.first); i < static_cast<std::size_t>(run.end); ++i) {
    looseWidths_[i] = widths_[i];
    hb_codepoint_t alone = 0;
    // Marks keep their shaped width, and so does a letter for which the face has no glyph.
    if (!joined || isMark(markup_.shown[i])) continue;
    if (hb_font_get_nominal_glyph(kind.face->shaper(), markup_.shown[i], &alone))
      looseWidths_[i] =
          static_cast<float>(hb_font_get_glyph_h_advance(kind.face->shaper(), alone)) * kind.unit();
  }
}

// A zero-width space isn't white space to ICU but counts as blank here; a no-break space is white
// space to ICU but doesn't count.
bool ShapedText::isBlank(int character) const {
  const auto c = static_cast<UChar32>(markup_.shown[static_cast<std::size_t>(character)]);
  return c == 0x200B || (u_isUWhiteSpace(c) && c != 0xA0);
}

float ShapedText::scale(int character) const {
  const LetterLook& look = markup_.look(character);
  // A tag's size of 45 in a text of 30 gives 1.5.
  return look.size > 0 ? look.size / size_ : 1;
}

Rect ShapedText::ink(int first, int end) const {
  constexpr float far = 1e6f;
  Vec2 low{far, far}, high{-far, -far};
  visitLine(first, end, [&](const Glyph& glyph, float x) {
    hb_glyph_extents_t box;
    if (!hb_font_get_glyph_extents(glyph.face->shaper(), glyph.id, &box) || box.width == 0) return;
    const float unit = scale(glyph.character) * glyph.face->scale() / Face::unit;
    const auto at = [unit](hb_position_t place) { return static_cast<float>(place) * unit; };
    const Vec2 pen = glyph.offset + Vec2{x, 0};
    const Vec2 upperLeft = pen + Vec2{at(box.x_bearing), at(box.y_bearing)};
    // HarfBuzz measures height downwards from the top as a negative number, so adding it gives the
    // lower edge.
    const Vec2 lowerRight = upperLeft + Vec2{at(box.width), at(box.height)};
    low = {std::min(low.x, upperLeft.x), std::min(low.y, lowerRight.y)};
    high = {std::max(high.x, lowerRight.x), std::max(high.y, upperLeft.y)};
  });
  // The bounds were never touched: nothing in the line has ink.
  if (low.x > high.x) return {};
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Looks for the glyph of the character itself or, if it has none, as inside a ligature or at the
// end, of the nearest one before it. With two letters from left to right, .5 and .6 wide, the gap
// before the second lies at .5 and the one at the end at 1.1. A line without glyphs gives 0.
float ShapedText::gap(int first, int end, int character) const {
  float gap = 0, x = 0;
  int nearest = first - 1;
  for (const Run* run : inOrder(first, end))
    for (std::size_t i = run->firstGlyph; i < run->glyphEnd; ++i) {
      const Glyph& glyph = glyphs_[i];
      if (glyph.character < first || glyph.character >= end) continue;
      const float left = std::exchange(x, x + glyph.advance);
      if (glyph.character <= nearest || glyph.character > character) continue;
      nearest = glyph.character;
      // Before the letter itself, or behind the last one that comes earlier.
      gap = (run->direction % 2 == 1) == (glyph.character == character) ? x : left;
    }
  return gap;
}

/// From left to right: every stretch that runs the other way is turned round, the innermost first.
std::vector<const ShapedText::Run*> ShapedText::inOrder(int first, int end) const {
  std::vector<const Run*> order;
  std::uint8_t deepest = 0;
  for (const Run& run : runs_) {
    // A run that lies only partly in the line is taken whole; the callers skip its glyphs outside.
    if (run.end <= first || run.first >= end) continue;
    order.push_back(&run);
    deepest = std::max(deepest, run.direction);
  }
  // The string came in drawing order, so turning runs round here would undo it.
  if (fixedOrder_) return order;
  // Runs A to E with the depths 0, 1, 2, 1, 0: depth 2 turns C alone, depth 1 turns B C D, which
  // gives A D C B E. Glyphs within a run stay as they are.
  for (int depth = deepest; depth > 0; --depth) {
    const auto isShallow = [depth](const Run* run) { return run->direction < depth; };
    const auto isDeep = [depth](const Run* run) { return run->direction >= depth; };
    for (auto start = std::find_if(order.begin(), order.end(), isDeep); start != order.end();) {
      const auto stop = std::find_if(start, order.end(), isShallow);
      std::reverse(start, stop);
      start = std::find_if(stop, order.end(), isDeep);
    }
  }
  return order;
}

}  // namespace engine
