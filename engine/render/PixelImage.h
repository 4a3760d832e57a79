#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <vector>

#include "engine/object/Resources.h"

namespace engine {

/// A picture in memory, as files hold it: rows from the top down, each pixel red, green, blue and opacity
/// from its lowest byte up, colours not multiplied. Screenshots, worksheets to share and the drawing board
/// are of this kind.
struct PixelImage {
  PixelImage() = default;
  PixelImage(int width, int height, std::uint32_t colour = 0);

  int width = 0, height = 0;
  std::vector<std::uint32_t> pixels;

  std::uint32_t& at(int x, int y) { return pixels[static_cast<std::size_t>(y) * width + x]; }
  std::uint32_t at(int x, int y) const { return pixels[static_cast<std::size_t>(y) * width + x]; }
  /// Rows the other way round, for whoever counts them from the bottom.
  PixelImage flipped() const;

  /// A PNG or JPG; throws DataError when it is neither, or broken.
  static PixelImage decode(std::span<const std::byte> file);
  static PixelImage read(const std::filesystem::path& file);
  Bytes png() const;
  Bytes jpg(int quality = 75) const;
};

/// One pixel with its colours multiplied by its opacity, as the graphics side wants them, and back.
std::uint32_t pixelMultiplied(std::uint32_t pixel);
std::uint32_t pixelPlain(std::uint32_t pixel);

}  // namespace engine
