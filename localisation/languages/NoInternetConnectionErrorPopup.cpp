/*
 * Closes the message about the missing connection and, during a first launch, finishes the
 * language choice that was waiting behind it. The button leads to onBackClick after a short delay;
 * the rest happens in onInactive, so it doesn't depend on how the popup was closed.
 */
#include "localisation/languages/NoInternetConnectionErrorPopup.h"

#include "content/AssetDeliveryGoogleController.h"
#include "engine/object/Log.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/LocaleManager.h"

using namespace engine;

void NoInternetConnectionErrorPopup::OnClose(Ref<Object> button) {
  if (pressed(button, 0.5f)) once(*this, "onBackClick", 0.2);
}

void NoInternetConnectionErrorPopup::onBackClick() {
  const Ref<AssetDeliveryGoogleController>& content = AssetDeliveryGoogleController::Instance();
  // The loading object is switched off before the popup closes, so it isn't left showing.
  if (content && content->loading) content->loading->setActive(false);
  log::trace("Nointernet  StackManager.Instance.GetPeekS", StackManager::Instance()->GetPeekScreenName());
  close(true);
}

void NoInternetConnectionErrorPopup::onInactive() {
  if (!AssetDeliveryGoogleController::isFirstLaunchDetection || world().shuttingDown()) return;
  LocaleManager::Instance()->ChangeLocale(preferences().text("GameLanguageAfterDownload"));
  const Ref<StackManager> screens = StackManager::Instance();
  log::trace("Disab:", AssetDeliveryGoogleController::isErrorWhileDownloadDetectedLang, " | ",
             AssetDeliveryGoogleController::isFirstLaunchDetection, " | ", screens->GetPeekScreenName());
  // Reset after the trace above, which still logs the old value.
  AssetDeliveryGoogleController::isErrorWhileDownloadDetectedLang = false;
  // The waiting screen is popped just when it is on top, as some other screen could be there
  // instead.
  if (screens->GetPeekScreenName() == "DownloadingLanguage") screens->PopScreeen();
  LocaleManager::Instance()->endLanguageChoice();
}
