/*
 * Shuts input for 0.5 seconds on a match, then tells the listeners.
 */
#include "gameplay/rewards/StickerDropZone.h"

#include "core/screens/InputController.h"

void StickerDropZone::PostObjectMatched(Object& DragStartObj) {
  InputController::Instance()->DisableInputForDelay(0.5);
  OnResultSuccessfully.raise(DragStartObj, object());
}
