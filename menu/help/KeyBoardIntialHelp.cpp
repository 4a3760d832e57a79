#include "menu/help/KeyBoardIntialHelp.h"

#include "engine/platform/Input.h"
#include "menu/IntialHelpController.h"

void KeyBoardIntialHelp::onFrame() {
  if (!engine::input().anyWentDown() || !isOnTop() || !InputController::canInput()) return;
  close(false);
  InputController::Instance()->DisableInputForDelayKeyBoard(1);
}

void KeyBoardIntialHelp::onInactive() {
  if (!engine::world().shuttingDown()) IntialHelpController::Instance()->CheckForHelpFlow();
}
