#pragma once

#include <cstdint>
#include <span>

#include "engine/object/Geometry.h"

struct SDL_Texture;

namespace engine {

/// Pixels on the graphics side: 32-bit RGBA with colours multiplied by opacity, without smaller copies.
class Texture {
 public:
  enum class Use { Still, Streaming, Target };
  Texture(int width, int height, Use use = Use::Still);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int width() const { return width_; }
  int height() const { return height_; }
  /// Copies pixels in, rows from the top down, colours already multiplied by opacity.
  void write(int x, int y, int width, int height, std::span<const std::uint32_t> pixels);
  SDL_Texture* native() const { return native_; }

 private:
  SDL_Texture* native_ = nullptr;
  int width_ = 0, height_ = 0;
};

}  // namespace engine
