#include "engine/text/TextLines.h"

#include <algorithm>

namespace engine {

namespace {

/// Widths that were added up in another order still fit.
constexpr float slack = .001f;

/// Characters from the first up to the end.
struct Stretch {
  int first, end;
};

/// Cuts a paragraph into lines that fit.
class Cutter {
 public:
  Cutter(const ShapedText& text, float room) : text_(text), room_(room + slack) {}
  bool cutsWords = false;

  std::vector<Stretch> linesOf(Stretch rest) {
    std::vector<Stretch> lines;
    // Arabic lines are measured with unjoined letters, so that code which joins them line by line finds room;
    // but what fits as a whole is never cut.
    while (room_ >= slack && widthOf(rest) > room_) {
      // What was turned round before it came here is read from its end.
      int& done = text_.fixedOrder() ? rest.end : rest.first;
      const int cut = text_.fixedOrder() ? lineStart(rest) : lineEnd(rest);
      lines.push_back(text_.fixedOrder() ? Stretch{cut, rest.end} : Stretch{rest.first, cut});
      done = cut;
    }
    if (rest.first < rest.end) lines.push_back(rest);
    return lines;
  }

 private:
  float widthOf(Stretch line) const {
    while (line.end > line.first && text_.isBlank(line.end - 1)) --line.end;
    float width = 0;
    for (int i = line.first; i < line.end; ++i) width += text_.width(i);
    return width;
  }
  int lineEnd(Stretch rest) {
    float width = 0;
    int word = rest.first, letter = rest.first;
    for (int i = rest.first; i < rest.end; ++i) {
      if (text_.start(i) != LineStart::No) word = i;
      if (text_.canCut(i)) letter = i;
      width += text_.looseWidth(i);
      if (width <= room_ || text_.isBlank(i)) continue;
      if (word > rest.first) return word;
      cutsWords = true;
      if (letter > rest.first) return letter;
    }
    return rest.end;
  }
  /// The longest line at the end that fits.
  int lineStart(Stretch rest) {
    for (const bool words : {true, false})
      for (int i = rest.first + 1; i < rest.end; ++i) {
        const bool possible = words ? text_.start(i) != LineStart::No : text_.canCut(i);
        if (!possible || widthOf({i, rest.end}) > room_) continue;
        cutsWords |= !words;
        return i;
      }
    return rest.end - 1;
  }

  const ShapedText& text_;
  float room_;
};

}  // namespace

TextLines::TextLines(const ShapedText& text, float room, float lineSpacing) {
  float top = 0;
  const auto add = [&](int first, int end) {
    TextLine line{first, end, end};
    while (line.blanks > first && text.isBlank(line.blanks - 1)) --line.blanks;
    float scale = first < end ? 0 : 1;
    for (int i = first; i < end; ++i) scale = std::max(scale, text.scale(i));
    for (int i = first; i < line.blanks; ++i) line.width += text.width(i);
    const float lineHeight = text.lineHeight() * scale;
    line.baseline = top + lineHeight / 2 + Font::middle * scale;
    width = std::max(width, line.width);
    height = line.bottom = top + lineHeight;
    top += lineHeight * lineSpacing;
    lines.push_back(line);
  };
  Cutter cutter(text, room);
  for (int first = 0, end; first < text.count(); first = end) {
    for (end = first + 1; end < text.count() && text.start(end) != LineStart::Must;) ++end;
    for (const Stretch& line : cutter.linesOf({first, end})) add(line.first, line.end);
  }
  cutsWords = cutter.cutsWords;
  if (lines.empty() || text.start(text.count()) == LineStart::Must) add(text.count(), text.count());
}

void TextLines::cut(float room) {
  while (lines.size() > 1 && lines.back().bottom > room + slack) lines.pop_back();
  if (!lines.empty()) height = lines.back().bottom;
}

}  // namespace engine
