#include "engine/render/AtlasPage.h"

#include <zstd.h>

#include <algorithm>
#include <chrono>
#include <cstring>
#include <map>

#include "engine/object/Log.h"
#include "engine/object/Resources.h"
#include "engine/platform/Window.h"
#include "engine/time/Tasks.h"

namespace engine {

namespace {

constexpr std::size_t everything = std::size_t{1} << 40;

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
  half_.reset();
  coming_ = tasks().ask([source = source_, density] { return source.read(density); });
}

SDL_Texture* AtlasPage::native() const {
  wanted_ = true;
  prepare();
  if (coming_.valid()) log::guarded("atlas page", [this] { take(coming_.get()); });
  hand(everything);
  return loaded_ ? loaded_->native() : nullptr;
}

bool AtlasPage::load() const {
  constexpr std::size_t piece = 1 << 20;
  wanted_ = true;
  prepare();
  if (coming_.valid()) {
    if (coming_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
    log::guarded("atlas page", [this] { take(coming_.get()); });
    return !half_;  // making room for it was enough for one frame
  }
  hand(piece);
  return !half_;
}

void AtlasPage::rest() const {
  if (std::exchange(wanted_, false) || density_ == 0 || coming_.valid())
    return;  // nobody waits for a worker just to forget what it brings
  density_ = 0;
  read_ = {};
  half_.reset();
  loaded_.reset();
}

void AtlasPage::exchange(int density) const {
  const auto work = [source = source_, density] { return std::make_shared<Pixels>(source.read(density)); };
  const auto then = [page = weak_from_this(), density](const std::shared_ptr<Pixels>& pixels) {
    const auto live = page.lock();
    if (!live || live->density_ != density) return;
    live->take(std::move(*pixels));
    live->hand(everything);
    live->change();
  };
  tasks().run(work, Action<std::shared_ptr<Pixels>>(unowned(then)));
}

void AtlasPage::take(Pixels pixels) const {
  half_ = std::make_unique<Texture>(pixels.width, pixels.height);
  read_ = std::move(pixels);
  handed_ = 0;
}

void AtlasPage::hand(std::size_t pixels) const {
  if (!half_) return;
  const auto width = static_cast<std::size_t>(read_.width);
  const int rows =
      static_cast<int>(std::min(pixels / width + 1, static_cast<std::size_t>(read_.height - handed_)));
  half_->write(0, handed_, read_.width, rows,
               std::span(read_.rows).subspan(static_cast<std::size_t>(handed_) * width));
  handed_ += rows;
  if (handed_ < read_.height) return;
  loaded_ = std::move(half_);
  read_ = {};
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
