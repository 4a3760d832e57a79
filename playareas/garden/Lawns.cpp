/*
 * Answers where on the garden's four lines somebody can stand and be seen, and which part of the
 * garden is in view. Positions from the screen are turned into garden coordinates by fromScreen(),
 * and the questions about hiding compare twelve points of a figure with a list of tall pictures.
 * That list is built at the first question and kept until rearrange() empties it, so whoever moves
 * a thing has to call that. The visible span comes from the scroll view's viewport, and scroll()
 * moves the content beneath it.
 */
#include "playareas/garden/Lawns.h"

#include <limits>

#include "engine/animation/Skeleton.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchedAsDrawn.h"

namespace {

/// The house stands there, with the path before it.
constexpr float houseEnd = 330;

}  // namespace

float Lawns::heightOf(const Object& line) const {
  return fromScreen(line.placement().toScreen().apply({})).y;
}

// Const, because it only fills the mutable cache that overlap() asks for.
void Lawns::findTallThings() const {
  /// As high as a friend's knees, and no carpet.
  constexpr float knees = 45, flat = .22f;
  const engine::Rect ground = placement().rect();
  // Up to the leaves before the path
  std::vector<Ref<Object>> lines = object().children();
  // Relies on the children's order: whatever comes before the back lawn is dropped and never
  // counts as hiding somebody.
  lines.erase(lines.begin(), std::find(lines.begin(), lines.end(), Layer4));
  for (const Ref<Object>& line : lines)
    for (const Ref<Object>& thing : line->children()) {
      if (thing->get<engine::Skeleton>()) continue;  // friends come and go
      // What somebody plays with comes back.
      for (const Ref<engine::Graphic>& part :
           thing->getAllBelow<engine::Graphic>(engine::Inactive::Include)) {
        const engine::Rect all = part->placement().boundsIn(placement());
        // A picture 300 wide has to be at least 66 high to count, one 100 wide at least 45. Fully
        // transparent ones hide nothing.
        if (all.height < std::max(knees, flat * all.width) || part->colour().a == 0) continue;
        // Measured from the left end and the top, as fromScreen() does, so that feet and pictures
        // can be compared directly.
        const engine::Rect place{all.x - ground.x, all.y - ground.top(), all.width, all.height};
        tall_.push_back({line, part, place});
      }
    }
}

template <class Which>
int Lawns::overlap(Vec2 feet, Which isMeant) const {
  if (tall_.empty()) findTallThings();
  const auto isTaken = [&](Vec2 point) {
    return std::any_of(tall_.begin(), tall_.end(), [&](const Tall& one) {
      // The cheap rectangle comes first, so the drawn shape is looked at only for parts around the
      // point. A part may be gone since the list was made, hence the test of its Ref.
      return one.part && one.place.contains(point) && isMeant(one) &&
             !engine::TouchedAsDrawn::isBeside(*one.part, one.part->placement().fromScreen(toScreen(point)));
    });
  };
  /// Feet, knees, paws and mane: how high they are, and how wide.
  constexpr Vec2 shape[] = {{22, 12}, {28, 50}, {38, 95}, {55, 145}};
  int taken = 0;
  // Four heights with three points each, left, middle and right, give the 12 at which the count
  // ends.
  for (const Vec2 part : shape)
    for (const float side : {-part.x, 0.f, part.x}) taken += isTaken(feet + Vec2{side, part.y});
  return taken;
}

// Goes from the back to the front and measures again from the line chosen last, so somebody can be
// moved forward more than once. Up to 4 of the 12 points may be hidden before he has to move.
Object& Lawns::inSight(Object& line, float x) const {
  constexpr int legs = 4;
  Object* best = &line;
  for (const Ref<Object>& nearer : {Layer2, Layer1, BGLayer}) {
    if (nearer->siblingIndex() <= best->siblingIndex()) continue;
    const int hidden = overlap({x, heightOf(*best)}, [&](const Tall& one) { return one.line == nearer; });
    if (hidden > legs) best = nearer.get();
  }
  return *best;
}

// Things on nearer lines count, and the given thing counts on whichever line it stands, together
// with the parts below it.
int Lawns::crowding(const Object& line, float x, const Object* thing) const {
  return overlap({x, heightOf(line)}, [&](const Tall& one) {
    const Object& part = one.part->object();
    const bool isThing = thing && (&part == thing || part.isBelow(*thing));
    return isThing || one.line->siblingIndex() > line.siblingIndex();
  });
}

float Lawns::clearPlace(const Object& line, float x, float furthest, const Object* thing,
                        const std::function<bool(float)>& isFree) const {
  constexpr float step = 15, worth = 40;
  float best = x, least = std::numeric_limits<float>::max();
  // Looks outwards in steps of 15, and a hidden point costs as much as 40 units of way. With 2
  // points hidden at x the cost is 80; a clear place 45 away costs 45 and wins, and the search
  // ends at 60, since from there the way alone costs more. If isFree refuses every place, x itself
  // comes back.
  for (float way = 0; way <= std::min(furthest, least); way += step)
    for (const float place : {x + way, x - way}) {
      if (isFree && !isFree(place)) continue;
      const float cost = way + worth * static_cast<float>(crowding(line, place, thing));
      if (cost < least) best = place, least = cost;
    }
  return best;
}

// Tries the lines from the back, which is the highest, so the first one not above the feet is the
// nearest below. Feet lower than all of them still get the path.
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
  // At equal distance the line further back wins, because min_element keeps the first.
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
  // Corners 0 and 3 serve as the left and right end; they are in world units and are brought to
  // layout units before the conversion.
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
  // Touches the figure only when the answer changes, not in each call.
  if (const bool near = isNear(figure.object()); near != figure.shown()) figure.setShown(near);
}

float Lawns::scroll(float way) {
  const Span now = seen();
  // The range always includes 0, even if the view already reaches past an end. With the view's
  // right end at 4900 in a garden 5000 wide, a wish for 300 gives 100.
  way = std::clamp(way, std::min(0.f, -now.left), std::max(0.f, width() - now.right));
  const Vec2 place = placement().anchoredPosition();
  placement().setAnchoredPosition({place.x - way, place.y});
  return way;
}

engine::ScrollView& Lawns::view() const { return *object().getAbove<engine::ScrollView>(); }
