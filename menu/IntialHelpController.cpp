#include "menu/IntialHelpController.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/LocaleManager.h"

using namespace engine;

namespace {

constexpr const char* offered = "IsSystemLanguageDetectFlowShow";
bool isMenuOnTop() { return StackManager::Instance()->GetPeekScreenName() == "MainScreen"; }

}  // namespace

void IntialHelpController::onActive() {
  StackManager::OnScreenStatusUpdatedEvent.add(this, &IntialHelpController::OnScreenStatusUpdated);
  LocaleManager::OnLanguageChosenEvent.add(this, &IntialHelpController::SetPrefsForSelectLanguageFlow);
}

void IntialHelpController::onInactive() {
  StackManager::OnScreenStatusUpdatedEvent.remove(this, &IntialHelpController::OnScreenStatusUpdated);
  LocaleManager::OnLanguageChosenEvent.remove(this, &IntialHelpController::SetPrefsForSelectLanguageFlow);
}

void IntialHelpController::onFirstFrame() {
  constexpr const char* count = "CurrentLaunchCountForInitalHelp";
  LaunchCountForInitalHelp = preferences().number(count, 0) + 1;
  preferences().set(count, LaunchCountForInitalHelp);
}

void IntialHelpController::OnScreenStatusUpdated(bool, std::string screen) {
  cancel(*this, "ShowLanguageDownloadedScreen");
  if (screen != "MainScreen") return;
  if (!std::exchange(hasChecked_, true)) once(*this, "CheckForHelp", 0.8);
  once(*this, "ShowLanguageDownloadedScreen", 0.3);
}

bool IntialHelpController::hasLanguageToOffer() {
  const std::string code = preferences().text("getDeviceSystemLanguage", "EN");
  const Locale* language = LocaleManager::Instance()->GetLocaleFromCode(code);
  return code != "EN" && language && !language->regionData.empty();
}

void IntialHelpController::CheckForHelp() {
  if (LaunchCountForInitalHelp != 1 || preferences().number(offered, 0) != 0) return;
  if (isMenuOnTop() && InternetConnectionController::Instance()->IsInternetAvailable() &&
      hasLanguageToOffer())
    StackManager::Instance()->SpawnUIScreen("InitialLanguageSelect");
  else
    once(*this, "InvokeInvokeSpawnChangeLanguageInitialHelp", 0.3);
}

void IntialHelpController::SetPrefsForSelectLanguageFlow() {
  if (preferences().number(offered, 0) == 0 &&
      StackManager::Instance()->GetPeekScreenName() != "SelectLanguagePopup")
    once(*this, "InvokeInvokeSpawnChangeLanguageInitialHelp", 0.2);
}

void IntialHelpController::InvokeInvokeSpawnChangeLanguageInitialHelp() {
  if (preferences().number("AppLaunchCountForHelp", 1) != 1) return;
  preferences().set(offered, 1);
  preferences().set("AppLaunchCountForHelp", 2);
  if (isMenuOnTop() && StackManager::Instance()->onBoardingScreen)
    StackManager::Instance()->SpawnUIScreen("OnBoardingHelpPopup");
}

void IntialHelpController::ShowLanguageDownloadedScreen() {
  using Content = AssetDeliveryGoogleController;
  const std::string pack = Content::voicesOf(Content::FirstLaunchDownloadingBundle());
  if (isMenuOnTop() && preferences().text(Content::offerOf(pack)) == pack)
    StackManager::Instance()->SpawnUIScreen("PreferedLangugaeDownloadedPopup");
}
