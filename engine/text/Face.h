#pragma once

#include <memory>

#include "engine/object/Resources.h"

struct FT_FaceRec_;
struct hb_font_t;
struct hb_language_impl_t;

namespace engine {

/// One file of letters, opened: its outlines, and the rules by which characters become glyphs. Fonts open
/// theirs when a text first needs them.
class Face {
 public:
  /// `scale` is how large its letters are drawn beside those of other fonts, `thickening` how far their
  /// strokes are widened on each side, in parts of the letters' size. Some scripts have letters whose forms
  /// depend on the `language`, a code such as "fa". Throws DataError on a broken file.
  Face(Bytes file, float scale = 1, float thickening = 0, const std::string& language = {});
  ~Face();
  Face(const Face&) = delete;

  float scale() const { return scale_; }
  float thickening() const { return thickening_; }
  /// None when the letters are of no language in particular.
  const hb_language_impl_t* language() const { return language_; }
  bool has(char32_t character) const;
  FT_FaceRec_* outlines() const { return outlines_; }
  /// Measures in parts of a letter's size, times `unit`.
  hb_font_t* shaper() const { return shaper_; }
  static constexpr int unit = 1 << 14;

 private:
  Bytes file_;
  FT_FaceRec_* outlines_ = nullptr;
  hb_font_t* shaper_ = nullptr;
  const hb_language_impl_t* language_ = nullptr;
  float scale_, thickening_;
};

}  // namespace engine
