/*
 * Shows a moving window on a row of parts: pass shifts the window, and draw cuts it at the borders
 * between parts and adds a piece for each one in sight.
 */
#include "core/looks/SceneryStrip.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/PictureMesh.h"

using namespace engine;

void SceneryStrip::pass(float way) {
  Rect seen = window();
  // The divisor is the whole strip's length: 1000 units showing 0.25 of it make 4000, so a way of
  // 40 at nearness 0.5 shifts the window by 0.005.
  seen.x += way * nearness / (placement().size().x / seen.width);
  // Wraps in both directions: 1.1 becomes 0.1, and -0.1 becomes 0.9.
  seen.x -= std::floor(seen.x);
  setWindow(seen);
}

void SceneryStrip::draw(Mesh& mesh, float) {
  if (parts.empty()) return;
  // Neighbours overlap by a hair, so that no pixel between them is left out.
  constexpr float overlap = .02f;
  const Rect room = placement().rect(), seen = window();
  const float count = static_cast<float>(parts.size());
  const float from = seen.x * count, to = seen.right() * count, scale = room.width / (to - from);
  // With four parts, x = 0.9 and a width of 0.25 give 3.6 to 4.6: the last 0.4 of part 3, then 0.6
  // of part 4 % 4 = 0.
  for (float copy = std::floor(from); copy < to; ++copy) {
    const float begin = std::max(copy, from), end = std::min(copy + 1, to);
    const Asset<Picture>& picture = parts[static_cast<std::size_t>(copy) % parts.size()];
    if (!picture) continue;
    addRepeated(mesh, {*picture, {}}, {begin - copy, seen.y, end - begin, seen.height},
                {room.x + (begin - from) * scale, room.y, (end - begin) * scale + overlap, room.height});
  }
}
