#include "modes/practice/StoryPicture.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/language/CurrentLanguage.h"
#include "engine/ui/Image.h"

using namespace engine;

namespace {

/// Rows of equal cells; the last one stands in the middle when it isn't full.
struct Grid {
  int count = 0, columns = 1;
  Vec2 cell;
  /// How much they grow or shrink to fill their room.
  float scale = 0;

  Grid() = default;
  Grid(int things, Vec2 size, Vec2 room, int across) : count(things), columns(across), cell(size) {
    scale = std::min(room.x / (size.x * static_cast<float>(columns)),
                     room.y / (size.y * static_cast<float>(rows())));
  }
  int rows() const { return (count + columns - 1) / columns; }
  Vec2 placeOf(int index) const {
    const int row = index / columns, inRow = std::min(columns, count - row * columns);
    return {cell.x * scale * (static_cast<float>(index % columns) - static_cast<float>(inRow - 1) / 2),
            cell.y * scale * (static_cast<float>(rows() - 1) / 2 - static_cast<float>(row))};
  }
};

/// So many side by side; 0: as they become largest.
Grid gridFor(int count, Vec2 size, Vec2 room, int columns) {
  if (columns) return {count, size, room, columns};
  Grid best(count, size, room, 1);
  for (int across = 2; across <= count; ++across)
    if (const Grid other(count, size, room, across); other.scale > best.scale) best = other;
  return best;
}

/// Cards as wide as their room lets them be: how they hold the largest things. Long ones look like strips,
/// and have to be worth it.
Grid gridForCards(int count, Vec2 card, Vec2 room, Vec2 beside, Vec2 thing, int things) {
  Grid best;
  float largest = 0;
  for (int across = count; across > 0; --across) {
    const auto rows = static_cast<float>((count + across - 1) / across);
    const Vec2 cell{room.x / static_cast<float>(across), room.y / rows};
    const Vec2 size{std::max(card.x, card.y * cell.x / cell.y), card.y};
    const Grid grid(count, size, room, across);
    const float seen = grid.scale * gridFor(things, thing, size - beside, 0).scale;
    if (seen <= largest * 1.25f) continue;
    largest = seen;
    best = grid;
  }
  return best;
}

void put(Object& room, const Asset<Picture>& thing, Vec2 place, float scale) {
  const Ref<Object> made = Object::make("Thing", &room);
  Image& image = made->add<Image>();
  image.setPicture(thing);
  image.setNativeSize();
  image.setTakesTouches(false);
  made->placement().setAnchoredPosition(place);
  made->placement().setScale(scale);
}

constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

/// Things round a room, which stays free.
struct Ring {
  float inside = 0, scale = 1, outside = 0;

  Ring(const Object& room, Vec2 thing, int count) : inside(room.placement().size().y / 2) {
    scale = std::min(1.f, fullTurn * (inside + thing.y / 2) / (thing.x * static_cast<float>(count)));
    outside = inside + thing.y * scale;
  }
};

void putRound(Object& room, const Asset<Picture>& thing, int count) {
  const Ring ring(room, thing->size(), count);
  const float away = (ring.inside + ring.outside) / 2;
  for (int i = 0; i < count; ++i) {
    const float angle = fullTurn * (static_cast<float>(i) + .5f) / static_cast<float>(count);
    put(room, thing, {away * std::sin(angle), away * std::cos(angle)}, ring.scale);
  }
}

/// What is seen of a group with a ring, from its middle: many small things leave a rim free.
Rect drawnPart(const Object& group, Vec2 thing, int count) {
  const Object& room = *group.child("Things");
  const float ring = Ring(room, thing, count).outside;
  const Vec2 middle = room.placement().anchoredPosition(), half = group.placement().size() * .5f;
  const Rect body = group.get<Image>()->picture()->drawn();
  const float left = std::min(body.x - half.x, middle.x - ring),
              right = std::max(body.right() - half.x, middle.x + ring);
  const float low = std::min(body.y - half.y, middle.y - ring),
              high = std::max(body.top() - half.y, middle.y + ring);
  return {left, low, right - left, high - low};
}

}  // namespace

StoryThings StoryPicture::thingsOf(int story) const {
  StoryThings told = stories.at(static_cast<std::size_t>(story - 1));
  for (const StoryChange& change : changes) {
    if (change.story != story || !std::ranges::count(change.languages, CurrentLanguage::code())) continue;
    if (change.thing) told.thing = change.thing;
    if (change.owner) told.owner = change.owner;
  }
  return told;
}

void StoryPicture::show(int story, int groups, int thingsInEach) {
  const StoryThings told = thingsOf(story);
  object().get<Image>()->setPicture(told.ground);
  const Vec2 thing = told.thing->size();
  const auto length = static_cast<float>(thingsInEach);
  Vec2 group = told.group->placement().size();
  int groupsAcross = 0, thingsAcross = 0;
  if (told.order == StoryOrder::Rows) {
    group = {thing.x * length, thing.y};
    groupsAcross = 1;
    thingsAcross = thingsInEach;
  } else if (told.order == StoryOrder::Towers) {
    group = {thing.x, thing.y * length};
    // Many low ones stand in two rows, a thing's height apart.
    const bool isHalved = thing.x * static_cast<float>(groups) > 3 * (group.y + thing.y);
    if (isHalved) group.y += thing.y;
    groupsAcross = isHalved ? (groups + 1) / 2 : groups;
    thingsAcross = 1;
  }
  const Rect seen = told.order == StoryOrder::Rings ? drawnPart(*told.group, thing, thingsInEach)
                                                    : Rect{-group.x / 2, -group.y / 2, group.x, group.y};
  constexpr float margin = 20, apart = 1.08f;
  const Vec2 whole = object().placement().size();
  const Vec2 page{whole.x - 2 * margin, whole.y - 2 * margin};
  const Vec2 cell = seen.size() * apart;
  const Grid grid =
      told.owner ? gridForCards(groups, cell, page, cell - told.group->child("Things")->placement().size(),
                                thing, thingsInEach)
                 : gridFor(groups, cell, page, groupsAcross);
  if (told.owner) group.x = grid.cell.x / apart;
  for (int i = 0; i < groups; ++i) {
    const Ref<Object> made = copy(*told.group, &object());
    made->placement().setSize(group);
    made->placement().setAnchoredPosition(grid.placeOf(i) - seen.center() * grid.scale);
    made->placement().setScale(grid.scale);
    if (told.owner) made->child("Owner")->get<Image>()->setPicture(told.owner);
    Object& room = *made->child("Things");
    if (told.order == StoryOrder::Rings) {
      putRound(room, told.thing, thingsInEach);
      continue;
    }
    const Grid things = gridFor(thingsInEach, thing, room.placement().size(), thingsAcross);
    for (int one = 0; one < thingsInEach; ++one) put(room, told.thing, things.placeOf(one), things.scale);
  }
}
