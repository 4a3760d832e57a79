/*
 * Turns a picture, or a plain rectangle without one, into triangles. Drawing first settles the
 * room, which shrinks when the aspect is kept, then adds the picture stretched or tiled once for
 * each visible pass of the material. For a partial fill the whole is drawn into a mesh of its own
 * and cut along straight lines into the result. The setters ask for a new drawing only when what
 * is seen can differ.
 */
#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Clipping.h"
#include "engine/ui/PictureMesh.h"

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
  // Clamped before comparing, so going from 1 to 1.5 changes nothing. Whole and Tiled ignore the
  // amount, and must stay the first two styles for this test and the one in draw.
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

/// From the upper left corner on, in the picture's own size.
void addTiled(Mesh& mesh, const ShownPicture& shown, Rect room) {
  const Vec2 size = shown.picture.size();
  if (size.x < 1 || size.y < 1) return;
  const Vec2 copies{room.width / size.x, room.height / size.y};
  // A picture of 100 x 50 in a room of 250 x 75 gives 2.5 x 1.5 copies, starting at -0.5 in
  // height. The upper edge then falls on 1, and the incomplete copies lie at the right and below.
  addRepeated(mesh, shown, {0, 1 - copies.y, copies.x, copies.y}, room);
}

/// The part of `whole` that a fill of this amount shows, as convex pieces.
void addFilled(const Mesh& whole, Image::Style style, float amount, Rect room, Mesh& mesh) {
  using Style = Image::Style;
  const Vec2 middle = room.center();
  const auto cut = [&](std::initializer_list<HalfPlane> lines) { addClipped(whole, lines, mesh); };
  switch (style) {
    case Style::FromLeft:
      // A half plane {a, b, c} keeps the points where a * x + b * y + c is at least 0. With x 0,
      // width 200 and amount .25 this keeps x up to 50.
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
  // Half planes together only give convex pieces, so more than half a turn needs two. Clockwise at
  // .25 keeps the right half above the middle; at .75 it is the whole right half, and the left
  // half below the middle.
  if (amount <= .5f) return cut({first, hand});
  cut({first});
  cut({second, hand});
}

}  // namespace

void Image::draw(Mesh& mesh, float) {
  Rect room = placement().rect();
  if (picture_ && keepsAspect_ && picture_->size().x > 0 && picture_->size().y > 0) {
    const Vec2 size = picture_->size(), pivot = placement().pivot();
    // The smaller factor fits both ways: 100 x 50 in 200 x 200 becomes 200 x 100. The pivot shares
    // out the room left over, here 50 below and 50 above when it is in the middle.
    const Vec2 fitted = size * std::min(room.width / size.x, room.height / size.y);
    const Vec2 corner = room.min() + (room.size() - fitted) * pivot;
    room = {corner.x, corner.y, fitted.x, fitted.y};
  }
  const auto drawWhole = [&](Mesh& into) {
    if (!picture_) {
      into.quad(nullptr, room, {});
      return into.setSolid(room);
    }
    const auto add = style_ == Style::Tiled ? addTiled : addStretched;
    for (const Material::Pass& pass : material().value_or(Material()).passes())
      if (pass.colour != Rgba{0, 0, 0, 0}) add(into, {*picture_, pass}, room);
  };
  if (style_ <= Style::Tiled || fillAmount_ >= 1) return drawWhole(mesh);
  if (fillAmount_ <= 0) return;
  Mesh whole;
  drawWhole(whole);
  addFilled(whole, style_, fillAmount_, room, mesh);
}

}  // namespace engine
