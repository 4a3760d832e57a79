#include "profiles/MenuButton.h"

#include "content/AssetDeliveryGoogleController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Device.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Settings.h"
#include "profiles/MultiUserController.h"

const MenuButton MenuButton::shop{
    "isMoreApps", [] {
      const auto leads = [](const char* address) { return !engine::settings().text(address).empty(); };
      return (leads("store address") || leads("links address")) && StackManager::hasScreen("ShopPopUp") &&
             !engine::device::isCarDisplay();
    }};
const MenuButton MenuButton::story{"isHideOurstoryButton",
                                   [] { return StackManager::hasScreen("AboutUs_Popup"); }};
const MenuButton MenuButton::room{
    "isZorbiRoom", [] { return engine::packs().isOffered(AssetDeliveryGoogleController::zorbiRoom().pack); }};

bool MenuButton::isHidden() const {
  return MultiUserController::Instance()->GetCurrentChildValueInt(key) != 0;
}
