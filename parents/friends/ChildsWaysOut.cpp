/*
 * Sends each way out through the grown-up gate and carries on once the gate reports success. lead
 * notes what was pressed and opens the gate; onPassed compares the place it reports with the noted
 * one and calls goOn, which opens it.
 */
#include "parents/friends/ChildsWaysOut.h"

#include "core/screens/StackManager.h"
#include "engine/time/DelayedCalls.h"
#include "parents/ShopController.h"
#include "parents/panel/PanelPress.h"

using engine::once;

void ChildsWaysOut::onActive() {
  WaysOut::onActive();
  GrownUpGate::OnPassedEvent.add(this, &ChildsWaysOut::onPassed);
}
void ChildsWaysOut::onInactive() { GrownUpGate::OnPassedEvent.remove(this, &ChildsWaysOut::onPassed); }

bool ChildsWaysOut::isOnTop() const { return StackManager::Instance()->PeekScreen() == &object(); }

void ChildsWaysOut::lead(Place place, const std::string& button) {
  // Noted before the gate opens, since onPassed and goOn rely on it.
  chosenPlace_ = place;
  chosen_ = button;
  ParentsRoute::Instance()->ShopUrlToRedirect = ShopController::linkOf(button);
  GrownUpGate::open(place);
}

void ChildsWaysOut::onPassed(Place place) {
  // The menu itself opens the channel, and the shop's pages.
  const bool isMenus =
      place == Place::HomeYoutube || place == Place::ShopScreen || place == Place::ShopStoreBook;
  // The event reaches each active page of this kind, so only the one on top whose own place was
  // passed goes on.
  if (isOnTop() && place == chosenPlace_ && !isMenus) once(*this, "goOn", 0.5);
}

void ChildsWaysOut::OnCloseButtonClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.8f)) once(*this, "leave", 0.4);
}
void ChildsWaysOut::leave() {
  // Asked again after the delay, or the back step could close another screen.
  if (isOnTop()) StackManager::Instance()->OnBackButtonPressed(true);
}
