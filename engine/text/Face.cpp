#include "engine/text/Face.h"

#include <ft2build.h>
#include <hb.h>
#include FT_FREETYPE_H

#include <mutex>

namespace engine {

namespace {

/// The library keeps a list of its open faces, which takes one thread at a time.
struct Library {
  Library() { FT_Init_FreeType(&opened); }

  FT_Face open(const FT_Byte* start, std::size_t size) {
    const std::lock_guard lock(mutex);
    FT_Face face = nullptr;
    FT_New_Memory_Face(opened, start, static_cast<FT_Long>(size), 0, &face);
    return face;
  }
  void close(FT_Face face) {
    const std::lock_guard lock(mutex);
    FT_Done_Face(face);
  }

  FT_Library opened = nullptr;
  std::mutex mutex;
};

/// Never destroyed: fonts are closed until the very end.
Library& library() {
  static Library& shared = *new Library;
  return shared;
}

}  // namespace

Face::Face(Bytes file, float scale, float thickening, const std::string& language)
    : file_(std::move(file)),
      language_(hb_language_from_string(language.c_str(), -1)),
      scale_(scale),
      thickening_(thickening) {
  const auto* const start = reinterpret_cast<const FT_Byte*>(file_.data());
  outlines_ = library().open(start, file_.size());
  if (!outlines_ || !FT_IS_SCALABLE(outlines_)) {
    if (outlines_) library().close(outlines_);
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
  library().close(outlines_);
}

bool Face::has(char32_t character) const { return FT_Get_Char_Index(outlines_, character) != 0; }

}  // namespace engine
