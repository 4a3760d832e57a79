#include "playareas/garden/drawing/PaintingFile.h"

#include <mutex>

#include "engine/object/Log.h"
#include "engine/platform/Folder.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tasks.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* savedTextureFilename = "paintedTexture.png";
constexpr const char* previous = "paintedTexture.png.previous";
/// So often a painting that found no room is tried again, in seconds.
constexpr double patience = 2;

/// The newest painting, until the disk has it.
PerGame<SharedPainting> unsaved;

/// Workers use the file one after another.
std::mutex inUse;
unsigned newest = 0, written = 0;
bool isRefused = false;  // by the disk, the last time

/// False when there is no room for it.
bool write(const PixelImage& painting, unsigned number, const Folder& folder) {
  const std::lock_guard lock(inUse);
  if (number < written) return true;
  const Bytes png = painting.png();
  const std::string_view content(reinterpret_cast<const char*>(png.data()), png.size());
  const bool isWritten = folder.write(savedTextureFilename, content, {.lasting = false, .keepsOld = true});
  if (isWritten)
    written = number;
  else if (!isRefused)
    log::error("Failed to save texture: ", folder.pathOf(savedTextureFilename));
  isRefused = !isWritten;
  return isWritten;
}

void haveSaved() {
  unsaved = nullptr;
  MultiUserController::waitingElsewhere->erase(savedTextureFilename);
}

/// On a worker, again and again until there is room for it or a newer one.
void writeSoon(const SharedPainting& painting, unsigned number) {
  const auto again = [painting, number] {
    if (number == newest) writeSoon(painting, number);
  };
  const auto then = [number, again](bool isWritten) {
    if (number != newest) return;
    if (isWritten) return haveSaved();
    MultiUserController::waitingElsewhere->try_emplace(savedTextureFilename,
                                                       [] { savePaintingAtOnce(*unsaved.now()); });
    delayedCalls().once(patience, unowned(again));
  };
  tasks().run([painting, number, &folder = dataFolder()] { return write(*painting, number, folder); },
              Action<bool>(unowned(then)));
}

/// As it looks on white paper.
std::uint32_t onPaper(std::uint32_t pixel) {
  const std::uint32_t missing = 255 - (pixel >> 24);
  return pixelMultiplied(pixel) + missing * 0x01010101;
}

SharedPainting read(const char* name, int side, const Folder& folder) {
  const std::optional<std::string> file = folder.read(name);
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

void savePainting(const SharedPainting& painting) {
  unsaved = painting;
  writeSoon(painting, ++newest);
}

void savePaintingAtOnce(const PixelImage& painting) {
  if (write(painting, ++newest, dataFolder()))
    haveSaved();
  else
    savePainting(std::make_shared<PixelImage>(painting));
}

bool isPaintingSaved() { return !unsaved.now(); }

void loadPainting(int side, Action<SharedPainting> then) {
  const auto work = [side, painted = unsaved.now(), &folder = dataFolder()] {
    if (painted) return painted;
    const std::lock_guard lock(inUse);
    const SharedPainting found = read(savedTextureFilename, side, folder);
    return found ? found : read(previous, side, folder);
  };
  tasks().run(work, std::move(then));
}
