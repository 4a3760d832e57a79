#include "modes/fun/PuzzleDraggable.h"

#include "core/screens/InputController.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/ScrollView.h"
#include "gameplay/GamePlayClose.h"

using namespace engine;

namespace {
/// In pixels, until it is clear what the finger means.
constexpr float dragDirectionThreshold = 25;
constexpr float held = 1.2f;
}  // namespace

void PuzzleDraggable::onPointerDown(PointerEvent&) {
  if (InputController::canInput() && !GamePlayClose::isDragObject)
    OnPuzzleDraggableTouchStart.raise(object());
}

void PuzzleDraggable::onPotentialDrag(PointerEvent& event) {
  object().getAbove<ScrollView>()->onPotentialDrag(event);
}

void PuzzleDraggable::onDragBegin(PointerEvent& event) {
  if (finger_) return;
  finger_ = event.pointer;
  gesture_ = Means::Unclear;
  object().getAbove<ScrollView>()->onDragBegin(event);
}

void PuzzleDraggable::onDrag(PointerEvent& event) {
  if (event.pointer != finger_) return;
  const Vec2 way = event.position - event.pressPosition;
  const bool isFree = InputController::canInput() && !GamePlayClose::isDragObject && !carried;
  if (gesture_ == Means::Unclear && way.length() > dragDirectionThreshold)
    gesture_ = std::abs(way.x) > std::abs(way.y) ? Means::Take : Means::Scroll;
  // Whoever drags down to the lowest piece leaves the column on the way.
  const Placement& column = object().getAbove<ScrollView>()->placement();
  if (gesture_ == Means::Scroll && canvases().toWorld(event.position).x < column.worldCorners()[0].x)
    gesture_ = Means::Take;
  if (gesture_ == Means::Take && !carried) {
    if (isFree)
      take(event);
    else
      gesture_ = Means::Scroll;
  }
  if (gesture_ == Means::Take)
    carried->placement().setWorldPosition(canvases().toWorld(event.position));
  else
    object().getAbove<ScrollView>()->onDrag(event);
}

void PuzzleDraggable::take(PointerEvent& event) {
  const Ref<ScrollView> column = object().getAbove<ScrollView>();
  column->onDragEnd(event);
  column->stopMotion();
  GamePlayClose::isDragObject = true;
  OnPuzzleTaken.raise();
  carried = copy(object(), &*column->object().parent());
  carried->get<PuzzleDraggable>()->setEnabled(false);
  carried->get<CanvasGroup>()->setBlocksTouches(false);
  Canvas& above = carried->add<Canvas>();
  above.setOverridesSorting(true);
  above.setOrder(6);
  tweenScale(carried, held, 0.12).ease(Ease::OutBack);
  object().get<CanvasGroup>()->setAlpha(0);
}

void PuzzleDraggable::onDragEnd(PointerEvent& event) {
  if (event.pointer != finger_) return;
  finger_.reset();
  if (std::exchange(gesture_, Means::Unclear) != Means::Take)
    return object().getAbove<ScrollView>()->onDragEnd(event);
  GamePlayClose::isDragObject = false;
  // Taken away by a pause, it hasn't been tried anywhere.
  if (!event.lost) OnPuzzleDropped.raise(object());
  if (carried) flyHome();
}

void PuzzleDraggable::flyHome() {
  tweenScale(carried, 1, 0.25);
  tweenWorldPosition(carried, placement().worldPosition(), 0.25).onComplete(bind([this] {
    putBack();
    punchRotation(object(), {0, 0, 14}, 0.3, 5, 0.5f);
  }));
}

void PuzzleDraggable::putBack() {
  if (carried) destroy(*carried);
  carried = nullptr;
  object().get<CanvasGroup>()->setAlpha(1);
}

void PuzzleDraggable::onInactive() {
  finger_.reset();
  if (std::exchange(gesture_, Means::Unclear) == Means::Take) GamePlayClose::isDragObject = false;
  if (carried) destroy(*carried);
  carried = nullptr;
}
