#include "profiles/MenuButton.h"

#include "content/AssetDeliveryGoogleController.h"
#include "engine/platform/Device.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Settings.h"
#include "profiles/MultiUserController.h"

namespace {

/// The shop's pages lead out of the game: to the store, or to one of the other links.
bool hasShop() {
  const bool leadsSomewhere =
      !engine::settings().text("store address").empty() || !engine::settings().text("links address").empty();
  return leadsSomewhere && !engine::device::isCarDisplay();
}

}  // namespace

const MenuButton MenuButton::shop{"isMoreApps", hasShop};
const MenuButton MenuButton::story{"isHideOurstoryButton", [] { return true; }};
const MenuButton MenuButton::room{
    "isZorbiRoom", [] { return engine::packs().isOffered(AssetDeliveryGoogleController::zorbiRoom().pack); }};

bool MenuButton::isHidden() const {
  return MultiUserController::Instance()->GetCurrentChildValueInt(key) != 0;
}
