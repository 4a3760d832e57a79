/*
 * Reads PNG and JPG files into plain pixels, writes them back, and converts pixels between plain
 * and multiplied colours. Decoding tells the format by content and brings every image to one pixel
 * layout. Both encoders go through encode, which lends the pixels to an SDL surface and collects
 * the output in a growing buffer behind an SDL stream. Failures on either way end in a DataError.
 */
#include "engine/render/PixelImage.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <fstream>
#include <iterator>

namespace engine {

namespace {

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
using Encoder = std::function<int(SDL_Surface*, SDL_RWops*)>;

/// Lets an encoder write into memory that grows.
struct Memory {
  Bytes bytes;
  // May lie beyond the end after a seek; the next write then grows the buffer and fills the gap
  // with zeros.
  std::size_t at = 0;

  static Memory& of(SDL_RWops* stream) { return *static_cast<Memory*>(stream->hidden.unknown.data1); }
  static Sint64 size(SDL_RWops* stream) { return static_cast<Sint64>(of(stream).bytes.size()); }
  static Sint64 seek(SDL_RWops* stream, Sint64 by, int from) {
    Memory& memory = of(stream);
    const Sint64 start = from == RW_SEEK_SET ? 0 : from == RW_SEEK_CUR ? Sint64(memory.at) : size(stream);
    if (start + by < 0) return -1;
    memory.at = static_cast<std::size_t>(start + by);
    return start + by;
  }
  // The stream is for writing; a reader gets nothing.
  static std::size_t read(SDL_RWops*, void*, std::size_t, std::size_t) { return 0; }
  static std::size_t write(SDL_RWops* stream, const void* from, std::size_t size, std::size_t count) {
    Memory& memory = of(stream);
    const std::size_t length = size * count;
    // Grows only as far as needed, since an encoder may go back and overwrite: 100 bytes, written
    // from 90 on with 20 more, become 110.
    if (memory.bytes.size() < memory.at + length) memory.bytes.resize(memory.at + length);
    std::copy_n(static_cast<const std::byte*>(from), length,
                memory.bytes.begin() + std::ptrdiff_t(memory.at));
    memory.at += length;
    return count;
  }
  static int close(SDL_RWops* stream) {
    // Frees the stream alone; the bytes belong to the Memory, which lives on in encode.
    SDL_FreeRW(stream);
    return 0;
  }
};

Bytes encode(const PixelImage& image, const Encoder& encoder) {
  // The surface borrows the image's pixels without copying or owning them, so the image must
  // outlive it. The cast is needed because SDL takes a pointer that isn't const.
  const Surface surface(
      SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(image.pixels.data()), image.width,
                                         image.height, 32, image.width * 4, SDL_PIXELFORMAT_RGBA32),
      SDL_FreeSurface);
  Memory memory;
  SDL_RWops* stream = SDL_AllocRW();
  stream->hidden.unknown.data1 = &memory;
  stream->size = Memory::size;
  stream->seek = Memory::seek;
  stream->read = Memory::read;
  stream->write = Memory::write;
  stream->close = Memory::close;
  const bool done = surface && encoder(surface.get(), stream) == 0;
  // Closed before the throw, so that the stream is freed on failure too.
  SDL_RWclose(stream);
  if (!done) throw DataError(std::string("a picture can't be encoded: ") + SDL_GetError());
  return std::move(memory.bytes);
}

}  // namespace

std::uint32_t pixelMultiplied(std::uint32_t pixel) {
  const std::uint32_t a = pixel >> 24;
  if (a == 255) return pixel;
  // Adding 127 rounds to the nearest: 200 at opacity 128 becomes 100.
  const auto channel = [&](int shift) { return ((pixel >> shift & 255) * a + 127) / 255 << shift; };
  return channel(0) | channel(8) | channel(16) | a << 24;
}

std::uint32_t pixelPlain(std::uint32_t pixel) {
  const std::uint32_t a = pixel >> 24;
  // Opacity 0 would divide by zero, and full opacity changes nothing.
  if (a == 255 || a == 0) return pixel;
  const auto channel = [&](int shift) {
    // A channel above its opacity, as in colours that add light, would exceed 255 and spill into
    // the next one. The way back may lose a step: 100 at opacity 128 gives 199, where 200 went in.
    return std::min(((pixel >> shift & 255) * 255 + a / 2) / a, 255u) << shift;
  };
  return channel(0) | channel(8) | channel(16) | a << 24;
}

PixelImage::PixelImage(int w, int h, std::uint32_t colour)
    : width(w), height(h), pixels(static_cast<std::size_t>(w) * static_cast<std::size_t>(h), colour) {}

PixelImage PixelImage::flipped() const {
  PixelImage turned(width, height);
  for (int y = 0; y < height; ++y)
    std::copy_n(pixels.begin() + std::ptrdiff_t(y) * width, width,
                turned.pixels.begin() + std::ptrdiff_t(height - 1 - y) * width);
  return turned;
}

PixelImage PixelImage::decode(std::span<const std::byte> file) {
  // SDL returns no stream for a length of 0. The bytes aren't copied, so they must stay until
  // decoding is over.
  SDL_RWops* stream = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  if (!stream) throw DataError("an empty picture");
  Surface loaded(nullptr, SDL_FreeSurface);
  // The checks put the stream back to where it was, so the next check or the loader starts at the
  // beginning.
  if (IMG_isPNG(stream))
    loaded.reset(IMG_LoadPNG_RW(stream));
  else if (IMG_isJPG(stream))
    loaded.reset(IMG_LoadJPG_RW(stream));
  SDL_RWclose(stream);
  if (!loaded) throw DataError("neither a PNG nor a JPG, or a broken one");
  const Surface plain(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  if (!plain) throw DataError(std::string("a picture can't be read: ") + SDL_GetError());
  PixelImage image(plain->w, plain->h);
  // Row by row, since a surface's rows may be padded beyond four bytes a pixel.
  for (int y = 0; y < image.height; ++y)
    std::copy_n(reinterpret_cast<const std::uint32_t*>(static_cast<char*>(plain->pixels) + y * plain->pitch),
                image.width, image.pixels.begin() + std::ptrdiff_t(y) * image.width);
  return image;
}

PixelImage PixelImage::read(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw DataError("no picture " + file.string());
  const std::vector<char> bytes(std::istreambuf_iterator<char>(stream), {});
  return decode(std::as_bytes(std::span(bytes)));
}

Bytes PixelImage::png() const {
  // The 0 tells SDL_image to leave the stream open; encode closes it, and closing twice would free
  // it twice.
  return encode(*this, [](SDL_Surface* surface, SDL_RWops* to) { return IMG_SavePNG_RW(surface, to, 0); });
}

Bytes PixelImage::jpg(int quality) const {
  return encode(*this,
                [=](SDL_Surface* surface, SDL_RWops* to) { return IMG_SaveJPG_RW(surface, to, 0, quality); });
}

}  // namespace engine
