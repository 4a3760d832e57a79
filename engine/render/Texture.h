#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "engine/object/Geometry.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

struct PixelImage;

/// Pixels on the graphics side: 32-bit RGBA with colours multiplied by opacity, without smaller copies.
class Texture {
 public:
  /// To show; to draw on; to draw on and then copy pixel by pixel, over whatever lies below.
  enum class Use { Still, Target, Copy };
  Texture(int width, int height, Use use = Use::Still);
  /// Of the image's size, showing it.
  explicit Texture(const PixelImage& image);
  virtual ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int width() const { return width_; }
  int height() const { return height_; }
  /// Copies pixels in, rows from the top down, colours already multiplied by opacity.
  void write(int x, int y, int width, int height, std::span<const std::uint32_t> pixels);
  /// Shows another image of the same size.
  void write(const PixelImage& image);
  /// Copies pixels in where nobody shows any yet.
  void add(int x, int y, int width, int height, std::span<const std::uint32_t> pixels);

  /// Another number whenever it shows something else, whoever has written or drawn on it.
  std::uint32_t version() const { return version_; }
  void change() const { ++version_; }

  /// What is drawn at this moment. Some textures are loaded, or exchanged for a sharper one, only here; none
  /// when that fails.
  virtual SDL_Texture* native() const { return native_; }
  /// Soon to be drawn: begins what `native` would wait for, so that several textures load side by side.
  virtual void prepare() const {}
  /// Brings it a little closer to that, without waiting; true once it can be drawn at once.
  virtual bool load() const { return true; }

 protected:
  /// For textures that come by their pixels later.
  struct Later {};
  Texture(Later, int width, int height) : width_(width), height_(height) {}

 private:
  std::shared_ptr<SDL_Renderer> device_;  // outlives its textures
  SDL_Texture* native_ = nullptr;
  int width_ = 0, height_ = 0;
  mutable std::uint32_t version_ = 0;
};

}  // namespace engine
