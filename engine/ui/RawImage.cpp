#include "engine/ui/RawImage.h"

#include <algorithm>
#include <cmath>

namespace engine {

void RawImage::setTexture(std::shared_ptr<const Texture> texture) {
  if (texture_ == texture) return;
  texture_ = std::move(texture);
  redraw();
}

void RawImage::setWindow(Rect window) {
  if (std::exchange(window_, window) != window) redraw();
}

void RawImage::draw(Mesh& mesh, float) {
  const Rect room = placement().rect();
  if (!texture_) return mesh.quad(nullptr, room, {});
  if (window_.width <= 0 || window_.height <= 0 || window_.width * window_.height > 10000) return;
  const Vec2 scale{room.width / window_.width, room.height / window_.height};
  // One rectangle for each repetition that shows in the window.
  for (float y = std::floor(window_.y); y < window_.top(); ++y)
    for (float x = std::floor(window_.x); x < window_.right(); ++x) {
      const Vec2 low{std::max(x, window_.x), std::max(y, window_.y)};
      const Vec2 high{std::min(x + 1, window_.right()), std::min(y + 1, window_.top())};
      const Vec2 size = high - low;
      const Vec2 at = room.min() + (low - window_.min()) * scale;
      mesh.quad(texture_.get(), {at.x, at.y, size.x * scale.x, size.y * scale.y},
                {low.x - x, 1 - (high.y - y), size.x, size.y});
    }
}

}  // namespace engine
