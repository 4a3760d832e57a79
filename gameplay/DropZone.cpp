#include "gameplay/DropZone.h"

#include "gameplay/Draggable.h"

using namespace engine;

namespace {
Ref<Draggable> heldTile(const PointerEvent& event) {
  const Ref<Draggable> tile = event.dragged ? event.dragged->get<Draggable>() : nullptr;
  return tile && tile->isDragBegin ? tile : nullptr;
}
}  // namespace

void DropZone::onPointerEnter(PointerEvent& event) {
  if (const auto tile = heldTile(event); tile && tile->optionValue == finalResultValue)
    tile->placeHolderParent = object();
}

void DropZone::onPointerExit(PointerEvent& event) {
  if (const auto tile = heldTile(event); tile && tile->placeHolderParent == &object())
    tile->placeHolderParent = tile->parentToReturnTo;
}

void DropZone::onDrop(PointerEvent& event) {
  const auto tile = heldTile(event);
  if (!tile) return;
  if (tile->optionValue != finalResultValue) return OnResultWrong.raise(object());
  tile->parentToReturnTo = object();
  tile->isResultRight = true;
  tile->currentLocalPosition = {0, 0};
  OnResultSuccessfully.raise(tile->object());
}
