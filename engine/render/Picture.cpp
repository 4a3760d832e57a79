/*
 * Loads pictures from the lines of a bundle and provides their grey and white forms and their
 * pixels. The loader checks the line, turns positions counted from the top into layout units with
 * y up, and takes the texture from an atlas page. Changed forms are created when first asked for,
 * and their pixels are made when the renderer asks for the native texture. Both these and the
 * exported pixels are drawn on a target of their own and read back.
 */
#include "engine/render/Picture.h"

#include <SDL.h>

#include "engine/object/FieldType.h"
#include "engine/render/AtlasPage.h"
#include "engine/render/Renderer.h"

namespace engine {

namespace {

/// A part of a texture on a picture of its own; `place` has its y up.
PixelImage drawnAlone(const Texture& texture, Rect source, Rect place, int width, int height) {
  Mesh mesh;
  // Turns y up into rows from the top: at height 10, y 10 lands on row 0.
  mesh.quad(&texture, place, source, {}, Affine{1, 0, 0, -1, 0, static_cast<float>(height)});
  return renderer().capture(width, height, [&] { renderer().draw(mesh); });
}

/// A part of another texture with changed colours; made anew when that one is exchanged.
class ChangedTexture : public Texture {
 public:
  ChangedTexture(std::shared_ptr<const Texture> from, Rect source, Look look)
      : Texture(Later{}, 0, 0), from_(std::move(from)), source_(source), look_(look) {}

  SDL_Texture* native() const override {
    // The native texture of the source is remembered, so a new one there leads to a new copy here,
    // and none there to none here. Making the copy draws through the renderer, possibly in the
    // middle of another mesh being drawn. madeFrom_ must be set first because make asks it for the
    // size.
    if (SDL_Texture* now = from_->native(); now != madeFrom_) {
      madeFrom_ = now;
      made_ = now ? make() : nullptr;
    }
    return made_ ? made_->native() : nullptr;
  }
  void prepare() const override { from_->prepare(); }
  bool load() const override { return from_->load(); }

 private:
  std::unique_ptr<Texture> make() const {
    int width = 0, height = 0;
    SDL_QueryTexture(madeFrom_, nullptr, nullptr, &width, &height);
    // Measured in the real pixels of the loaded texture: a quarter of 1024 gives 256. At least one
    // pixel remains, however small the part.
    width = std::max(1, static_cast<int>(std::lround(source_.width * static_cast<float>(width))));
    height = std::max(1, static_cast<int>(std::lround(source_.height * static_cast<float>(height))));
    const Rect whole{0, 0, static_cast<float>(width), static_cast<float>(height)};
    PixelImage image = drawnAlone(*from_, source_, whole, width, height);
    for (std::uint32_t& pixel : image.pixels) pixel = changed(pixel);
    return std::make_unique<Texture>(image);
  }
  std::uint32_t changed(std::uint32_t pixel) const {
    // Fills the three colour bytes and leaves the opacity in the top byte alone.
    if (look_ == Look::White) return pixel | 0xffffff;
    // The weights 77, 150 and 29 add up to 256, so the shift by 8 keeps white at 255; pure red
    // gives 77. Adding 128 rounds.
    const std::uint32_t light =
        ((pixel & 255) * 77 + (pixel >> 8 & 255) * 150 + (pixel >> 16 & 255) * 29 + 128) >> 8;
    // The factor copies the light into all three colour bytes.
    return light * 0x10101 | (pixel & 0xff000000);
  }

