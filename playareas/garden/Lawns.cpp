#include "playareas/garden/Lawns.h"

#include "engine/animation/Skeleton.h"
#include "engine/ui/ScrollView.h"

namespace {

/// The house stands there, with the path before it.
constexpr float houseEnd = 330;

}  // namespace

float Lawns::heightOf(const Object& line) const {
  return fromScreen(line.placement().toScreen().apply({})).y;
}

void Lawns::findTallThings() const {
  /// As high as a friend's knees, and no carpet; and pictures are round at their edges.
  constexpr float knees = 45, flat = .22f, solid = .8f;
  const engine::Rect ground = placement().rect();
  for (const Ref<Object>& line : {Layer4, Layer2, Layer1, BGLayer})
    for (const Ref<Object>& thing : line->children()) {
      if (thing->get<engine::Skeleton>()) continue;  // friends come and go
      // What somebody plays with comes back.
      for (const Ref<engine::Graphic>& part :
           thing->getAllBelow<engine::Graphic>(engine::Inactive::Include)) {
        const engine::Rect all = part->placement().boundsIn(placement());
        if (all.height < std::max(knees, flat * all.width) || part->colour().a == 0) continue;
        const Vec2 size = all.size() * solid, low = all.center() - size * .5f - Vec2{ground.x, ground.top()};
        tall_.push_back({line, thing, {low.x, low.y, size.x, size.y}});
      }
    }
}

template <class Which>
int Lawns::overlap(Vec2 feet, float wide, Which isMeant) const {
  if (tall_.empty()) findTallThings();
  const auto isTaken = [&](Vec2 point) {
    return std::any_of(tall_.begin(), tall_.end(),
                       [&](const Tall& one) { return isMeant(one) && one.place.contains(point); });
  };
  int taken = 0;
  for (const float height : {45.f, 95.f, 145.f})
    for (const float side : {-wide, 0.f, wide}) taken += isTaken(feet + Vec2{side, height});
  return taken;
}

Object& Lawns::inSight(Object& line, float x) const {
  Object* best = &line;
  for (const Ref<Object>& nearer : {Layer2, Layer1, BGLayer}) {
    if (nearer->siblingIndex() <= best->siblingIndex()) continue;
    const int hidden = overlap({x, heightOf(*best)}, 35, [&](const Tall& one) { return one.line == nearer; });
    if (hidden > 3) best = nearer.get();
  }
  return *best;
}

bool Lawns::hasRoomBeside(const Object& thing, const Object& line, float x) const {
  return overlap({x, heightOf(line)}, 60, [&](const Tall& one) {
           return one.thing == &thing || one.line->siblingIndex() > line.siblingIndex();
         }) == 0;
}

Object& Lawns::below(Vec2 feet) const {
  if (feet.x >= houseEnd)
    for (const Ref<Object>& line : {Layer4, Layer2, Layer1})
      if (heightOf(*line) <= feet.y) return *line;
  return *BGLayer;
}

Object& Lawns::of(const Object& thing) const {
  const float height = heightOf(thing);
  const auto distance = [&](const Ref<Object>& line) { return std::abs(heightOf(*line) - height); };
  const auto lines = {Layer4, Layer2, Layer1, BGLayer};
  return **std::min_element(lines.begin(), lines.end(),
                            [&](const auto& a, const auto& b) { return distance(a) < distance(b); });
}

float Lawns::scaleOf(const Object& line) const {
  if (Layer4 == &line) return .85f;
  if (Layer2 == &line) return .92f;
  return Layer1 == &line ? .96f : 1;
}

Vec2 Lawns::fromScreen(Vec2 point) const {
  const engine::Rect ground = placement().rect();
  return placement().fromScreen(point) - Vec2{ground.x, ground.top()};
}

Vec2 Lawns::toScreen(Vec2 point) const {
  const engine::Rect ground = placement().rect();
  return placement().toScreen().apply(point + Vec2{ground.x, ground.top()});
}

float Lawns::width() const { return placement().size().x; }

Lawns::Span Lawns::seen() const {
  const auto corners = view().viewport->placement().worldCorners();
  constexpr float unit = engine::Placement::unitsPerWorld;
  return {fromScreen(corners[0].xy() * unit).x, fromScreen(corners[3].xy() * unit).x};
}

bool Lawns::isNear(const Object& thing) const {
  constexpr float wide = 250;
  const float x = fromScreen(thing.placement().toScreen().apply({})).x;
  return x > seen().left - wide && x < seen().right + wide;
}

void Lawns::drawNearby(engine::Skeleton& figure) const {
  if (const bool near = isNear(figure.object()); near != figure.shown()) figure.setShown(near);
}

float Lawns::scroll(float way) {
  const Span now = seen();
  way = std::clamp(way, std::min(0.f, -now.left), std::max(0.f, width() - now.right));
  const Vec2 place = placement().anchoredPosition();
  placement().setAnchoredPosition({place.x - way, place.y});
  return way;
}

engine::ScrollView& Lawns::view() const { return *object().getAbove<engine::ScrollView>(); }
