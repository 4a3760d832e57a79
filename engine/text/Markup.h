#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/object/Geometry.h"

namespace engine {

/// What inline tags say of a stretch of text.
struct LetterLook {
  bool bold = false, slanted = false;
  /// The tag's own size, in layout units; 0 for the text's.
  float size = 0;
  std::optional<Colour> colour;
  friend bool operator==(const LetterLook&, const LetterLook&) = default;
};

/// A string taken apart into what is shown and how: <b>, <i>, <size=30> and <color=#RRGGBB> with their
/// closing tags, in any letter case. Any other "<" is a letter like others, and so is a closing tag that
/// closes nothing.
class Markup {
 public:
  Markup(std::u32string_view text, bool readsTags);

  const LetterLook& look(int shownCharacter) const {
    return looks[lookOf[static_cast<std::size_t>(shownCharacter)]];
  }

  std::u32string shown;
  /// For each shown character its place in the string, with the tags that open before it, and one more for
  /// the end.
  std::vector<int> places;
  /// For each shown character its look.
  std::vector<std::uint16_t> lookOf;
  std::vector<LetterLook> looks;

 private:
  std::uint16_t lookUnder(const std::vector<struct Tag>& open);
};

}  // namespace engine
