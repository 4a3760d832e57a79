#include "engine/render/AtlasPage.h"

#include <zstd.h>

#include <cstring>
#include <map>

#include "engine/object/Log.h"
#include "engine/object/Resources.h"
#include "engine/platform/Window.h"
#include "engine/time/Tasks.h"

namespace engine {

namespace {

/// The coarsest that needs no visible enlarging.
int densityFor(const Vec2 window, const std::vector<int>& densities) {
  constexpr float referenceHeight = 640, enlarged = 1.05f;
  for (const int density : densities)
    if (static_cast<float>(density) * enlarged >= window.y / referenceHeight) return density;
  return densities.back();
}

}  // namespace

std::shared_ptr<AtlasPage> AtlasPage::of(const Bundle& bundle, const std::string& file, int width, int height,
                                         std::vector<int> densities) {
  static std::map<std::pair<const Bundle*, std::string>, std::weak_ptr<AtlasPage>> pages;
  std::weak_ptr<AtlasPage>& known = pages[{&bundle, file}];
  if (auto page = known.lock()) return page;
  auto page = std::make_shared<AtlasPage>(bundle, file, width, height, std::move(densities));
  known = page;
  return page;
}

AtlasPage::AtlasPage(const Bundle& bundle, std::string file, int width, int height,
                     std::vector<int> densities)
    : Texture(Later{}, width, height),
      source_{bundle, std::move(file), width, height},
      densities_(std::move(densities)) {}

void AtlasPage::prepare() const {
  const int density = densityFor(window().size(), densities_);
  if (density == density_) return;
  density_ = density;
  // A child sees a jerk, but not a moment of softer edges; in a picture for a file it is the other way round.
  if (loaded_ && !window().offScreen()) return exchange(density);
  loaded_.reset();
  coming_ = tasks().ask([source = source_, density] { return source.read(density); });
}

SDL_Texture* AtlasPage::native() const {
  prepare();
  if (coming_.valid()) log::guarded("atlas page", [this] { take(coming_.get()); });
  return loaded_ ? loaded_->native() : nullptr;
}

void AtlasPage::exchange(int density) const {
  const auto work = [source = source_, density] {
    return std::make_shared<const Pixels>(source.read(density));
  };
  const auto then = [page = weak_from_this(), density](const std::shared_ptr<const Pixels>& pixels) {
    if (const auto live = page.lock(); live && live->density_ == density) live->take(*pixels);
  };
  tasks().run(work, Action<std::shared_ptr<const Pixels>>(unowned(then)));
}

void AtlasPage::take(const Pixels& pixels) const {
  auto texture = std::make_unique<Texture>(pixels.width, pixels.height);
  texture->write(0, 0, pixels.width, pixels.height, pixels.rows);
  loaded_ = std::move(texture);
}

AtlasPage::Pixels AtlasPage::Source::read(int density) const {
  const std::string name = file + "@" + std::to_string(density) + ".tex";
  const Bytes bytes = bundle.read(name);
  struct {
    char mark[4];
    std::uint32_t width, height;
  } head;
  const auto need = [&](bool holds) {
    if (!holds) throw DataError(bundle.name() + ": " + name + " is broken");
  };
  need(bytes.size() > sizeof head);
  std::memcpy(&head, bytes.data(), sizeof head);
  constexpr int largest = 8192;
  Pixels pixels{width * density, height * density, {}};
  need(pixels.width <= largest && pixels.height <= largest);
  need(std::memcmp(head.mark, "ZTEX", 4) == 0 && head.width == static_cast<std::uint32_t>(pixels.width) &&
       head.height == static_cast<std::uint32_t>(pixels.height));
  const std::byte* packed = bytes.data() + sizeof head;
  const std::size_t packedSize = bytes.size() - sizeof head;
  const std::size_t count = std::size_t{head.width} * head.height;
  need(ZSTD_getFrameContentSize(packed, packedSize) == count * 4);
  pixels.rows.resize(count);
  need(ZSTD_decompress(pixels.rows.data(), count * 4, packed, packedSize) == count * 4);
  return pixels;
}

}  // namespace engine
