#include "parents/screens/PageInvitation.h"

#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "parents/ShopController.h"
#include "parents/panel/PanelPress.h"

void PageInvitation::OnClosebtnPressed(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) engine::once(*this, "OnClose", 0.4);
}
void PageInvitation::OnYesbtnPressed(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) engine::once(*this, "OnYesButtonPress", 0.4);
}
void PageInvitation::OnYesButtonPress() {
  ShopController::OpenExternalURL(page());
  OnClose();
}

std::string PintrestConformationPopup::page() const { return ShopController::linkOf("btn_pinboard"); }

void YoutubeWatchVideoScreen::onFirstFrame() { engine::preferences().set("IsYouTubeVideoWatched", 1); }
