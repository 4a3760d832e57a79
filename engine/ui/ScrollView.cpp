#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/PointerBindings.h"

namespace engine {

namespace {

/// What is left of the speed after a second of gliding.
constexpr float glideLeft = 0.135f;
/// How quickly the speed measured during a drag follows the finger: the last tenth of a second counts.
constexpr float speedFollows = 25;
/// Stiffness of the spring at the ends, and how far the content gives way to the finger there.
constexpr float springRate = 18, give = 0.55f;
constexpr float stillSpeed = 5, stillWay = 0.1f;
/// Whoever touches content that still moves this fast wants to stop it, not to press what comes by.
constexpr float fastSpeed = 200;
/// Less is only a rounding error.
constexpr float noticeable = 1e-3f;

/// The longer the way beyond the end, the heavier the content gets; it never leaves the view.
float stretched(float way, float viewSize) {
  if (viewSize <= 0) return 0;
  return std::copysign((1 - 1 / (std::abs(way) * give / viewSize + 1)) * viewSize, way);
}

/// Those that are on.
std::vector<Ref<ScrollView>> running;

}  // namespace

void ScrollView::onActive() {
  running.push_back(*this);
  if (!content) return;
  lastPlace_ = content->placement().anchoredPosition();
  lastPosition_ = position();
  lastBars_ = {horizontalBar ? horizontalBar->value() : 0, verticalBar ? verticalBar->value() : 0};
}

void ScrollView::onInactive() {
  std::replace(running.begin(), running.end(), Ref<ScrollView>(*this), Ref<ScrollView>());
  dragging_ = false;
  passedTo_ = nullptr;
  stopMotion();
}

void ScrollView::settleAll() {
  for (std::size_t i = 0; i < running.size(); ++i)
    if (const Ref<ScrollView> view = running[i]) log::guarded("scroll view", *view, [&] { view->settle(); });
  std::erase(running, nullptr);
}

// Measures

const Placement& ScrollView::view() const { return viewport ? viewport->placement() : placement(); }

Vec2 ScrollView::hidden() const {
  if (!content) return {};
  const Vec2 more = content->placement().boundsIn(view()).size() - view().size();
  return {std::max(more.x, 0.f), std::max(more.y, 0.f)};
}

bool ScrollView::scrolls(Axis axis) const {
  return (axis == &Vec2::x ? horizontal : vertical) && hidden().*axis > 0;
}

Vec2 ScrollView::gap() const {
  const Rect seen = view().rect(), whole = content->placement().boundsIn(view());
  const Vec2 spare = seen.size() - whole.size(), pivot = content->placement().pivot();
  const Vec2 before = seen.min() - whole.min();
  const auto on = [&](Axis axis) {
    // Content that fits rests where its pivot puts it.
    const float way = spare.*axis >= 0 ? before.*axis + spare.*axis * pivot.*axis
                                       : std::clamp(0.f, before.*axis + spare.*axis, before.*axis);
    return std::abs(way) < noticeable ? 0 : way;
  };
  return {on(&Vec2::x), on(&Vec2::y)};
}

// Position

Vec2 ScrollView::position() const {
  if (!content) return {0, 1};
  const Vec2 all = hidden();
  const Vec2 before = view().rect().min() - content->placement().boundsIn(view()).min();
  return {all.x > 0 ? std::clamp(before.x / all.x, 0.f, 1.f) : 0,
          all.y > 0 ? std::clamp(before.y / all.y, 0.f, 1.f) : 1};
}

void ScrollView::place(Axis axis, float position) {
  const float all = hidden().*axis;
  if (all <= 0) return;
  const Vec2 before = view().rect().min() - content->placement().boundsIn(view()).min();
  velocity_.*axis = 0;
  move(axis, before.*axis - std::clamp(position, 0.f, 1.f) * all);
}

void ScrollView::centre(const Object& part) {
  const Vec2 all = hidden(), way = part.placement().boundsIn(view()).center() - view().rect().center();
  if (all.x > 0) setHorizontalPosition(position().x + way.x / all.x);
  if (all.y > 0) setVerticalPosition(position().y + way.y / all.y);
}

void ScrollView::move(Axis axis, float way) {
  if (way == 0) return;
  Vec2 place = content->placement().anchoredPosition();
  place.*axis += way;
  content->placement().setAnchoredPosition(place);
}

// Drags

void ScrollView::halt(PointerEvent& event) {
  if (std::max(std::abs(velocity_.x), std::abs(velocity_.y)) > fastSpeed) event.mayClick = false;
  stopMotion();
  // What no finger may scroll goes on to where it is being taken.
  if (horizontal || vertical) killTweens(*this);
}

void ScrollView::onPotentialDrag(PointerEvent& event) {
  halt(event);
  // What lies further up may be gliding as well.
  tell(handlerOf<PotentialDragHandler>(object().parent()), &PotentialDragHandler::onPotentialDrag, event);
}

void ScrollView::onDragBegin(PointerEvent& event) {
  passedTo_ = nullptr;
  if (!active() || !content) return;
  const Vec2 way{std::abs(event.movement.x), std::abs(event.movement.y)};
  if ((way.x > way.y && !scrolls(&Vec2::x)) || (way.x < way.y && !scrolls(&Vec2::y)))
    if ((passedTo_ = handlerOf<DragHandler>(object().parent())))
      return tell(passedTo_, &DragBeginHandler::onDragBegin, event);
  dragging_ = true;
  pointer_ = event.pointer;
  stopMotion();
  grabbedAt_ = canvases().toLocal(event.position, view()).value_or(Vec2{});
  grabbedPlace_ = content->placement().anchoredPosition();
}

/// A second finger has no say; what code makes up has no object that is dragged.
bool ScrollView::isOther(const PointerEvent& event) const {
  return event.dragged && event.pointer != pointer_;
}

void ScrollView::onDrag(PointerEvent& event) {
  if (passedTo_) return tell(passedTo_, &DragHandler::onDrag, event);
  if (!dragging_ || isOther(event)) return;
  const Vec2 way = canvases().toLocal(event.position, view()).value_or(grabbedAt_) - grabbedAt_;
  for (Axis axis : {&Vec2::x, &Vec2::y}) {
    if (!scrolls(axis)) continue;
    move(axis, (grabbedPlace_ + way - content->placement().anchoredPosition()).*axis);
    const float back = gap().*axis;
    move(axis, elastic ? back - stretched(back, view().size().*axis) : back);
  }
}

void ScrollView::onDragEnd(PointerEvent& event) {
  if (passedTo_) return tell(std::exchange(passedTo_, nullptr), &DragEndHandler::onDragEnd, event);
  if (!isOther(event)) dragging_ = false;
}

void ScrollView::onWheel(PointerEvent& event) {
  if (!active() || !content) return;
  Vec2 way = event.wheel * -wheelSensitivity;
  // A plain wheel moves a strip that lies on its side, too.
  if (event.wheel.x == 0 && !scrolls(&Vec2::y)) way = {-way.y, 0};
  const Vec2 before = content->placement().anchoredPosition();
  for (Axis axis : {&Vec2::x, &Vec2::y})
    if (scrolls(axis)) {
      move(axis, way.*axis);
      move(axis, gap().*axis);
    }
  if (before == content->placement().anchoredPosition())
    tell(handlerOf<WheelHandler>(object().parent()), &WheelHandler::onWheel, event);
}

// Each frame

void ScrollView::settle() {
  if (!content) return;
  // Held still while a finger drags it, it is out of that finger's hand: it would jump back there later.
  if (dragging_ && !scrolls(&Vec2::x) && !scrolls(&Vec2::y)) {
    dragging_ = false;
    stopMotion();
  }
  keepBar(horizontalBar, &Vec2::x);
  keepBar(verticalBar, &Vec2::y);
  if (const float seconds = clock().frameLength(); seconds > 0) {
    const Vec2 speed = (content->placement().anchoredPosition() - lastPlace_) * (1 / seconds);
    if (dragging_)
      velocity_ = mix(velocity_, speed, std::min(1.f, speedFollows * seconds));
    else
      for (Axis axis : {&Vec2::x, &Vec2::y}) glide(axis, seconds);
  }
  const Vec2 placed = content->placement().anchoredPosition(), now = position();
  if (placed != lastPlace_ || now != lastPosition_) {
    onChange.call(Ref<Object>(object()));
    changed.raise(now);
  }
  // Where a listener has put the content is no news to it.
  lastPlace_ = content->placement().anchoredPosition();
  lastPosition_ = position();
}

void ScrollView::glide(Axis axis, float seconds) {
  if (!(axis == &Vec2::x ? horizontal : vertical)) return;
  float& speed = velocity_.*axis;
  if (const float back = gap().*axis; back != 0 && elastic) {
    // A spring that comes to rest without swinging, worked out exactly for any length of frame.
    const float pull = (speed - springRate * back) * seconds, fade = std::exp(-springRate * seconds);
    const float left = (pull - back) * fade;
    speed = (speed - springRate * pull) * fade;
    const bool still = std::abs(left) < stillWay && std::abs(speed) < stillSpeed;
    if (still) speed = 0;
    move(axis, back + (still ? 0 : left));
  } else if (speed != 0) {
    speed *= std::pow(glideLeft, seconds);
    if (std::abs(speed) < stillSpeed) speed = 0;
    move(axis, speed * seconds);
  }
  if (const float back = gap().*axis; back != 0 && !elastic) {
    speed = 0;
    move(axis, back);
  }
}

void ScrollView::keepBar(const Ref<Scrollbar>& bar, Axis axis) {
  if (!bar) return;
  constexpr float smallestHandle = 0.1f;
  const float seen = view().size().*axis;
  const float whole = seen + hidden().*axis;
  // It says that there is more to see.
  bar->object().setActive(scrolls(axis));
  bar->setHandlePart(whole > 0 ? std::max(seen / whole, smallestHandle) : 1);
  // Whichever of the two has moved takes the other along.
  if (bar->value() != lastBars_.*axis)
    place(axis, bar->value());
  else if (std::abs(bar->value() - position().*axis) > noticeable)
    bar->setValue(position().*axis);
  lastBars_.*axis = bar->value();
}

}  // namespace engine
