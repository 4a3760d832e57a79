/*
 * Arranges the children of an object in a row, a column or a grid. Each pass gathers the members,
 * works out sizes from their wishes or the grid's cell, and places them from the padded
 * rectangle's lower left corner, with the alignment sharing out the spare room. The content size
 * comes from the same wishes and grid shape, so what it reports agrees with what is laid out.
 * Setters ask for a new pass only when the value differs.
 */
#include "engine/ui/LayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/LayoutElement.h"

namespace engine {

namespace {

// A component that is switched off counts as none, so its wishes and its ignored mark are without
// effect.
Ref<LayoutElement> elementOf(const Object& object) {
  const Ref<LayoutElement> element = object.get<LayoutElement>();
  return element && element->enabled() ? element : nullptr;
}

/// Where a rectangle's lower left corner lies, seen from its parent's pivot.
void placeCorner(Placement& placement, Vec2 corner) {
  // The local position is that of the pivot: a corner at 10 with width 100 and pivot .5 gives 60.
  const Vec2 pivot = corner + placement.size() * placement.pivot();
  placement.setLocalPosition({pivot, placement.depth()});
}

}  // namespace

// What all groups share

void LayoutGroup::setPadding(Edges padding) {
  if (std::exchange(padding_, padding) != padding) changed();
}
void LayoutGroup::setAlignment(Alignment alignment) {
  if (std::exchange(alignment_, alignment) != alignment) changed();
}
void LayoutGroup::setReversed(bool on) {
  if (std::exchange(reversed_, on) != on) changed();
}

// In the order of the children, or reversed. The pointers don't own the objects and are good for
// one pass only.
std::vector<Object*> LayoutGroup::members() const {
  std::vector<Object*> members;
  for (const auto& child : object().childList()) {
    if (!child->activeSelf() || child->doomed()) continue;
    const Ref<LayoutElement> element = elementOf(*child);
    if (!element || !element->ignored()) members.push_back(child.get());
  }
  if (reversed_) std::reverse(members.begin(), members.end());
  return members;
}

Rect LayoutGroup::inside() const {
  const Rect all = placement().rect();
  return {all.x + padding_.left, all.y + padding_.bottom, all.width - padding_.left - padding_.right,
          all.height - padding_.top - padding_.bottom};
}

Vec2 LayoutGroup::withPadding(Vec2 size) const {
  return size + Vec2{padding_.left + padding_.right, padding_.top + padding_.bottom};
}

// Rows and columns

namespace {

/// What a member of a row wishes along it, or across it.
struct Wish {
  float minimum, preferred, flexible;
  bool asks;
};

Wish wishOf(const Object& member, bool upright) {
  const auto along = [upright](Vec2 size) { return upright ? size.y : size.x; };
  const float own = along(member.placement().size());
  const Ref<LayoutElement> element = elementOf(member);
  if (!element) return {own, own, 0, false};
  const float minimum = along(element->minimum()), preferred = along(element->preferred());
  const float flexible = along(element->flexible());
  const bool asks = minimum >= 0 || preferred >= 0 || flexible > 0;
  // What only shares the room left over starts from nothing.
  const float start = preferred >= 0 ? preferred : minimum >= 0 ? minimum : asks ? 0 : own;
  return {minimum >= 0 ? std::min(minimum, start) : start, std::max(start, minimum), std::max(flexible, 0.f),
          asks};
}

/// Gives each member its length: the preferred one, or more or less of it as the room goes.
std::vector<float> lengths(const std::vector<Wish>& wishes, float room) {
  float minimum = 0, preferred = 0, flexible = 0;
  for (const Wish& wish : wishes) {
    minimum += wish.minimum;
    preferred += wish.preferred;
    flexible += wish.flexible;
  }
  // Preferred 100 and 60, minimum 40 and 60, in a room of 130: 30 of the 60 that can be given up
  // are missing, so the squeeze is .5 and the lengths are 70 and 60. The cap at 1 stops at the
  // minimum, and the members then reach beyond the room. Where nothing can give way, the test
  // avoids a division by 0.
  const float squeeze =
      room < preferred && preferred > minimum ? std::min((preferred - room) / (preferred - minimum), 1.f) : 0;
  // Room for one share: 40 left over among shares of 1 and 3 gives 10 and 30 more.
  const float spare = flexible > 0 ? std::max(room - preferred, 0.f) / flexible : 0;
  std::vector<float> lengths;
  for (const Wish& wish : wishes)
    lengths.push_back(mix(wish.preferred, wish.minimum, squeeze) + spare * wish.flexible);
  return lengths;
}

}  // namespace

void LineLayout::setSpacing(float spacing) {
  if (std::exchange(spacing_, spacing) != spacing) changed();
}

Vec2 LineLayout::contentSize() const {
  const std::vector<Object*> all = members();
  float length = 0, breadth = 0;
  for (const Object* member : all) {
    length += wishOf(*member, upright_).preferred;
    breadth = std::max(breadth, wishOf(*member, !upright_).preferred);
  }
  // One gap fewer than members; without any, only the padding remains.
  if (!all.empty()) length += spacing_ * static_cast<float>(all.size() - 1);
  return withPadding(upright_ ? Vec2{breadth, length} : Vec2{length, breadth});
}

void LineLayout::layOut() {
  const std::vector<Object*> all = members();
  if (all.empty()) return;
  const Rect room = inside();
  const float gaps = spacing_ * static_cast<float>(all.size() - 1);
  std::vector<Wish> wishes;
  for (const Object* member : all) wishes.push_back(wishOf(*member, upright_));
  const std::vector<float> lengthOf = lengths(wishes, (upright_ ? room.height : room.width) - gaps);
  float used = gaps;
  for (float length : lengthOf) used += length;
  const Vec2 parts = partsOf(alignment());
  // A row goes right from its left end, a column down from its upper end.
  float at =
      upright_ ? room.top() - (1 - parts.y) * (room.height - used) : room.x + parts.x * (room.width - used);
  for (std::size_t i = 0; i < all.size(); ++i) {
    Placement& placement = all[i]->placement();
    Vec2 size = placement.size();
    float& length = upright_ ? size.y : size.x;
    float& breadth = upright_ ? size.x : size.y;
    if (wishes[i].asks) length = lengthOf[i];
    const float across = upright_ ? room.width : room.height;
    // Nobody shares the room across the line, so any flexible share takes all of it. Otherwise the
    // preferred breadth is given even where it is larger than the room.
    if (const Wish wish = wishOf(*all[i], !upright_); wish.asks)
      breadth = wish.flexible > 0 ? across : wish.preferred;
    // Must come before placeCorner, which reads the size to find the pivot.
    placement.setSize(size);
    placeCorner(placement, upright_ ? Vec2{room.x + parts.x * (room.width - breadth), at - length}
                                    : Vec2{at, room.y + parts.y * (room.height - breadth)});
    // `length` is still the member's own size where it asked for none, so the next one follows
    // without overlap unless the spacing is negative.
    at += upright_ ? -(length + spacing_) : length + spacing_;
  }
}

// Grids

void GridLayout::setCell(Vec2 size) {
  if (std::exchange(cell_, size) != size) changed();
}
void GridLayout::setSpacing(Vec2 spacing) {
  if (std::exchange(spacing_, spacing) != spacing) changed();
}
void GridLayout::setColumns(int count) {
  if (std::exchange(columns_, count) != count) changed();
}
void GridLayout::setRows(int count) {
  if (std::exchange(rows_, count) != count) changed();
}
void GridLayout::setStart(Corner corner) {
  if (std::exchange(start_, corner) != corner) changed();
}

std::pair<int, int> GridLayout::shapeFor(int count, float width) const {
  // Rounded up: 7 members in 3 lines need 3 in each.
  const auto shared = [count](int lines) { return (count + lines - 1) / lines; };
  // A fixed number of rows goes before a number of columns. With 3 rows, 2 members make one column
  // of 2.
  if (rows_ > 0) return {shared(rows_), std::min(rows_, count)};
  const float step = cell_.x + spacing_.x;
  const int fitting = columns_ > 0 || step <= 0
                          ? columns_
                          : static_cast<int>(std::floor((width + spacing_.x) / step + 1e-3f));
  // No more columns than members, so that alignment goes by the cells in use; at least one, so
  // that no division is by 0.
  const int columns = std::clamp(fitting, 1, std::max(count, 1));
  return {columns, shared(columns)};
}

Vec2 GridLayout::contentSize() const {
  const int count = static_cast<int>(members().size());
  if (count == 0) return withPadding({});
  // Without fixed rows or columns the present width decides how many columns there are, and so the
  // height.
  const auto [columns, rows] = shapeFor(count, inside().width);
  const Vec2 cells{static_cast<float>(columns), static_cast<float>(rows)};
  return withPadding((cell_ + spacing_) * cells - spacing_);
}

void GridLayout::layOut() {
  const std::vector<Object*> all = members();
  if (all.empty()) return;
  const Rect room = inside();
  const auto [columns, rows] = shapeFor(static_cast<int>(all.size()), room.width);
  const Vec2 parts = partsOf(alignment());
  // The padding is taken off again, because the room is already without it.
  const Vec2 spare = room.size() - (contentSize() - withPadding({}));
  const bool fromRight = start_ == Corner::UpperRight || start_ == Corner::LowerRight;
  const bool fromBelow = start_ == Corner::LowerLeft || start_ == Corner::LowerRight;
  for (int i = 0; i < static_cast<int>(all.size()); ++i) {
    // With fixed rows the columns are filled one after the other, otherwise the rows. Of 7
    // members, number 5 counted from 0 comes to column 1, row 2 with 3 rows, but to column 2, row
    // 1 with 3 columns.
    const int across = rows_ > 0 ? i / rows : i % columns, down = rows_ > 0 ? i % rows : i / columns;
    const int column = fromRight ? columns - 1 - across : across;
    // Heights grow upwards while reading goes down: the first of 3 rows is number 2 from below.
    const int rowFromBelow = fromBelow ? down : rows - 1 - down;
    Placement& placement = all[static_cast<std::size_t>(i)]->placement();
    placement.setAnchors({0, 1}, {0, 1});
    placement.setSize(cell_);
    placeCorner(placement,
                room.min() + spare * parts +
                    (cell_ + spacing_) * Vec2{static_cast<float>(column), static_cast<float>(rowFromBelow)});
  }
}

}  // namespace engine
