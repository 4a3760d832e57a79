#include "engine/text/Face.h"

#include <ft2build.h>
#include <hb.h>
#include FT_FREETYPE_H

namespace engine {

namespace {

FT_Library library() {
  static const FT_Library opened = [] {
    FT_Library library = nullptr;
    FT_Init_FreeType(&library);
    return library;
  }();
  return opened;
}

}  // namespace

Face::Face(Bytes file, float scale, float thickening, const std::string& language)
    : file_(std::move(file)),
      language_(hb_language_from_string(language.c_str(), -1)),
      scale_(scale),
      thickening_(thickening) {
  const auto* const start = reinterpret_cast<const FT_Byte*>(file_.data());
  if (FT_New_Memory_Face(library(), start, static_cast<FT_Long>(file_.size()), 0, &outlines_) != 0 ||
      !FT_IS_SCALABLE(outlines_)) {
    if (outlines_) FT_Done_Face(outlines_);
    throw DataError("no letters in the font file");
  }
  // FreeType has unpacked the file; the shaper reads the same bytes, and the packed ones can go.
  const FT_Stream unpacked = outlines_->stream;
  if (unpacked->base != start) Bytes().swap(file_);
  hb_blob_t* const bytes =
      hb_blob_create(reinterpret_cast<const char*>(unpacked->base), static_cast<unsigned>(unpacked->size),
                     HB_MEMORY_MODE_READONLY, nullptr, nullptr);
  hb_face_t* const face = hb_face_create(bytes, 0);
  shaper_ = hb_font_create(face);
  hb_font_set_scale(shaper_, unit, unit);
  hb_face_destroy(face);
  hb_blob_destroy(bytes);
}

Face::~Face() {
  hb_font_destroy(shaper_);
  FT_Done_Face(outlines_);
}

bool Face::has(char32_t character) const { return FT_Get_Char_Index(outlines_, character) != 0; }

}  // namespace engine
