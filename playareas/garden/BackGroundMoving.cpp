#include "playareas/garden/BackGroundMoving.h"

#include "core/effects/ParticleSpawner.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/Parting.h"
#include "core/screens/PressedButton.h"
#include "core/screens/ScreenPreparation.h"
#include "core/screens/StackManager.h"
#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/physics/Physics.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvases.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/Lawns.h"

using namespace engine;

namespace {

/// Who plays beside a toy, at its left, needs room there.
struct Room {
  std::string_view toy;
  /// Between the toy and the screen's left edge: at least, when all of the toy is seen already.
  float least;
};
constexpr Room rooms[] = {{"BallonStand", 80}, {"FootBall", 150}, {"WoobleToy", 100}};
constexpr float besides = 250, margin = 100;

/// From left to right, on the garden.
Lawns::Span spanOf(const Object& toy, const Lawns& lawns) {
  Lawns::Span span{lawns.width(), 0};
  for (const Ref<Graphic>& part : toy.getAllBelow<Graphic>()) {
    const Rect place = part->placement().boundsIn(lawns.placement());
    const float left = place.x - lawns.placement().rect().x;
    span = {std::min(span.left, left), std::max(span.right, left + place.width)};
  }
  return span;
}

}  // namespace

void BackGroundMoving::onActive() {
  scrollHandler = object().get<ScrollView>();
  scrollHandler->changed.add(this, &BackGroundMoving::passDistance);
  BackgroundMusicController::Instance()->BackgroundSource->setVolume(0);
}

void BackGroundMoving::onInactive() {
  if (BackgroundMusicController::HasInstance())
    BackgroundMusicController::Instance()->BackgroundSource->setVolume(1);
}

// Scrolling

void BackGroundMoving::EnableDisbaleScrollHandle(bool IsEnable) {
  if (scrollHandler) scrollHandler->horizontal = IsEnable;
}

void BackGroundMoving::passDistance(Vec2) {
  const float now = Lawns::Instance()->seen().left, way = now - std::exchange(passed_, now);
  for (const Ref<SceneryStrip>& strip : distance) strip->pass(way);
}

void BackGroundMoving::SnapObjectToScreenEdge(const Ref<Object>& objectRect, bool alignLeft, CharacterName) {
  if (!objectRect) return log::warning("[SnapObjectToScreenEdge] Required components are null!");
  const Lawns& lawns = *Lawns::Instance();
  const Lawns::Span toy = spanOf(*objectRect, lawns), seen = lawns.seen();
  const auto room = std::find_if(std::begin(rooms), std::end(rooms),
                                 [&](const Room& one) { return one.toy == objectRect->name(); });
  const bool needsRoom = room != std::end(rooms);
  const float width = seen.right - seen.left;
  float left = toy.right + margin - width;
  if (toy.left >= seen.left && toy.right <= seen.right) {
    if (!needsRoom || !alignLeft || toy.left - seen.left >= room->least) return;
    left = toy.left - room->least;
  } else if (alignLeft) {
    left = toy.left - margin - (needsRoom ? besides : 0);
  }
  scrollTo(left, .5);
}

void BackGroundMoving::bringToMiddle(float x) {
  constexpr float speed = 1500;
  const Lawns::Span seen = Lawns::Instance()->seen();
  const float way = x - (seen.left + seen.right) / 2;
  scrollTo(seen.left + way, std::max(.5f, std::abs(way) / speed));
}

void BackGroundMoving::scrollTo(float left, double seconds) {
  const Lawns::Span seen = Lawns::Instance()->seen();
  const float hidden = Lawns::Instance()->width() - (seen.right - seen.left);
  EnableDisbaleScrollHandle(false);
  scrollHandler->stopMotion();
  killTweens(scrollHandler);
  tweenHorizontalScroll(scrollHandler, std::clamp(left / hidden, 0.f, 1.f), seconds)
      .ease(Ease::InOutQuad)
      .onComplete(bind([] { EnableDisbaleScrollHandle(true); }));
}

// Mushrooms and flowers

void BackGroundMoving::ObjectBeginDragging(PointerEvent& event) {
  if (DraggedObject) return;
  DraggedObject = event.receiver;
  finger_ = event.pointer;
  offset = DraggedObject->placement().toScreen().apply({}) - canvases().toUnits(event.pressPosition);
  killTweens(DraggedObject);
  // Before everything, as long as it is in the hand
  DraggedObject->setParent(&object(), Keep::PlaceOnScreen);
  Lawns::Instance()->rearrange();
  tweenScale(DraggedObject, 1.1f, .1);
}

void BackGroundMoving::ObjectDrgging(PointerEvent& event) {
  if (event.receiver != DraggedObject || event.pointer != finger_) return;
  constexpr float beside = 50, above = 100;
  const Rect view = placement().rect();
  const Vec2 wanted = placement().fromScreen(canvases().toUnits(event.position) + offset);
  DraggedObject->placement().setLocalPosition({std::clamp(wanted.x, view.x + beside, view.right() - beside),
                                               std::clamp(wanted.y, view.y, view.top() - above)});
}

/// What stands in its way would hide it: then it lands before that.
Object& BackGroundMoving::lineBelow(const Object& prop) const {
  const Lawns& lawns = *Lawns::Instance();
  const Vec2 feet = lawns.fromScreen(prop.placement().toScreen().apply({}));
  Object& line = lawns.below(feet);
  const Ref<Collider> inTheWay = physics().below(prop.placement().worldPosition().xy(), prop);
  if (!inTheWay) return line;
  Object& its = lawns.of(inTheWay->object());
  return its.siblingIndex() > line.siblingIndex() ? its : line;
}

void BackGroundMoving::ObjectEndDrag(PointerEvent& event) {
  if (event.receiver != DraggedObject || event.pointer != finger_) return;
  const Ref<Object> prop = std::exchange(DraggedObject, nullptr);
  Object& line = lineBelow(*prop);
  killTweens(prop);
  prop->setParent(&line, Keep::PlaceOnScreen);
  constexpr float houseEnd = 300;
  const float x = std::max(prop->placement().localPosition().x, houseEnd);
  tweenScale(prop, Lawns::Instance()->scaleOf(line), .2);
  tweenLocalPosition(prop, {x, 0}, .3).ease(Ease::InQuad).onComplete(bind([prop] {
    Lawns::Instance()->rearrange();
    prop->getBelow<Animator>()->play("ScaleAnimation");
    AudioControlNewCC::Instance()->PlayClip("masroom_Touch");
  }));
}

// The way out

void BackGroundMoving::OnBackButtonPressed(Ref<Object> button) {
  if (pressed(button, 1)) start(leave());
}

Sequence BackGroundMoving::leave() {
  constexpr float squash = .3f;
  if (StackManager::hasScreen(roomScreen))
    co_await prepareScreen(roomScreen, squash);
  else
    co_await seconds(squash);
  StackManager::Instance()->OnBackButtonPressed(true);
}

BackGroundMoving::Back BackGroundMoving::goBack() {
  const Ref<StackManager> stack = StackManager::Instance();
  // Once this frame is over, nothing needs the garden's pictures any more.
  delayedCalls().once(0, stack->bind([stack] {
    ParticleSpawner::ParticlePool->clear();
    stack->ReleaseAllMemeory();
  }));
  if (!StackManager::hasScreen(roomScreen)) return Back::Leaves;
  fadeFromHere();
  const Ref<Object> garden = stack->PeekScreen();
  stack->SpawnUIScreen(roomScreen);
  stack->RemoveScreen(*garden);
  return Back::StaysElsewhere;
}
