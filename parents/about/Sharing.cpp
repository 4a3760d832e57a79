/*
 * Remembers the screen on top at the press, waits 0.4 seconds and, if it is still there, shares
 * directly when the parents' panel exists, or else opens the gate for the given place.
 */
#include "parents/about/Sharing.h"

#include "core/screens/StackManager.h"
#include "parents/panel/Setting_Panel_New.h"
#include "profiles/sharing/NativeShareController.h"

engine::Sequence shareAsGrownUp(GrownUpGate::Place place) {
  const engine::Ref<engine::Object> page = StackManager::Instance()->PeekScreen();
  co_await engine::seconds(0.4);
  // Something else may have come up since the press.
  if (StackManager::Instance()->PeekScreen() != page) co_return;
  if (Setting_Panel_New::Instance())
    NativeShareController::Instance()->onNativeShareWithImage("");
  else
    GrownUpGate::open(place);
}
