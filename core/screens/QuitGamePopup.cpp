#include "core/screens/QuitGamePopup.h"

#include "engine/Runtime.h"
#include "engine/time/DelayedCalls.h"

void QuitGamePopup::onYesButtonClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) engine::once(*this, "quitGame", 0.65);
}
void QuitGamePopup::onNoButtonClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) engine::once(*this, "stayInGame", 0.55);
}
void QuitGamePopup::quitGame() { engine::runtime().quit(); }
