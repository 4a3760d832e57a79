/*
 * Turns a screen's controls into one list in reading order and answers from it where a key leads.
 * The constructor keeps what can be pressed and sorts it once, so the answers hold for the layout
 * of that moment. Steps to the side walk along the list and wrap at its ends, while up and down
 * weigh distances between the recorded places. Places are in the screen's own coordinates, with y
 * growing upwards.
 */
#include "core/keys/FocusMap.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Canvases.h"
#include "engine/ui/PointerBindings.h"

using namespace engine;

namespace {

Rect placeOn(const Object& screen, const Object& part) {
  return part.placement().boundsIn(screen.placement());
}

/// A thing of several pictures has no size of its own, but a frame.
const Object& bodyOf(const Object& control) {
  // Only the width is asked. Without one, the first child tagged as the frame gives both the place
  // and the point that is tested for touch.
  if (control.placement().rect().width > 0) return control;
  for (const auto& part : control.childList())
    if (part->tag() == FocusMap::frame) return *part;
  return control;
}

const Object& viewOf(const ScrollView& list) { return list.viewport ? *list.viewport : list.object(); }

/// Puts things with a `place` into lines from the top down, and each line into the order of reading.
template <class T>
void sortIntoLines(std::vector<T>& things, bool fromRight) {
  const auto middle = [](const T& thing) { return thing.place.center(); };
  std::stable_sort(things.begin(), things.end(),
                   [&](const T& a, const T& b) { return middle(a).y > middle(b).y; });
  for (auto line = things.begin(); line != things.end();) {
    // A line takes those whose centre lies above the bottom of its first. With that bottom at 80
    // and centres at 100, 90 and 60, two share the line and the third begins the next.
    const float bottom = line->place.y;
    // The first belongs to its line even while it has no height: it may still unfold.
    const auto end =
        std::find_if(std::next(line), things.end(), [&](const T& t) { return middle(t).y <= bottom; });
    std::stable_sort(line, end, [&](const T& a, const T& b) {
      return fromRight ? middle(a).x > middle(b).x : middle(a).x < middle(b).x;
    });
    line = end;
  }
}

/// How far apart two stretches lie; 0 where they overlap.
float gap(float from, float to, float otherFrom, float otherTo) {
  // 0 to 10 against 14 to 20 gives 4, in either order.
  return std::max({0.f, otherFrom - to, from - otherTo});
}

}  // namespace

FocusMap::FocusMap(const Object& screen, const Controls& controls, bool readsFromRight)
    : readsFromRight_(readsFromRight) {
  for (const Ref<Selectable>& control : controls) {
    if (!control || !control->usable() || control->navigation == Selectable::Navigation::None) continue;
    const Object& object = control->object();
    Spot spot{control, placeOn(screen, bodyOf(object)), object.parent()->getAbove<ScrollView>()};
    // Has to be settled before canBeTouched, which chooses its point by it. Outside a list it
    // stays true.
    if (spot.list) spot.seen = placeOn(screen, viewOf(*spot.list)).contains(spot.place.center());
    if (handles<SubmitHandler>(object) && canBeTouched(spot)) spots_.push_back(std::move(spot));
  }
  sortAsRead(screen);
}

bool FocusMap::canBeTouched(const Spot& spot) {
  // What is scrolled out of sight can't be hit itself, so the middle of its list is tested
  // instead: the list, or something in it, must lie on top there.
  const Object& seen = spot.seen ? bodyOf(spot.control->object()) : viewOf(*spot.list);
  const Object& target = spot.seen ? spot.control->object() : spot.list->object();
  const Ref<Graphic> hit =
      canvases().topmost(canvases().fromLocal(seen.placement().rect().center(), seen.placement()));
  return hit && (&hit->object() == &target || hit->object().isBelow(target));
}

