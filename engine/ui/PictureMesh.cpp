#include "engine/ui/PictureMesh.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

/// A line across a picture: where it lies in the picture, and where it is drawn.
struct Line {
  float inPicture, at;
};
using Lines = std::vector<Line>;

/// The lines that cut one direction of a picture into stretches: the ends of its drawn part, which may lie a
/// little outside the whole, and the slice marks between them. What is beyond the marks keeps its length, or
/// shrinks alike when there is no room.
Lines stretches(float from, float to, float low, float high, float length, float start, float room) {
  const float fixed = low + high;
  const float k = fixed > room ? room / fixed : 1;
  const Line marks[] = {
      {0, start}, {low, start + low * k}, {length - high, start + room - high * k}, {length, start + room}};
  const auto place = [&](float at) {
    // What lies outside the picture goes on like the part beside it.
    const int part = low > 0 && at < low ? 0 : high > 0 && at > length - high ? 2 : 1;
    const Line &a = marks[part], &b = marks[part + 1];
    const float span = b.inPicture - a.inPicture;
    return Line{at, span <= 0 ? a.at : mix(a.at, b.at, (at - a.inPicture) / span)};
  };
  Lines lines{place(from)};
  for (const Line& mark : {marks[1], marks[2]})
    if (fixed > 0 && mark.inPicture < to && mark.inPicture > lines.back().inPicture) lines.push_back(mark);
  lines.push_back(place(to));
  return lines;
}

/// Adds the cells between lines from left to right and from below upwards.
void addCells(Mesh& mesh, const ShownPicture& shown, const Lines& across, const Lines& upwards) {
  const Rect drawn = shown.picture.drawn(), source = shown.picture.source(shown.pass.look);
  const Texture* texture = shown.picture.texture(shown.pass.look);
  if (!texture || drawn.width <= 0 || drawn.height <= 0) return;
  int first = -1;
  for (const Line& y : upwards)
    for (const Line& x : across) {
      const Vec2 part{(x.inPicture - drawn.x) / drawn.width, (drawn.top() - y.inPicture) / drawn.height};
      const int corner =
          mesh.corners(texture, {{{x.at, y.at}, shown.pass.colour, source.min() + source.size() * part}});
      if (first < 0) first = corner;
    }
  const int width = static_cast<int>(across.size());
  for (int row = 0; row + 1 < static_cast<int>(upwards.size()); ++row)
    for (int column = 0; column + 1 < width; ++column) {
      const int a = first + row * width + column, b = a + width;
      mesh.triangles({a, b, b + 1, a, b + 1, a + 1});
    }
}

}  // namespace

void addStretched(Mesh& mesh, const ShownPicture& shown, Rect room) {
  const Picture& picture = shown.picture;
  const Rect drawn = picture.drawn();
  const Edges& fixed = picture.slice();
  addCells(mesh, shown,
           stretches(drawn.x, drawn.right(), fixed.left, fixed.right, picture.size().x, room.x, room.width),
           stretches(drawn.y, drawn.top(), fixed.bottom, fixed.top, picture.size().y, room.y, room.height));
}

void addRepeated(Mesh& mesh, const ShownPicture& shown, Rect window, Rect room) {
  const Vec2 size = shown.picture.size();
  const Rect drawn = shown.picture.drawn();
  if (window.width <= 0 || window.height <= 0 || window.width * window.height > 10000) return;
  const Vec2 low{std::max(drawn.x, 0.f), std::max(drawn.y, 0.f)};
  const Vec2 high{std::min(drawn.right(), size.x), std::min(drawn.top(), size.y)};
  const Vec2 scale{room.width / (window.width * size.x), room.height / (window.height * size.y)};
  // The lines around what the window shows of copy number `copy` in one direction. At its ends the outermost
  // pixels go on, or the nothing beyond them would shine through where copies meet.
  const auto cut = [](float copy, float length, float from, float to, float seen, float seenEnd, float start,
                      float k) {
    const float begin = std::max(from, (seen - copy) * length), end = std::min(to, (seenEnd - copy) * length);
    Lines lines;
    for (const float at : {begin, from + .5f, to - .5f, end})
      if (end > begin && at >= begin && at <= end && (lines.empty() || at > begin))
        lines.push_back({std::clamp(at, from + .5f, std::max(to - .5f, from + .5f)),
                         start + (at + (copy - seen) * length) * k});
    return lines;
  };
  for (float y = std::floor(window.y); y < window.top(); ++y)
    for (float x = std::floor(window.x); x < window.right(); ++x) {
      const Lines across = cut(x, size.x, low.x, high.x, window.x, window.right(), room.x, scale.x);
      const Lines upwards = cut(y, size.y, low.y, high.y, window.y, window.top(), room.y, scale.y);
      if (!across.empty() && !upwards.empty()) addCells(mesh, shown, across, upwards);
    }
}

}  // namespace engine
