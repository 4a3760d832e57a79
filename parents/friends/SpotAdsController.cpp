#include "parents/friends/SpotAdsController.h"

#include "engine/platform/Outside.h"
#include "engine/platform/Settings.h"
#include "parents/ShopController.h"

using namespace engine;

void SpotAdsController::onCreate() {
  takeInstance(*this);
  if (list) lstSpotAdsDisplay = list->lstSpotAdsDisplay;
  for (SpotAdsClass& app : lstSpotAdsDisplay)
    app.isApplicationInstall = outside().isInstalled(app.GooglePackageName);
}

bool SpotAdsController::hasStore() { return !settings().text("store address").empty(); }

const SpotAdsClass* SpotAdsController::find(std::string_view code) const {
  const auto found = std::find_if(lstSpotAdsDisplay.begin(), lstSpotAdsDisplay.end(),
                                  [&](const SpotAdsClass& app) { return app.ApplicationName == code; });
  return found == lstSpotAdsDisplay.end() ? nullptr : &*found;
}

bool SpotAdsController::isApplicationInstall(std::string_view code) const {
  const SpotAdsClass* const app = find(code);
  return app && app->isApplicationInstall;
}

void SpotAdsController::OpenApplicationInDevice(std::string_view code) const {
  const SpotAdsClass* const app = find(code);
  if (!app || (app->isApplicationInstall && outside().launch(app->GooglePackageName))) return;
  ShopController::OpenExternalURL("market://details?id=" + app->GooglePackageName +
                                  "&referrer=utm_source%3DSA%26utm_campaign%3DZorbiTimes");
}
