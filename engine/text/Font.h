#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/Resources.h"
#include "engine/text/Face.h"

namespace engine {

/// Characters from the first to the last.
struct CharacterRange {
  char32_t first = 0, last = 0;
};

/// A typeface as the game names it ("Fredoka"); a language has one. Its letters come in slices, which are
/// read when a text first shows one of them, so that a language of thousands of letters costs little. Letters
/// that it lacks come from the other fonts.
class Font {
 public:
  /// The first of the fonts, for texts that name none; none where there are no fonts.
  static Asset<Font> usual();

  const std::string& name() const { return name_; }
  /// From one line to the next, in parts of the letters' size.
  float lineHeight() const { return lineHeight_; }
  /// The middle of a line lies this high above the letters' feet: half-way up a digit.
  static constexpr float middle = .345f;

  /// The face that shows this character after one shown by `before`; none where no font has it.
  const Face* face(char32_t character, bool bold, const Face* before = nullptr) const;

 private:
  friend struct AssetLoader<Font>;
  struct Slice {
    /// The usual face, and the bold one where there is one.
    std::string files[2];
    std::vector<CharacterRange> ranges;
    mutable std::unique_ptr<Face> faces[2];
    mutable bool broken = false;
    bool covers(char32_t character) const;
  };

  const Face* ownFace(char32_t character, bool bold) const;
  const Face* open(const Slice& slice, bool bold) const;

  std::string name_, language_;
  float scale_ = 1, lineHeight_ = 1.2f, thickening_ = 0;
  std::vector<Slice> slices_;
  mutable std::vector<std::weak_ptr<const Font>> others_;
};

/// The index gives a font's place in the order in which fonts help each other out, its scale, its line height
/// and how far its strokes are thickened. The file has a line for each slice: the usual face, the bold one or
/// nothing, and the characters.
template <>
struct AssetLoader<Font> {
  static constexpr std::string_view kind = "font";
  static constexpr Kept kept = Kept::ForGood;
  static std::shared_ptr<const Font> load(const Bundle& bundle, const AssetEntry& entry);
};

}  // namespace engine
