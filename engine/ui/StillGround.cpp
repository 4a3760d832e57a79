#include "engine/ui/StillGround.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"

namespace engine {

namespace {

constexpr int side = 32;  // of a tile

}  // namespace

StillGround::StillGround() = default;
StillGround::~StillGround() = default;

/// The tiles that a part touches.
struct StillGround::Range {
  int left = 0, low = 0, right = 0, high = 0;

  Range(Rect part, Vec2 size) {
    part = common(part, {0, 0, size.x, size.y});
    if (!(part.width > 0 && part.height > 0)) return;
    left = static_cast<int>(part.x) / side, low = static_cast<int>(part.y) / side;
    right = static_cast<int>(std::ceil(part.right() / side));
    high = static_cast<int>(std::ceil(part.top() / side));
  }
};

template <class Act>
void StillGround::forEach(Rect part, Act act) {
  const Range range(part, size_);
  for (int row = range.low; row < range.high; ++row)
    for (int column = range.left; column < range.right; ++column) act(const_cast<Tile&>(at(column, row)));
}

/// Adds the tiles of this part for which something holds, as few rectangles.
template <class Holds>
void StillGround::addParts(Rect part, std::vector<Rect>& parts, Holds holds) const {
  const Range range(part, size_);
  const std::size_t first = parts.size();
  for (int row = range.low; row < range.high; ++row)
    for (int column = range.left; column < range.right; ++column) {
      const int begin = column;
      while (column < range.right && holds(at(column, row))) ++column;
      if (column == begin) continue;
      const Rect found{static_cast<float>(begin * side), static_cast<float>(row * side),
                       static_cast<float>((column - begin) * side), side};
      const auto continues = [&](const Rect& above) {
        return above.x == found.x && above.width == found.width && above.top() == found.y;
      };
      const auto above =
          std::find_if(parts.begin() + static_cast<std::ptrdiff_t>(first), parts.end(), continues);
      if (above == parts.end())
        parts.push_back(found);
      else
        above->height += side;
    }
}

void StillGround::reset(Vec2 size) {
  if (std::exchange(size_, size) != size) picture_ = nullptr;
  columns_ = static_cast<int>(std::ceil(size.x / side));
  rows_ = static_cast<int>(std::ceil(size.y / side));
  tiles_.assign(static_cast<std::size_t>(columns_ * rows_), {});
  empty_ = false;
  changeAll();
}

void StillGround::changeAll() {
  allChanged_ = now_;
  if (std::exchange(empty_, true)) return;
  for (Tile& tile : tiles_) tile.kept = 0;
  changed_ = true;
}

void StillGround::keepOrder(std::size_t count) {
  for (Tile& tile : tiles_) {
    if (tile.kept > count) {
      tile.kept = 0;
      changed_ = true;
    }
    if (tile.moving >= count) {
      tile.moving = nobody;
      tile.since = now_;
    }
  }
}

void StillGround::change(std::size_t item, Rect part) {
  forEach(part, [&](Tile& tile) {
    if (tile.kept > item) {
      tile.kept = 0;
      changed_ = true;
    }
    tile.any = now_;
    if (item > tile.moving) return;
    if (item < tile.moving) tile.since = now_;
    tile.moving = item;
    tile.last = now_;
  });
}

void StillGround::addTo(Mesh& mesh, std::size_t lowest) const {
  if (!picture_) return;
  std::vector<Rect> parts;
  addParts({{}, {}, size_.x, size_.y}, parts, [&](const Tile& tile) { return tile.kept > lowest; });
  // Here as on the picture, y points down.
  const Vec2 unit{1 / size_.x, 1 / size_.y};
  for (const Rect& tiles : parts) {
    const Rect part = common(tiles, {0, 0, size_.x, size_.y});
    mesh.quad(picture_.get(), part,
              {part.x * unit.x, part.top() * unit.y, part.width * unit.x, -part.height * unit.y});
  }
}

void StillGround::addOpen(std::size_t item, Rect part, std::vector<Rect>& open) const {
  addParts(part, open, [&](const Tile& tile) { return tile.kept <= item; });
}

void StillGround::addChosen(std::size_t item, Rect part, std::vector<Rect>& chosen) const {
  addParts(part, chosen, [&](const Tile& tile) { return tile.chosen > item; });
}

bool StillGround::choose(std::span<const Rect> items, std::size_t lowest) {
  constexpr long pause = 10;  // between two looks, unless the last one left something to do
  next_ = now_ + pause;
  if (now_ - allChanged_ <= patience) return false;
  for (Tile& tile : tiles_) {
    if (tile.moving != nobody && now_ - tile.last > patience) {
      tile.moving = nobody;
      tile.since = tile.any;
    }
    tile.resting = now_ - tile.since > patience ? std::min(tile.moving, items.size()) : 0;
    tile.chosen = 0;
    tile.layers = tile.gained = 0;
  }
  for (std::size_t item = lowest; item < items.size(); ++item)
    forEach(items[item], [item](Tile& tile) {
      if (item >= tile.resting) return;
      ++tile.layers;
      if (item >= tile.kept) ++tile.gained;
      tile.chosen = item + 1;
    });
  // A few tiles aren't worth turning to another picture for, and many would make the frame longer.
  const std::size_t least = tiles_.size() / 32, most = tiles_.size() / 4;
  std::size_t count = 0;
  for (Tile& tile : tiles_) {
    const bool isWorthIt = tile.gained > 0 && tile.layers > 1 && count < most;
    if (isWorthIt)
      ++count;
    else
      tile.chosen = 0;
  }
  if (count == most) next_ = now_ + 1;
  return count > least;
}

void StillGround::draw(const Mesh& mesh) {
  if (!picture_)
    picture_ =
        std::make_unique<Texture>(static_cast<int>(size_.x), static_cast<int>(size_.y), Texture::Use::Copy);
  std::vector<Rect> parts;
  addChosen(0, {0, 0, size_.x, size_.y}, parts);
  Mesh black;
  for (const Rect& part : parts) black.quad(nullptr, part, {}, {0, 0, 0});
  renderer().drawOver(*picture_, [&] {
    renderer().draw(black);
    renderer().draw(mesh);
  });
  for (Tile& tile : tiles_)
    if (tile.chosen > 0) tile.kept = tile.chosen;
  empty_ = false;
  changed_ = true;
}

}  // namespace engine