void FocusMap::sortAsRead(const Object& screen) {
  /// A control, or a list with all that it holds.
  struct Block {
    Rect place;
    std::vector<Spot> spots;
  };
  // A list is sorted as one thing, by its viewport. Otherwise its scrolled-out controls would mix
  // with those above or below the list.
  std::vector<Block> blocks;
  for (Spot& spot : spots_) {
    const auto same = std::find_if(blocks.begin(), blocks.end(), [&](const Block& block) {
      return spot.list && block.spots.front().list == spot.list;
    });
    if (same == blocks.end())
      blocks.push_back({spot.list ? placeOn(screen, viewOf(*spot.list)) : spot.place, {std::move(spot)}});
    else
      same->spots.push_back(std::move(spot));
  }
  sortIntoLines(blocks, readsFromRight_);
  spots_.clear();
  for (Block& block : blocks) {
    sortIntoLines(block.spots, readsFromRight_);
    std::move(block.spots.begin(), block.spots.end(), std::back_inserter(spots_));
  }
}

bool FocusMap::holds(const Selectable& control) const {
  return std::any_of(spots_.begin(), spots_.end(),
                     [&](const Spot& spot) { return spot.control == &control; });
}

Ref<Selectable> FocusMap::begin() const {
  const auto rank = [](const Spot& spot) {
    const std::string& tag = spot.control->object().tag();
    return tag == FocusMap::first ? 0 : tag == FocusMap::last ? 2 : 1;
  };
  // Among equals min_element keeps the earliest, so the order of reading decides.
  const auto best = std::min_element(spots_.begin(), spots_.end(),
                                     [&](const Spot& a, const Spot& b) { return rank(a) < rank(b); });
  return best == spots_.end() ? nullptr : best->control;
}

Ref<Selectable> FocusMap::next(const Selectable& from, Side side) const {
  const auto at =
      std::find_if(spots_.begin(), spots_.end(), [&](const Spot& spot) { return spot.control == &from; });
  if (at == spots_.end() || spots_.size() < 2) return nullptr;
  if (side == Side::Up || side == Side::Down) return nearest(*at, side == Side::Up);
  // Where one reads from the right, Left leads onwards and Right leads back.
  const bool onwards = (side == Side::Right) != readsFromRight_;
  if (onwards) return (std::next(at) == spots_.end() ? spots_.front() : *std::next(at)).control;
  return (at == spots_.begin() ? spots_.back() : *std::prev(at)).control;
}

Ref<Selectable> FocusMap::nearest(const Spot& from, bool upwards) const {
  // Beyond any screen or list; what lies behind counts from there, so that the way begins anew.
  constexpr float around = 1e5f;
  const Rect& here = from.place;
  const auto distance = [&](const Spot& spot) {
    const Rect& there = spot.place;
    const float middle = there.center().y;
    const bool above = middle > here.top(), below = middle < here.y;
    // A centre level with the control counts as the same line and is left to the side keys. This
    // also rules out the control itself.
    if (!above && !below) return -1.f;
    const bool ahead = upwards == above;
    const float way = gap(here.y, here.top(), there.y, there.top());
    const float aside = 2 * gap(here.x, here.right(), there.x, there.right()) +
                        .3f * std::abs(there.center().x - here.center().x);
    // Going down from x 0 to 100, y 100 to 140, a control at x 120 to 220, y 40 to 80 costs 20 + 2
    // * 20 + .3 * 120 = 96. Behind, a longer way costs less, so the far end is favoured.
    return (ahead ? way : around - way) + aside;
  };
  const auto search = [&](const auto& counts) {
    const Spot* best = nullptr;
    float least = 0;
    for (const Spot& spot : spots_) {
      const float far = counts(spot) ? distance(spot) : -1;
      if (far < 0 || (best && far >= least)) continue;
      best = &spot;
      least = far;
    }
    return std::pair(best, least);
  };
  const auto [inList, way] = search([&](const Spot& spot) { return from.list && spot.list == from.list; });
  // From half of around upwards, only controls behind are left in the list, so the whole screen is
  // searched.
  if (inList && way < around / 2) return inList->control;
  // Another list is entered only by a control that can be seen in it.
  const auto [best, rest] = search([&](const Spot& spot) { return spot.seen || spot.list == from.list; });
  return best ? best->control : nullptr;
}
