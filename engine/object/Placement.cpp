/*
 * Works out where a flat rectangle stands on the screen from its anchors, pivot, offset, size,
 * turn and scale. Setters store a value and call `changed`, which marks the cached size and screen
 * placement stale here and below. `size` and `toScreen` refresh them when asked, going up through
 * the parents. World values are screen values divided by `unitsPerWorld`, and setting them goes
 * back through the parent's inverse.
 */
#include "engine/object/Placement.h"

#include "engine/object/World.h"

namespace engine {

namespace {

/// What a turn in space leaves of a flat picture that is seen from the front.
Affine flattened(Vec3 degrees) {
  if (degrees.x == 0 && degrees.y == 0) return degrees.z == 0 ? Affine{} : Affine::turn(degrees.z);
  // Drops the depth after turning, so a tilt shows as narrowing: 60 degrees about y alone gives cy
  // = 0.5, half the width.
  const float k = std::numbers::pi_v<float> / 180;
  const float cx = std::cos(degrees.x * k), sx = std::sin(degrees.x * k);
  const float cy = std::cos(degrees.y * k), sy = std::sin(degrees.y * k);
  // Turned about z first, then x, then y.
  return Affine{cy, 0, sy * sx, cx, 0, 0} * Affine::turn(degrees.z);
}

}  // namespace

// Takes over the layout values but not the canvas settings.
void Placement::copyFrom(const Placement& other) {
  anchorMin_ = other.anchorMin_;
  anchorMax_ = other.anchorMax_;
  pivot_ = other.pivot_;
  anchored_ = other.anchored_;
  sizeDelta_ = other.sizeDelta_;
  depth_ = other.depth_;
  rotation_ = other.rotation_;
  scale_ = other.scale_;
  changed(true);
}

void Placement::changed(bool size) {
  // Where something is out of date, all below it is as well.
  if (screenStale_ && (!size || sizeStale_)) return;
  // Counts only the step from fresh to stale; further changes before the next `toScreen` leave the
  // number as it is.
  if (!screenStale_) ++version_;
  screenStale_ = true;
  if (size && !sizeStale_) {
    sizeStale_ = true;
    world().sizeChanged(object_);
  }
  for (const auto& child : object_.children_) child->placement_.changed(size);
}

bool Placement::takeSizeChange() {
  const Rect now = rect();  // what is drawn depends on the pivot too
  // Remembers the rectangle for the next call, so a change that was undone in between doesn't
  // count.
  return std::exchange(told_, now) != now;
}

void Placement::setAnchors(Vec2 min, Vec2 max) {
  if (anchorMin_ == min && anchorMax_ == max) return;
  anchorMin_ = min;
  anchorMax_ = max;
  changed(true);
}

void Placement::setPivot(Vec2 pivot) {
  if (pivot_ == pivot) return;
  pivot_ = pivot;
  // Counts as a size change although `size` stays the same, because `rect` shifts with the pivot.
  changed(true);
}

void Placement::setAnchoredPosition(Vec2 position) {
  if (anchored_ == position) return;
  anchored_ = position;
  changed(false);
}

void Placement::setSizeDelta(Vec2 delta) {
  if (sizeDelta_ == delta) return;
  sizeDelta_ = delta;
  changed(true);
}

// Nothing goes stale: the depth has no part in `toScreen_` and is read directly.
void Placement::setDepth(float depth) { depth_ = depth; }

void Placement::setRotation(Vec3 degrees) {
  if (rotation_ == degrees) return;
  rotation_ = degrees;
  changed(false);
}

void Placement::setScale(Vec3 scale) {
  if (scale_ == scale) return;
  scale_ = scale;
  changed(false);
}

Vec2 Placement::parentSize() const { return object_.parent_ ? object_.parent_->placement_.size() : Vec2{}; }

Vec2 Placement::size() const {
  if (sizeStale_) {
    // A parent 800 wide with anchors 0 and 1 and a delta of -20 gives 780. With both anchors
    // equal, or without a parent, the delta is the size.
    size_ = fillsScreen() ? canvasSize_ : parentSize() * (anchorMax_ - anchorMin_) + sizeDelta_;
    sizeStale_ = false;
  }
  return size_;
}

// The spot between the anchors that `anchored_` counts from, measured from the parent's pivot. In
// a parent 800 wide with pivot 0.5, both anchors at 1 give 800 * (1 - 0.5) = 400, its right edge.
Vec2 Placement::anchorPoint() const {
  if (!object_.parent_) return {};
  return parentSize() *
         (anchorMin_ + (anchorMax_ - anchorMin_) * pivot_ - object_.parent_->placement_.pivot_);
}

void Placement::setSize(Vec2 size) { setSizeDelta(size - parentSize() * (anchorMax_ - anchorMin_)); }

Rect Placement::rect() const {
  const Vec2 s = size();
  // The pivot is the origin: with pivot 0.25, a width of 100 runs from -25 to 75.
  return {-pivot_.x * s.x, -pivot_.y * s.y, s.x, s.y};
}

Vec2 Placement::offsetMin() const { return anchored_ - sizeDelta_ * pivot_; }
Vec2 Placement::offsetMax() const { return anchored_ + sizeDelta_ * (Vec2{1, 1} - pivot_); }

void Placement::setOffsets(Vec2 min, Vec2 max) {
  // The size comes first, as the next line reads the new `sizeDelta_`. Offsets 10 and -10 with
  // pivot 0.5 give a delta of -20 and a position of 0.
  setSizeDelta(max - min);
  setAnchoredPosition(min + sizeDelta_ * pivot_);
}

Vec3 Placement::localPosition() const { return {anchorPoint() + anchored_, depth_}; }

void Placement::setLocalPosition(Vec3 position) {
  setAnchoredPosition(position.xy() - anchorPoint());
  setDepth(position.z);
}

// Anchors, pivot and rotation stay; the object's pivot lands on that of its parent.
void Placement::reset() {
  setSizeDelta({});
  setScale(1);
  setLocalPosition({0, 0, 0});
}

const Affine& Placement::toScreen() const {
  if (screenStale_) {
    if (fillsScreen()) {
      // Puts the middle of the canvas at the screen's origin: with pivot 0 and width 800, local
      // 400 moves to 0 before the scaling.
      toScreen_ =
          Affine::scale({canvasUnit_, canvasUnit_}) * Affine::move((pivot_ - Vec2{.5f, .5f}) * size());
    } else {
      const Vec2 at = anchorPoint() + anchored_;
      // Read from the right: scaled and turned about the pivot, then moved into place.
      const Affine own = Affine::move(at) * flattened(rotation_) * Affine::scale(scale_.xy());
      toScreen_ = object_.parent_ ? object_.parent_->placement_.toScreen() * own : own;
    }
    // Leaves no stale size behind a fresh placement; otherwise `changed` would not report the next
    // size change to the world.
    size();
    screenStale_ = false;
  }
  return toScreen_;
}

void Placement::setCanvas(Vec2 size, float unit) {
  if (isCanvas_ && canvasSize_ == size && canvasUnit_ == unit) return;
  isCanvas_ = true;
  canvasSize_ = size;
  canvasUnit_ = unit;
  changed(true);
}

void Placement::setNoCanvas() {
  if (std::exchange(isCanvas_, false)) changed(true);
}

// True for the outermost canvas only; one below another canvas is laid out like any other object.
bool Placement::fillsScreen() const {
  if (!isCanvas_) return false;
  for (const Object* above = object_.parent_; above; above = above->parent_)
    if (above->placement_.isCanvas_) return false;
  return true;
}

std::uint32_t Placement::version() const {
  // Refreshes first, so that the next change raises the number again.
  toScreen();
  return version_;
}

// Gives the origin when the placement is squashed to nothing, as the inverse is then all zeros.
Vec2 Placement::fromScreen(Vec2 point) const { return toScreen().inverse().apply(point); }

Vec3 Placement::worldPosition() const {
  const Affine& place = toScreen();
  return {place.tx / unitsPerWorld, place.ty / unitsPerWorld, depth_ / unitsPerWorld};
}

void Placement::setWorldPosition(Vec3 position) {
  const Vec2 onScreen = position.xy() * unitsPerWorld;
  const Vec2 local = object_.parent_ ? object_.parent_->placement_.fromScreen(onScreen) : onScreen;
  setLocalPosition({local, position.z * unitsPerWorld});
}

float Placement::worldRotation() const {
  const Affine& place = toScreen();
  return std::atan2(place.b, place.a) * 180 / std::numbers::pi_v<float>;
}

Vec2 Placement::worldScale() const {
  const Affine& place = toScreen();
  const float x = std::hypot(place.a, place.b);
  // The determinant keeps the sign, so a mirrored placement has a negative y. A scale of (-1, 1)
  // reads as (1, -1) with a turn of 180 degrees, which is the same picture.
  return {x, x == 0 ? std::hypot(place.c, place.d) : place.determinant() / x};
}

void Placement::setWorld(Vec3 position, float rotation, Vec2 scale) {
  const Placement* parent = object_.parent_ ? &object_.parent_->placement_ : nullptr;
  const Vec2 around = parent ? parent->worldScale() : Vec2{1, 1};
  // Takes off the parent's share: 90 degrees wanted below a parent at 30 gives 60. Tilts about x
  // and y are lost.
  setRotation({0, 0, rotation - (parent ? parent->worldRotation() : 0)});
  // Where the parent is squashed to 0 no scale could give the wanted one, so the old value stays
  // instead of dividing by zero.
  setScale({around.x == 0 ? scale_.x : scale.x / around.x, around.y == 0 ? scale_.y : scale.y / around.y,
            scale_.z});
  setWorldPosition(position);
}

std::array<Vec3, 4> Placement::worldCorners() const {
  const Rect r = rect();
  const auto corner = [&](float x, float y) { return Vec3(toScreen().apply({x, y}) * (1 / unitsPerWorld)); };
  // Clockwise from the lower left corner, as the object itself sees it.
  return {corner(r.x, r.y), corner(r.x, r.top()), corner(r.right(), r.top()), corner(r.right(), r.y)};
}

Rect Placement::boundsIn(const Placement& other) const {
  // From this object to the screen and back into the space of `other`. All four corners are
  // needed, since after a turn each of them can be the outermost.
  const Affine way = other.toScreen().inverse() * toScreen();
  const Rect r = rect();
  Vec2 low = way.apply(r.min()), high = low;
  for (Vec2 corner : {Vec2{r.x, r.top()}, Vec2{r.right(), r.top()}, Vec2{r.right(), r.y}}) {
    const Vec2 p = way.apply(corner);
    low = {std::min(low.x, p.x), std::min(low.y, p.y)};
    high = {std::max(high.x, p.x), std::max(high.y, p.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace engine
