/*
 * Moves one picture under one finger. A press hides the item and makes a copy, each drag event
 * places the copy through hold(), and the release asks target() for a zone: a match goes on to
 * PostObjectMatched(), any other case to flyHome(). Both ways end in putBack(), as does going
 * inactive. SelectedObj stays set during the flight home, after the drag itself is over.
 */
#include "gameplay/rewards/StickerDraggable.h"

#include "core/screens/InputController.h"
#include "engine/object/World.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "gameplay/GamePlayClose.h"
#include "gameplay/rewards/StickerDropZone.h"

using namespace engine;

namespace {
/// So that the finger doesn't hide it, in world units.
constexpr float dragOffsetY = 0.2f;
}  // namespace

void StickerDraggable::onPointerDown(PointerEvent& event) {
  // The shared flag refuses a second item while one is held. SelectedObj refuses this one while
  // its copy is still flying home, when both drag flags are already false.
  if (GamePlayClose::isDragObject || !InputController::canInput() || SelectedObj) return;
  GamePlayClose::isDragObject = isDragBegin = true;
  finger_ = event.pointer;
  // Beside the row, which may be moving.
  SelectedObj = copy(object(), &*object().parent()->parent());
  SelectedObj->setName(object().name() + "_1");
  SelectedObj->get<Image>()->setTakesTouches(false);
  Canvas& above = SelectedObj->add<Canvas>();
  above.setOverridesSorting(true);
  above.setOrder(5);
  tweenScale(SelectedObj, 1.15f, 0.15).ease(Ease::OutBack);
  object().get<Image>()->setAlpha(0);
  hold(event.position);
  OnObjectTouchStartEndEvent.raise(object(), true, false);
}

void StickerDraggable::hold(Vec2 pixels) {
  SelectedObj->placement().setWorldPosition(canvases().toWorld(pixels) + Vec3{0, dragOffsetY, 0});
}

void StickerDraggable::onDrag(PointerEvent& event) {
  if (isHeldBy(event)) hold(event.position);
}

void StickerDraggable::onPointerUp(PointerEvent& event) {
  if (!isHeldBy(event)) return;
  GamePlayClose::isDragObject = isDragBegin = false;
  // Taken away by a pause, it hasn't been tried anywhere.
  const Ref<StickerDropZone> found = event.lost ? nullptr : target();
  if (found && found->dragDropValue == dragStartValue) {
    // The item is moved to where the copy was let go before it is shown again, so it doesn't flash
    // up in the row.
    placement().setWorldPosition(SelectedObj->placement().worldPosition());
    putBack();
    return found->PostObjectMatched(object());
  }
  flyHome();
  if (found) StickerDropZone::OnResultWrong.raise(object(), found->object());
  OnObjectTouchStartEndEvent.raise(object(), false, bool(found));
}

/// The first one that its middle lies on.
Ref<StickerDropZone> StickerDraggable::target() const {
  // Where zones overlap, the first in the world's order wins, even if a later one has the right
  // value.
  for (const Ref<StickerDropZone>& zone : world().all<StickerDropZone>()) {
    const Placement& place = zone->placement();
    if (place.rect().contains(SelectedObj->placement().boundsIn(place).center())) return zone;
  }
  return nullptr;
}

void StickerDraggable::flyHome() {
  tweenScale(SelectedObj, 1, 0.25);
  tweenWorldPosition(SelectedObj, placement().worldPosition(), 0.25).onComplete(bind([this] { putBack(); }));
}

void StickerDraggable::putBack() {
  object().get<Image>()->setAlpha(1);
  destroy(*SelectedObj);
  SelectedObj = nullptr;
}

void StickerDraggable::onInactive() {
  // Only the item that is being dragged may clear the shared flag; another one going inactive must
  // not end that drag.
  if (std::exchange(isDragBegin, false)) GamePlayClose::isDragObject = false;
  if (SelectedObj) putBack();
}
