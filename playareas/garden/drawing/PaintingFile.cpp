#include "playareas/garden/drawing/PaintingFile.h"

#include <mutex>

#include "engine/object/Log.h"
#include "engine/platform/Folder.h"
#include "engine/time/Tasks.h"

using namespace engine;

namespace {

constexpr const char* savedTextureFilename = "paintedTexture.png";

/// Workers use the file one after another.
std::mutex inUse;
unsigned newest = 0, written = 0;

void write(const PixelImage& painting, unsigned number, const Folder& folder) {
  const std::lock_guard lock(inUse);
  if (number < written) return;
  const Bytes png = painting.png();
  const std::string_view content(reinterpret_cast<const char*>(png.data()), png.size());
  if (folder.write(savedTextureFilename, content, {.lasting = false}))
    written = number;
  else
    log::error("Failed to save texture: ", folder.pathOf(savedTextureFilename));
}

/// As it looks on white paper.
std::uint32_t onPaper(std::uint32_t pixel) {
  const std::uint32_t missing = 255 - (pixel >> 24);
  return pixelMultiplied(pixel) + missing * 0x01010101;
}

SharedPainting read(int side, const Folder& folder) {
  const std::lock_guard lock(inUse);
  const std::optional<std::string> file = folder.read(savedTextureFilename);
  if (!file) return nullptr;
  try {
    PixelImage painting = PixelImage::decode(std::as_bytes(std::span(*file)));
    if (painting.width == side && painting.height == side) {
      std::transform(painting.pixels.begin(), painting.pixels.end(), painting.pixels.begin(), onPaper);
      return std::make_shared<const PixelImage>(std::move(painting));
    }
    log::error("Failed to load texture: it has another size");
  } catch (const DataError& failure) {
    log::error("Failed to load texture: ", failure.what());
  }
  return nullptr;
}

}  // namespace

void savePainting(SharedPainting painting) {
  auto work = [painting = std::move(painting), number = ++newest, &folder = dataFolder()] {
    write(*painting, number, folder);
    return true;
  };
  tasks().run(std::move(work), Action<bool>(unowned([](bool) {})));
}

void savePaintingAtOnce(const PixelImage& painting) { write(painting, ++newest, dataFolder()); }

void loadPainting(int side, Action<SharedPainting> then) {
  tasks().run([side, &folder = dataFolder()] { return read(side, folder); }, std::move(then));
}
