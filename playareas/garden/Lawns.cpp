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
  /// As high as a friend's knees; and pictures are round at their edges.
  constexpr float knees = 45, solid = .8f;
  const engine::Rect ground = placement().rect();
  for (const Ref<Object>& line : {Layer2, Layer1, BGLayer})
    for (const Ref<Object>& thing : line->children()) {
      if (thing->get<engine::Skeleton>()) continue;  // friends come and go
      for (const Ref<engine::Graphic>& part : thing->getAllBelow<engine::Graphic>()) {
        const engine::Rect all = part->placement().boundsIn(placement());
        if (all.height < knees || part->colour().a == 0) continue;
        const Vec2 size = all.size() * solid, low = all.center() - size * .5f - Vec2{ground.x, ground.top()};
        tall_.push_back({line, {low.x, low.y, size.x, size.y}});
      }
    }
}

bool Lawns::hides(const Ref<Object>& line, Vec2 feet) const {
  const auto isCovered = [&](Vec2 point) {
    return std::any_of(tall_.begin(), tall_.end(),
                       [&](const Tall& one) { return one.line == line && one.place.contains(point); });
  };
  int covered = 0;
  for (const float height : {45.f, 95.f, 145.f})
    for (const float side : {-35.f, 0.f, 35.f}) covered += isCovered(feet + Vec2{side, height});
  return covered > 4;
}

Object& Lawns::inSight(Object& line, float x) const {
  if (tall_.empty()) findTallThings();
  Object* best = &line;
  for (const Ref<Object>& nearer : {Layer2, Layer1, BGLayer})
    if (nearer->siblingIndex() > best->siblingIndex() && hides(nearer, {x, heightOf(*best)}))
      best = nearer.get();
  return *best;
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

float Lawns::scroll(float way) {
  const Span now = seen();
  way = std::clamp(way, std::min(0.f, -now.left), std::max(0.f, width() - now.right));
  const Vec2 place = placement().anchoredPosition();
  placement().setAnchoredPosition({place.x - way, place.y});
  return way;
}

engine::ScrollView& Lawns::view() const { return *object().getAbove<engine::ScrollView>(); }
