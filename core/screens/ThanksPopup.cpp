#include "core/screens/ThanksPopup.h"

#include "engine/time/DelayedCalls.h"

void ThanksPopup::onActive() { engine::once(*this, "CloseInvoke", 3); }
void ThanksPopup::OnCloseBtnClick(Ref<Object> clicked) {
  if (pressedLightly(clicked)) engine::once(*this, "CloseInvoke", 0.1);
}
