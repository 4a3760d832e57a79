/*
 * Creates an SDL texture on the renderer's device and copies pixels into it. The Use given at
 * creation settles access, blending and scaling. Both forms of `write` pass through `add`, which
 * does the copying, and then `change`, so that the version tells of new content; `add` alone
 * leaves the version as it was.
 */
#include "engine/render/Texture.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>

#include "engine/render/PixelImage.h"
#include "engine/render/Renderer.h"

namespace engine {

Texture::Texture(int width, int height, Use use)
    : device_(renderer().device()), width_(width), height_(height) {
  native_ = SDL_CreateTexture(device_.get(), SDL_PIXELFORMAT_RGBA32,
                              use == Use::Still ? SDL_TEXTUREACCESS_STATIC : SDL_TEXTUREACCESS_TARGET, width,
                              height);
  if (!native_) throw std::runtime_error(std::string("no texture: ") + SDL_GetError());
  const bool isCopied = use == Use::Copy;
  SDL_SetTextureBlendMode(native_,
                          isCopied ? SDL_BLENDMODE_NONE : static_cast<SDL_BlendMode>(Renderer::blending()));
  SDL_SetTextureScaleMode(native_, isCopied ? SDL_ScaleModeNearest : SDL_ScaleModeLinear);
}

Texture::Texture(const PixelImage& image) : Texture(image.width, image.height) { write(image); }

// The body runs before the members go, so the device is still held while its texture is destroyed.
Texture::~Texture() { SDL_DestroyTexture(native_); }

void Texture::write(int x, int y, int width, int height, std::span<const std::uint32_t> pixels) {
  add(x, y, width, height, pixels);
  change();
}

void Texture::add(int x, int y, int width, int height, std::span<const std::uint32_t> pixels) {
  // A part of 3 by 2 needs 6 pixels; any beyond that are ignored.
  if (pixels.size() < static_cast<std::size_t>(width) * static_cast<std::size_t>(height))
    throw std::invalid_argument("too few pixels for a texture");
  const SDL_Rect part{x, y, width, height};
  // Rows must follow each other without gaps: the step between them is counted in bytes, 12 for a
  // row of 3 pixels.
  SDL_UpdateTexture(native_, &part, pixels.data(), width * 4);
}

void Texture::write(const PixelImage& image) {
  std::vector<std::uint32_t> pixels(image.pixels.size());
  std::transform(image.pixels.begin(), image.pixels.end(), pixels.begin(), pixelMultiplied);
  write(0, 0, image.width, image.height, pixels);
}

}  // namespace engine
