/*
 * Answers the share and close buttons once pressedInPanel accepts the press; sharing names its
 * grown-up gate, and "Close" follows 0.3 seconds later.
 */
#include "parents/about/AboutPage.h"

#include "engine/time/DelayedCalls.h"
#include "parents/about/Sharing.h"
#include "parents/panel/PanelPress.h"

void AboutPage::onShareClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.8f)) start(shareAsGrownUp(GrownUpGate::Place::NativeShare));
}

void AboutPage::onCloseButtonPressed(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) engine::once(*this, "Close", 0.3);
}
