#include "gameplay/Draggable.h"

#include "core/screens/InputController.h"
#include "engine/object/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/LayoutElement.h"
#include "gameplay/GamePlayUI.h"

using namespace engine;

namespace {
/// A shorter way, in pixels, counts as a tap.
constexpr float moved = 15;

bool& dragLock() { return GamePlayUI::Instance()->isDragObject; }
bool mayBeTaken() { return !dragLock() && InputController::canInput(); }
}  // namespace

void Draggable::onPointerDown(PointerEvent&) {
  if (!mayBeTaken() || isPointDownClick || isResultRight) return;
  isPointDownClick = true;
  OnObjectTouchStartEvent.raise(object());
}

void Draggable::onPointerUp(PointerEvent&) {
  // A drag ends by itself.
  if (isDragBegin || !std::exchange(isPointDownClick, false)) return;
  if (mayBeTaken()) OnObjectTouchEndEvent.raise(object(), false);
}

void Draggable::onDragBegin(PointerEvent& event) {
  if (!mayBeTaken() || !isPointDownClick) return;
  dragLock() = isDragBegin = true;
  isPointDownClick = false;
  dummyVector = event.position;
  currentLocalPosition = placement().anchoredPosition();
  parentToReturnTo = placeHolderParent = object().parent();
  makePlaceHolder();
  object().setParent(&*parentToReturnTo->parent(), Keep::PlaceOnScreen);
  placement().setScale(1);
  // So that the target under the finger hears of it.
  object().getOrAdd<CanvasGroup>().setBlocksTouches(false);
}

void Draggable::makePlaceHolder() {
  placeHolder = Object::make("", &*parentToReturnTo);
  LayoutElement& gap = placeHolder->add<LayoutElement>();
  gap.setPreferred(placement().size());
  gap.setFlexible({0, 0});
  homeIndex = object().siblingIndex();
  placeHolder->setSiblingIndex(homeIndex);
}

void Draggable::movePlaceHolder() {
  if (!placeHolder || placeHolder->parent() == placeHolderParent) return;
  placeHolder->setParent(&*placeHolderParent);
  if (placeHolderParent == parentToReturnTo) placeHolder->setSiblingIndex(homeIndex);
}

void Draggable::onDrag(PointerEvent& event) {
  if (!isDragBegin || isResultRight) return;
  const Vec3 place = canvases().toWorld(event.position, 0);
  placement().setWorldPosition(place);
  movePlaceHolder();
}

void Draggable::onDragEnd(PointerEvent& event) {
  if (!isDragBegin) return;
  dragLock() = false;
  land();
  if (isResultRight) return;
  isDragBegin = false;
  object().get<CanvasGroup>()->setBlocksTouches(true);
  // Taken away by a pause, it hasn't been tried anywhere.
  OnObjectTouchEndEvent.raise(object(), !event.lost && (event.position - dummyVector).length() > moved);
}

void Draggable::land() {
  if (parentToReturnTo) {
    object().setParent(&*parentToReturnTo);
    if (!isResultRight) object().setSiblingIndex(homeIndex);
  }
  if (placeHolder) destroyNow(*placeHolder);
  placement().setAnchoredPosition(currentLocalPosition);
}

void Draggable::onInactive() {
  isPointDownClick = false;
  if (!isDragBegin || isResultRight) return;
  isDragBegin = false;
  if (placeHolder) destroy(*placeHolder);
  if (GamePlayUI::Instance()) dragLock() = false;
}
