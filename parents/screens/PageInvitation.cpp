#include "parents/screens/PageInvitation.h"

#include "content/InternetConnectionController.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"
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

void AnimatedGifsPopupScript::onActive() {
  for (std::size_t i = 0; i < labels.size(); ++i) {
    const std::string number = ArabicLanguageController::Instance()->NumberConvertToArabic(
        std::to_string(i + 1), nullptr, 0, true, false);
    LocaleManager::Instance()->write(*labels[i], "txt_stickerPage", CurrentLanguage::code(), number);
  }
}

void AnimatedGifsPopupScript::OnAnimatedGifsButtonClicked(Ref<Object> button) {
  if (!InternetConnectionController::Instance()->IsInternetAvailable()) {
    if (pressedInPanel(button, 0.5f))
      StackManager::Instance()->SpawnUIScreen("NoInternetConnectionErrorPopup");
    return;
  }
  url = ShopController::linkOf(button->name());
  OnYesbtnPressed(button);
}

std::string PintrestConformationPopup::page() const { return ShopController::linkOf("btn_pinboard"); }

void YoutubeWatchVideoScreen::onFirstFrame() { engine::preferences().set("IsYouTubeVideoWatched", 1); }
