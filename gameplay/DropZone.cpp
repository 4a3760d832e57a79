#include "gameplay/DropZone.h"

#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "gameplay/Draggable.h"
#include "gameplay/GamePlaySounds.h"

using namespace engine;

namespace {
Ref<Draggable> heldTile(const PointerEvent& event) {
  const Ref<Draggable> tile = event.dragged ? event.dragged->get<Draggable>() : nullptr;
  return tile && tile->isDragBegin ? tile : nullptr;
}
}  // namespace

void DropZone::onPointerDown(PointerEvent&) {
  const Ref<Object> mark = object().child("SubResult/txt-answer");
  if (!mark || !InputController::canInput()) return;
  CommonAnimationController::Instance()->Object_Question_Shake_Animation(*mark, 0);
  const Ref<GamePlaySounds>& sounds = GamePlaySounds::Instance();
  sounds->start(sounds->PlayClip(sounds->ObjShowSound, 0));
}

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
