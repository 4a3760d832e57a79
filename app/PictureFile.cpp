/*
 * Encodes the whole picture in memory first, then writes it in one go.
 */
#include "app/PictureFile.h"

#include <fstream>
#include <stdexcept>

void save(const engine::PixelImage& picture, const std::filesystem::path& file) {
  const engine::Bytes png = picture.png();
  std::ofstream out(file, std::ios::binary);
  out.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
  // Closing flushes what is still buffered, so a full disk shows in the check below.
  out.close();
  if (!out) throw std::runtime_error("can't write " + file.string());
}
