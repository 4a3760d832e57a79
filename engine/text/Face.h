#pragma once

#include <memory>

#include "engine/object/Resources.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

/// One file of letters, opened: its outlines, and the rules by which characters become glyphs. Fonts open
/// theirs when a text first needs them.
class Face {
 public:
  /// `scale` is how large its letters are drawn beside those of other fonts, `thickening` how far their
  /// strokes are widened on each side, in parts of the letters' size. Throws DataError on a broken file.
  Face(Bytes file, float scale = 1, float thickening = 0);
  ~Face();
  Face(const Face&) = delete;

  float scale() const { return scale_; }
  float thickening() const { return thickening_; }
  bool has(char32_t character) const;
  FT_FaceRec_* outlines() const { return outlines_; }
  /// Measures in parts of a letter's size, times `unit`.
  hb_font_t* shaper() const { return shaper_; }
  static constexpr int unit = 1 << 14;

 private:
  Bytes file_;
  FT_FaceRec_* outlines_ = nullptr;
  hb_font_t* shaper_ = nullptr;
  float scale_, thickening_;
};

}  // namespace engine
