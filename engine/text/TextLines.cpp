#include "engine/text/TextLines.h"

#include <algorithm>

namespace engine {

namespace {

/// Widths that were added up in another order still fit.
constexpr float slack = .001f;

/// Finds where the line that begins with `first` ends.
class LineEnd {
 public:
  LineEnd(const ShapedText& text, int first, float room) : text_(text), first_(first) {
    end = endOfParagraph();
    // Arabic lines are measured with unjoined letters, so that code which joins them line by line finds room;
    // but what fits as a whole is never cut.
    if (room >= 0 && widthUpTo(end) > room + slack) end = lastThatFits(end, room + slack);
  }
  int end;
  bool cutsWord = false;

 private:
  int endOfParagraph() const {
    int end = first_ + 1;
    while (end < text_.count() && text_.start(end) != LineStart::Must) ++end;
    return std::min(end, text_.count());
  }
  float widthUpTo(int end) const {
    float width = 0, blanks = 0;
    for (int i = first_; i < end; ++i) {
      blanks += text_.width(i);
      if (!text_.isBlank(i)) width += std::exchange(blanks, 0.f);
    }
    return width;
  }
  int lastThatFits(int paragraphEnd, float room) {
    float width = 0;
    int wordStart = first_, cut = first_;
    for (int i = first_; i < paragraphEnd; ++i) {
      if (i > first_ && text_.start(i) != LineStart::No) wordStart = i;
      if (i > first_ && text_.canCut(i)) cut = i;
      width += text_.looseWidth(i);
      if (width <= room || text_.isBlank(i)) continue;
      if (wordStart > first_) return wordStart;
      if (cut > first_) {
        cutsWord = true;
        return cut;
      }
    }
    return paragraphEnd;
  }

  const ShapedText& text_;
  int first_;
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
  for (int first = 0; first < text.count();) {
    const LineEnd found(text, first, room);
    cutsWords |= found.cutsWord;
    add(first, found.end);
    first = found.end;
  }
  if (lines.empty() || text.start(text.count()) == LineStart::Must) add(text.count(), text.count());
}

void TextLines::cut(float room) {
  while (lines.size() > 1 && lines.back().bottom > room + slack) lines.pop_back();
  if (!lines.empty()) height = lines.back().bottom;
}

}  // namespace engine
