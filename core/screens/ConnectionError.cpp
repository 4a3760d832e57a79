/*
 * Closes the popup half a second after a press on its button that `pressed` accepts.
 */
#include "core/screens/ConnectionError.h"

#include "engine/time/DelayedCalls.h"

void ConnectionError::onCloseButtonPressed(Ref<Object> button) {
  if (pressed(button, 0.5f)) engine::once(*this, "Close", 0.5);
}