  std::shared_ptr<const Texture> from_;
  Rect source_;
  Look look_;
  mutable SDL_Texture* madeFrom_ = nullptr;
  mutable std::unique_ptr<Texture> made_;
};

std::string plainName(const std::string& path) {
  const std::size_t folder = path.rfind('/');
  const std::string name = folder == std::string::npos ? path : path.substr(folder + 1);
  // "ui/button.png" gives "button"; a name whose only dot comes first is kept whole.
  const std::size_t suffix = name.rfind('.');
  return suffix == std::string::npos || suffix == 0 ? name : name.substr(0, suffix);
}

}  // namespace

// The texture must not be null. Its size is read before it is moved from, because size_ is
// declared ahead of texture_ in the class; keep that order.
Picture::Picture(std::string name, std::shared_ptr<const Texture> texture, float pixelsPerUnit)
    : name_(std::move(name)),
      size_{static_cast<float>(texture->width()) / pixelsPerUnit,
            static_cast<float>(texture->height()) / pixelsPerUnit},
      drawn_{0, 0, size_.x, size_.y},
      source_{0, 0, 1, 1},
      texture_(std::move(texture)) {}

const Texture* Picture::texture(Look look) const {
  if (look == Look::Plain) return texture_.get();
  // Made once and then kept, so the pointer handed out stays the same while the picture lives.
  std::shared_ptr<const Texture>& changed = look == Look::Grey ? grey_ : white_;
  if (!changed) changed = std::make_shared<ChangedTexture>(texture_, source_, look);
  return changed.get();
}

PixelImage Picture::pixels(float perUnit) const {
  const Rect place{drawn_.x * perUnit, drawn_.y * perUnit, drawn_.width * perUnit, drawn_.height * perUnit};
  // Rounded up, so that a part of a pixel at the edge still has room: 10.3 units at 1 per unit
  // make 11 pixels.
  return drawnAlone(*texture_, source_, place, static_cast<int>(std::ceil(size_.x * perUnit)),
                    static_cast<int>(std::ceil(size_.y * perUnit)));
}

std::shared_ptr<const Picture> AssetLoader<Picture>::load(const Bundle& bundle, const AssetEntry& entry) {
  if (entry.details.size() != 6 && entry.details.size() != 8) throw DataError("not the line of a picture");
  const auto numbers = [&](std::size_t i, std::size_t count) {
    return data::numbers(entry.details[i], count);
  };
  // In order: the place on the page, the whole size, the cut at left and top, the slice edges and
  // the page size. Densities follow, then optionally the solid part and the strip.
  const auto place = numbers(0, 4), size = numbers(1, 2), cut = numbers(2, 2), slice = numbers(3, 4),
             page = numbers(4, 2);
  std::vector<int> densities;
  for (const std::string_view one : data::split(entry.details[5], ' '))
    densities.push_back(FieldType<int>::read(one, {}));
  const auto isPossible = [](int density) { return density >= 1 && density <= 8; };
  // Also keeps the divisions by the page size below from meeting a zero.
  const bool fits = page[0] >= 1 && page[1] >= 1 && page[0] <= 8192 && page[1] <= 8192 && place[0] >= 0 &&
                    place[1] >= 0 && place[2] > 0 && place[3] > 0 && place[0] + place[2] <= page[0] &&
                    place[1] + place[3] <= page[1] && !densities.empty() &&
                    std::all_of(densities.begin(), densities.end(), isPossible);
  if (!fits) throw DataError("a picture outside its page");

  // The constructor is private, which std::make_shared couldn't reach.
  const std::shared_ptr<Picture> picture(new Picture);
  picture->name_ = plainName(entry.name);
  picture->size_ = {size[0], size[1]};
  picture->slice_ = {slice[0], slice[1], slice[2], slice[3]};
  // From the top to y up: with size 100, cut 10 and height 60, the part begins 30 above the
  // bottom.
  picture->drawn_ = {cut[0], size[1] - cut[1] - place[3], place[2], place[3]};
  picture->source_ = {place[0] / page[0], place[1] / page[1], place[2] / page[0], place[3] / page[1]};
  picture->texture_ = AtlasPage::of(bundle, entry.file, static_cast<int>(page[0]), static_cast<int>(page[1]),
                                    std::move(densities));
  if (entry.details.size() == 8) {
    const auto solid = numbers(6, 4);
    picture->solid_ = {solid[0], size[1] - solid[1] - solid[3], solid[2], solid[3]};
    const std::vector<std::string_view> corners = data::split(entry.details[7], ' ');
    // Corners come as pairs of x and y, with y turned up as well.
    for (std::size_t i = 0; i + 1 < corners.size(); i += 2)
      picture->strip_.push_back({static_cast<float>(data::number(corners[i])),
                                 size[1] - static_cast<float>(data::number(corners[i + 1]))});
  }
  return picture;
}

}  // namespace engine
