#include "gameplay/hints/Hint.h"

#include "engine/time/DelayedCalls.h"

void Hint::onCloseClick(Ref<Object> button) {
  if (!pressedLightly(button)) return;
  InputController::Instance()->DisableInputForDelay(0.9f);
  engine::once(*this, "onClosePress", 0.3);
}
