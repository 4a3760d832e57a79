#include "playareas/garden/Lawns.h"

#include "engine/ui/ScrollView.h"

namespace {

/// The house stands there, with the path before it.
constexpr float houseEnd = 330;
constexpr Lawns::Span board{5000, 5600};

}  // namespace

float Lawns::heightOf(const Object& line) const {
  return fromScreen(line.placement().toScreen().apply({})).y;
}

bool Lawns::isHidden(Vec2 feet) const {
  return feet.x > board.left && feet.x < board.right && feet.y > heightOf(*BGLayer) + 1;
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
