/*
 * Finds the device's country at creation, counts starts and shop visits in the preferences, and
 * builds page addresses from a setting and a button's name.
 */
#include "parents/ShopController.h"

#include "core/screens/WebPage.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Wording.h"

using namespace engine;

namespace {

// A missing key counts as 0, so the first call stores and returns 1.
int countOn(const char* key) {
  const int count = preferences().number(key, 0) + 1;
  preferences().set(key, count);
  return count;
}

}  // namespace

void ShopController::onCreate() {
  takeInstance(*this);
  detectedCountryCode = upperCase(device::country());
  IsValidCountryForShop = detectedCountryCode == "US";
  CurrentAppLaunchForShop = countOn("CurrentLaunchCountForShop");
}

// Nothing is put between the two parts, so the set address must bring its own separator.
std::string ShopController::linkOf(std::string_view button) {
  const std::string address = settings().text("links address");
  return address.empty() ? address : address + std::string(button);
}

void ShopController::OpenExternalURL(const std::string& url) { openPage(url); }

int ShopController::ShopCount() { return countOn("ShopOpenCount"); }
