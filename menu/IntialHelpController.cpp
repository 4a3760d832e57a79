#include "menu/IntialHelpController.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/ScreenPreparation.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/LocaleManager.h"

using namespace engine;

namespace {

constexpr const char *offered = "IsSystemLanguageDetectFlowShow", *stage = "AppLaunchCountForHelp";

int countOn(const char* counter) {
  const int count = preferences().number(counter, 0) + 1;
  preferences().set(counter, count);
  return count;
}

}  // namespace

void IntialHelpController::onActive() {
  StackManager::OnScreenStatusUpdatedEvent.add(this, &IntialHelpController::OnScreenStatusUpdated);
  LocaleManager::OnLanguageChosenEvent.add(this, &IntialHelpController::SetPrefsForSelectLanguageFlow);
}

void IntialHelpController::onInactive() {
  StackManager::OnScreenStatusUpdatedEvent.remove(this, &IntialHelpController::OnScreenStatusUpdated);
  LocaleManager::OnLanguageChosenEvent.remove(this, &IntialHelpController::SetPrefsForSelectLanguageFlow);
  endFirstLaunch();
}

void IntialHelpController::onFirstFrame() {
  LaunchCountForInitalHelp = countOn("CurrentLaunchCountForInitalHelp");
  Shop_LaunchCountForInitalHelp = countOn("Shop_CurrentLaunchCountForInitalHelp");
  // The first one may have been killed.
  if (LaunchCountForInitalHelp > 1) endFirstLaunch();
}

void IntialHelpController::endFirstLaunch() {
  preferences().set(offered, 1);
  if (preferences().number(stage, 1) == 1) preferences().set(stage, 2);
}

void IntialHelpController::OnScreenStatusUpdated(bool, std::string screen) {
  cancel(*this, "ShowLanguageDownloadedScreen");
  if (screen != "MainScreen") return;
  if (!std::exchange(hasChecked_, true)) once(*this, "CheckForHelp", 0.8);
  once(*this, "ShowLanguageDownloadedScreen", 0.3);
}

void IntialHelpController::CheckForHelp() {
  const Ref<KeyboardNavigationController> keys = KeyboardNavigationController::Instance();
  if (KeyboardNavigationController::isKeyBoardNavigation && keys->isKeyBoardHelpShowingOnLaunch)
    StackManager::Instance()->SpawnUIScreen("KeyBoardIntialHelp");
  else
    CheckForHelpFlow();
}

void IntialHelpController::CheckForHelpFlow() {
  if (LaunchCountForInitalHelp == 1 && preferences().number(offered, 0) == 0)
    start(SystemLanguageDetectFlow());
  if (LaunchCountForInitalHelp == 3) start(showButtonsForGrownUps());
}

Sequence IntialHelpController::showButtonsForGrownUps() {
  constexpr const char* tour = "changeLanguageInitialHelpPopup";
  co_await prepareScreen(tour, 0.3f);
  if (StackManager::Instance()->isMenuInFront()) StackManager::Instance()->SpawnUIScreen(tour);
}

// The first launch

std::string IntialHelpController::languageScreen() {
  if (!StackManager::Instance()->isMenuInFront() ||
      !InternetConnectionController::Instance()->IsInternetAvailable())
    return {};
  if (preferences().text("getDeviceSystemLanguage", "EN") != "EN") return "InitialLanguageSelect";
  const std::string country = device::country();
  for (const Locale& locale : LocaleManager::Instance()->locales)
    for (const LangaugeRegion& region : locale.regionData)
      if (upperCase(region.regionId) == upperCase(country)) return "SelectLanguagePopup";
  return {};
}

Sequence IntialHelpController::SystemLanguageDetectFlow() {
  const std::string screen = languageScreen();
  if (screen != "SelectLanguagePopup") co_await seconds(0.3);
  if (screen.empty() || !StackManager::Instance()->isMenuInFront())
    InvokeInvokeSpawnChangeLanguageInitialHelp();
  else
    StackManager::Instance()->SpawnUIScreen(screen);
}

void IntialHelpController::SetPrefsForSelectLanguageFlow() {
  if (preferences().number(offered, 0) == 0 &&
      StackManager::Instance()->GetPeekScreenName() != "SelectLanguagePopup")
    once(*this, "InvokeInvokeSpawnChangeLanguageInitialHelp", 0.2);
}

void IntialHelpController::InvokeInvokeSpawnChangeLanguageInitialHelp() {
  if (preferences().number(stage, 1) != 1) return;
  // Before anything opens: a family that ends the game now has seen it, too.
  preferences().set(offered, 1);
  preferences().set(stage, 2);
  if (StackManager::Instance()->isMenuInFront() && StackManager::Instance()->onBoardingScreen)
    StackManager::Instance()->SpawnUIScreen("OnBoardingHelpPopup");
}

// Help over the menu

void IntialHelpController::InvokeOurStoryHelp() {
  preferences().set("AppLaunchCountForOurHelpStory", 1);
  StackManager::Instance()->SpawnUIScreen("OurStoryInitialHelpPopup");
}

void IntialHelpController::ShowLanguageDownloadedScreen() {
  using Content = AssetDeliveryGoogleController;
  const std::string pack = Content::voicesOf(Content::FirstLaunchDownloadingBundle());
  if (StackManager::Instance()->isMenuInFront() && preferences().text(Content::offerOf(pack)) == pack)
    StackManager::Instance()->SpawnUIScreen("PreferedLangugaeDownloadedPopup");
}
