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

/// Cards as wide as their room lets them be: how they hold the largest things.
Grid gridForCards(int count, Vec2 card, Vec2 room, Vec2 beside, Vec2 thing, int things) {
  Grid best;
  float largest = 0;
  for (int across = 1; across <= count; ++across) {
    const auto rows = static_cast<float>((count + across - 1) / across);
    const Vec2 cell{room.x / static_cast<float>(across), room.y / rows};
    const Vec2 size{std::max(card.x, card.y * cell.x / cell.y), card.y};
    const Grid grid(count, size, room, across);
    const float seen = grid.scale * gridFor(things, thing, size - beside, 0).scale;
    if (seen <= largest) continue;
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

/// Round the room, which stays free.
void putRound(Object& room, const Asset<Picture>& thing, int count) {
  constexpr float whole = 2 * std::numbers::pi_v<float>;
  const Vec2 size = thing->size();
  const float inside = room.placement().size().y / 2;
  const float scale = std::min(1.f, whole * (inside + size.y / 2) / (size.x * static_cast<float>(count)));
  for (int i = 0; i < count; ++i) {
    const float angle = whole * (static_cast<float>(i) + .5f) / static_cast<float>(count);
    const float away = inside + size.y * scale / 2;
    put(room, thing, {away * std::sin(angle), away * std::cos(angle)}, scale);
  }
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
    groupsAcross = groups;
    thingsAcross = 1;
  }
  constexpr float margin = 20, apart = 1.08f;
  const Vec2 whole = object().placement().size();
  const Vec2 page{whole.x - 2 * margin, whole.y - 2 * margin};
  const Vec2 cell = group * apart;
  const Grid grid =
      told.owner ? gridForCards(groups, cell, page, cell - told.group->child("Things")->placement().size(),
                                thing, thingsInEach)
                 : gridFor(groups, cell, page, groupsAcross);
  group.x = grid.cell.x / apart;
  for (int i = 0; i < groups; ++i) {
    const Ref<Object> made = copy(*told.group, &object());
    made->placement().setSize(group);
    made->placement().setAnchoredPosition(grid.placeOf(i));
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
