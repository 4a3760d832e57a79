#pragma once

#include <vector>

#include "engine/text/ShapedText.h"

namespace engine {

/// A line of a text. Measures are in parts of the text's size.
struct TextLine {
  /// Its characters, and where the blanks at its end begin.
  int first = 0, end = 0, blanks = 0;
  float width = 0;
  /// Where the letters' feet stand, down from the top of the text.
  float baseline = 0;
  /// Where its room ends, down from there too.
  float bottom = 0;
};

/// A text cut into lines; there is always one, if only an empty one.
struct TextLines {
  TextLines() = default;
  /// `room` is the width to keep to; a negative one is none.
  TextLines(const ShapedText& text, float room, float lineSpacing);
  /// Leaves out the lines that reach further down than this, but for the first.
  void cut(float room);

  std::vector<TextLine> lines;
  float width = 0, height = 0;
  /// A word was longer than a line and had to be cut.
  bool cutsWords = false;
};

}  // namespace engine
