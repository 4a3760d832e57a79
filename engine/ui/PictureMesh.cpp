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

/// One direction of a picture that fills a room. What is beyond its slice marks keeps its length, or shrinks
/// alike when there is no room.
class Stretch {
 public:
  Stretch(float low, float high, float length, float start, float room) {
    const float fixed = low + high;
    const float k = fixed > room ? room / fixed : 1;
    marks_[0] = {0, start};
    marks_[1] = {low, start + low * k};
    marks_[2] = {length - high, start + room - high * k};
    marks_[3] = {length, start + room};
  }
  /// Where that place of the picture is drawn. What lies outside the picture goes on like the part beside it.
  float at(float place) const {
    const bool isLow = marks_[1].inPicture > 0 && place < marks_[1].inPicture;
    const bool isHigh = marks_[2].inPicture < marks_[3].inPicture && place > marks_[2].inPicture;
    const Line* const part = marks_ + (isLow ? 0 : isHigh ? 2 : 1);
    const float span = part[1].inPicture - part[0].inPicture;
    return span <= 0 ? part[0].at : mix(part[0].at, part[1].at, (place - part[0].inPicture) / span);
  }
  /// The lines that cut it: the ends of the picture's drawn part, which may lie a little outside the whole,
  /// and the slice marks between them.
  Lines lines(float from, float to) const {
    Lines lines{{from, at(from)}};
    const bool isSliced = marks_[1].inPicture > 0 || marks_[2].inPicture < marks_[3].inPicture;
    for (const Line& mark : {marks_[1], marks_[2]})
      if (isSliced && mark.inPicture < to && mark.inPicture > lines.back().inPicture) lines.push_back(mark);
    lines.push_back({to, at(to)});
    return lines;
  }

 private:
  Line marks_[4];
};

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

/// Adds the picture without what of it is empty.
void addStrip(Mesh& mesh, const ShownPicture& shown, const Stretch& across, const Stretch& upwards) {
  const Rect drawn = shown.picture.drawn(), source = shown.picture.source(shown.pass.look);
  const Texture* texture = shown.picture.texture(shown.pass.look);
  if (!texture) return;
  int number = 0;
  for (const Vec2& corner : shown.picture.strip()) {
    const Vec2 part{(corner.x - drawn.x) / drawn.width, (drawn.top() - corner.y) / drawn.height};
    const int last = mesh.corners(texture, {{{across.at(corner.x), upwards.at(corner.y)},
                                             shown.pass.colour,
                                             source.min() + source.size() * part}});
    if (++number > 2) mesh.triangle(last - 2, last - 1, last);
  }
}

}  // namespace

void addStretched(Mesh& mesh, const ShownPicture& shown, Rect room) {
  const Picture& picture = shown.picture;
  const Rect drawn = picture.drawn(), solid = picture.solid();
  const Edges& fixed = picture.slice();
  const Stretch across(fixed.left, fixed.right, picture.size().x, room.x, room.width);
  const Stretch upwards(fixed.bottom, fixed.top, picture.size().y, room.y, room.height);
  if (picture.strip().empty())
    addCells(mesh, shown, across.lines(drawn.x, drawn.right()), upwards.lines(drawn.y, drawn.top()));
  else
    addStrip(mesh, shown, across, upwards);
  if (solid.width <= 0 || shown.pass.colour.a < 255) return;
  const Vec2 low{across.at(solid.x), upwards.at(solid.y)};
  mesh.setSolid({low.x, low.y, across.at(solid.right()) - low.x, upwards.at(solid.top()) - low.y});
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
