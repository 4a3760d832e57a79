/*
 * Decides at the start of a drag whether it belongs to this view or to the objects above, and
 * keeps that choice in routeToParent so that the moves and the end go to the same receiver.
 */
#include "core/spare/ScrollHandler.h"

#include "engine/ui/PointerBindings.h"

using namespace engine;

template <class Handler>
void ScrollHandler::tellAbove(void (Handler::*notification)(PointerEvent&), PointerEvent& event) {
  for (Ref<Object> above = object().parent(); above; above = above->parent())
    tell(above, notification, event);
}

void ScrollHandler::onPotentialDrag(PointerEvent& event) {
  // The direction isn't known yet, so those above are told in any case.
  tellAbove(&PotentialDragHandler::onPotentialDrag, event);
  halt(event);
}

void ScrollHandler::onDragBegin(PointerEvent& event) {
  const float across = std::abs(event.movement.x), along = std::abs(event.movement.y);
  // With only vertical on, a movement of 8 across and 3 along goes up. Equal amounts stay here.
  routeToParent = (!horizontal && across > along) || (!vertical && across < along);
  if (routeToParent)
    tellAbove(&DragBeginHandler::onDragBegin, event);
  else
    ScrollView::onDragBegin(event);
}

void ScrollHandler::onDrag(PointerEvent& event) {
  if (routeToParent)
    tellAbove(&DragHandler::onDrag, event);
  else
    ScrollView::onDrag(event);
}

void ScrollHandler::onDragEnd(PointerEvent& event) {
  // Reads the flag and clears it in one step.
  if (std::exchange(routeToParent, false))
    tellAbove(&DragEndHandler::onDragEnd, event);
  else
    ScrollView::onDragEnd(event);
}
