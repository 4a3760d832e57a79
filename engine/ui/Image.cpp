#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Clipping.h"

namespace engine {

void Image::setPicture(Asset<Picture> picture) {
  if (picture_ == picture) return;
  picture_ = std::move(picture);
  redrawAndFit();
}
void Image::setStyle(Style style) {
  if (std::exchange(style_, style) != style) redraw();
}
void Image::setKeepsAspect(bool on) {
  if (std::exchange(keepsAspect_, on) != on) redraw();
}
void Image::setFillAmount(float amount) {
  const float possible = std::clamp(amount, 0.f, 1.f);
  if (std::exchange(fillAmount_, possible) != possible && style_ > Style::Tiled) redraw();
}

void Image::setNativeSize() {
  if (picture_) placement().setSize(picture_->size());
}

Vec2 Image::preferredSize() const {
  if (!picture_) return {};
  // What stretches asks for no more than its fixed parts.
  const Edges& fixed = picture_->slice();
  return fixed == Edges{} ? picture_->size() : Vec2{fixed.left + fixed.right, fixed.top + fixed.bottom};
}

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

/// A picture as one pass of a material shows it.
struct Shown {
  const Picture& picture;
  Material::Pass pass;
};

/// Adds the cells between lines from left to right and from below upwards.
void addCells(Mesh& mesh, const Shown& shown, const Lines& across, const Lines& upwards) {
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

void addStretched(Mesh& mesh, const Shown& shown, Rect room) {
  const Picture& picture = shown.picture;
  const Rect drawn = picture.drawn();
  const Edges& fixed = picture.slice();
  addCells(mesh, shown,
           stretches(drawn.x, drawn.right(), fixed.left, fixed.right, picture.size().x, room.x, room.width),
           stretches(drawn.y, drawn.top(), fixed.bottom, fixed.top, picture.size().y, room.y, room.height));
}

/// Repeats the picture from the upper left corner on; the last ones are cut off.
void addTiled(Mesh& mesh, const Shown& shown, Rect room) {
  const Vec2 size = shown.picture.size();
  const Rect drawn = shown.picture.drawn();
  if (size.x < 1 || size.y < 1) return;
  const Vec2 low{std::max(drawn.x, 0.f), std::max(drawn.y, 0.f)};
  const Vec2 high{std::min(drawn.right(), size.x), std::min(drawn.top(), size.y)};
  for (float base = room.top() - size.y; base > room.y - size.y; base -= size.y)
    for (float left = room.x; left < room.right(); left += size.x) {
      const float right = std::min(high.x, room.right() - left), bottom = std::max(low.y, room.y - base);
      if (right <= low.x || bottom >= high.y) continue;
      addCells(mesh, shown, {{low.x, left + low.x}, {right, left + right}},
               {{bottom, base + bottom}, {high.y, base + high.y}});
    }
}

/// The part of `whole` that a fill of this amount shows, as convex pieces.
void addFilled(const Mesh& whole, Image::Style style, float amount, Rect room, Mesh& mesh) {
  using Style = Image::Style;
  const Vec2 middle = room.center();
  const auto cut = [&](std::initializer_list<HalfPlane> lines) { addClipped(whole, lines, mesh); };
  switch (style) {
    case Style::FromLeft:
      return cut({{-1, 0, room.x + amount * room.width}});
    case Style::FromRight:
      return cut({{1, 0, -(room.right() - amount * room.width)}});
    case Style::FromBottom:
      return cut({{0, -1, room.y + amount * room.height}});
    case Style::FromTop:
      return cut({{0, 1, -(room.top() - amount * room.height)}});
    default:
      break;
  }
  // The first half lies on the side to which the hand turns, the second on the other.
  const float side = style == Style::Clockwise ? 1.f : -1.f;
  const float angle = amount * 2 * std::numbers::pi_v<float>;
  const Vec2 behind{-side * std::cos(angle), std::sin(angle)};  // square to the hand, to where it came from
  const HalfPlane first{side, 0, -side * middle.x}, second{-side, 0, side * middle.x};
  const HalfPlane hand{behind.x, behind.y, -(behind.x * middle.x + behind.y * middle.y)};
  if (amount <= .5f) return cut({first, hand});
  cut({first});
  cut({second, hand});
}

}  // namespace

void Image::draw(Mesh& mesh, float) {
  Rect room = placement().rect();
  if (picture_ && keepsAspect_ && picture_->size().x > 0 && picture_->size().y > 0) {
    const Vec2 size = picture_->size(), pivot = placement().pivot();
    const Vec2 fitted = size * std::min(room.width / size.x, room.height / size.y);
    const Vec2 corner = room.min() + (room.size() - fitted) * pivot;
    room = {corner.x, corner.y, fitted.x, fitted.y};
  }
  const auto drawPass = [&](const Material::Pass& pass, Mesh& into) {
    if (!picture_)
      into.quad(nullptr, room, {});
    else if (style_ == Style::Tiled)
      addTiled(into, {*picture_, pass}, room);
    else
      addStretched(into, {*picture_, pass}, room);
  };
  const auto drawWhole = [&](Mesh& into) {
    if (!picture_ || !material()) return drawPass({}, into);
    for (const Material::Pass& pass : material()->passes())
      if (pass.colour != Rgba{0, 0, 0, 0}) drawPass(pass, into);
  };
  if (style_ <= Style::Tiled || fillAmount_ >= 1) return drawWhole(mesh);
  if (fillAmount_ <= 0) return;
  Mesh whole;
  drawWhole(whole);
  addFilled(whole, style_, fillAmount_, room, mesh);
}

}  // namespace engine
