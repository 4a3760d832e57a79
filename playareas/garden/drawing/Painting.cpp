#include "playareas/garden/drawing/Painting.h"

#include <cstdlib>

using engine::PixelImage;

namespace {

constexpr Painting::Texel nowhereLow{Painting::side, Painting::side}, nowhereHigh{-1, -1};

std::uint32_t blend(std::uint32_t old, std::uint32_t paint, float part) {
  std::uint32_t mixed = 0;
  for (int shift = 0; shift < 32; shift += 8) {
    const auto from = static_cast<float>(old >> shift & 255), to = static_cast<float>(paint >> shift & 255);
    mixed |= static_cast<std::uint32_t>(from + (to - from) * part) << shift;
  }
  return mixed;
}

/// How far it is from white; what an eraser's soft rim leaves is none.
int strength(std::uint32_t pixel) {
  constexpr int faint = 24;
  const auto darkest = static_cast<int>(std::min({pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255}));
  return 255 - darkest > faint ? 255 - darkest : 0;
}

}  // namespace

Painting::Painting(PixelImage picture)
    : picture_(std::move(picture)),
      texture_(std::make_shared<engine::Texture>(side, side)),
      low_(nowhereLow),
      high_(nowhereHigh) {
  texture_->write(0, 0, side, side, picture_.pixels);
}

void Painting::PaintImmediate(Texel place, const Brush& brush, std::uint32_t colour) {
  const auto clamped = [](int at) { return std::clamp(at, 0, side); };
  for (const Brush::Row& line : brush.rows()) {
    const int y = place.y + line.y;
    if (y < 0 || y >= side) continue;
    std::uint32_t* const pixels = row(y);
    const int begin = clamped(place.x - line.firm), end = clamped(place.x + line.firm + 1);
    if (begin < end) std::fill(pixels + begin, pixels + end, colour);
    int x = line.firm + 1;
    for (const float part : line.soft) {
      for (const int at : {place.x - x, place.x + x}) {
        if (at >= 0 && at < side) pixels[at] = blend(pixels[at], colour, part);
        if (x == 0) break;
      }
      ++x;
    }
  }
  const int radius = brush.radius();
  low_ = {std::min(low_.x, clamped(place.x - radius)), std::min(low_.y, clamped(place.y - radius))};
  high_ = {std::max(high_.x, clamped(place.x + radius + 1)),
           std::max(high_.y, clamped(place.y + radius + 1))};
}

void Painting::DrawLine(Texel start, Texel end, const Brush& brush, std::uint32_t colour) {
  const int width = std::abs(end.x - start.x), height = std::abs(end.y - start.y);
  const int right = start.x < end.x ? 1 : -1, up = start.y < end.y ? 1 : -1;
  int error = width - height;
  for (PaintImmediate(start, brush, colour); start != end; PaintImmediate(start, brush, colour)) {
    const int twice = 2 * error;
    if (twice > -height) {
      start.x += right;
      error -= height;
    }
    if (twice < width) {
      start.y += up;
      error += width;
    }
  }
}

bool Painting::show() {
  const int width = high_.x - low_.x, height = high_.y - low_.y;
  const Texel low = std::exchange(low_, nowhereLow), high = std::exchange(high_, nowhereHigh);
  if (width <= 0 || height <= 0) return false;
  changed_.clear();
  for (int y = high.y - 1; y >= low.y; --y) changed_.insert(changed_.end(), row(y) + low.x, row(y) + high.x);
  texture_->write(low.x, side - high.y, width, height, changed_);
  return true;
}

std::optional<std::uint32_t> Painting::colourNear(Texel place, int radius) const {
  std::optional<std::uint32_t> found;
  constexpr int step = 3;
  for (int y = std::max(0, place.y - radius); y <= std::min(side - 1, place.y + radius); y += step)
    for (int x = std::max(0, place.x - radius); x <= std::min(side - 1, place.x + radius); x += step) {
      const std::uint32_t pixel = picture_.at(x, side - 1 - y);
      if (strength(pixel) > (found ? strength(*found) : 0)) found = pixel;
    }
  return found;
}

bool Painting::isEmpty() const {
  return std::none_of(picture_.pixels.begin(), picture_.pixels.end(),
                      [](std::uint32_t p) { return strength(p); });
}
