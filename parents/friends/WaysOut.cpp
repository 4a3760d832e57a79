#include "parents/friends/WaysOut.h"

#include "core/screens/StackManager.h"
#include "parents/ShopController.h"
#include "parents/friends/SpotAdsController.h"
#include "parents/panel/PanelPress.h"

bool WaysOut::hasVideos() { return !ShopController::linkOf("").empty(); }
bool WaysOut::hasShop() { return hasVideos() && ShopController::IsValidCountryForShop; }

void WaysOut::onActive() {
  const std::pair<const Ref<Object>&, bool> all[] = {{apps, SpotAdsController::hasStore()},
                                                     {videos, hasVideos()},
                                                     {channel, !ParentsRoute::youTubeURL().empty()},
                                                     {shop, hasShop()}};
  for (const auto& [part, isThere] : all)
    if (part) part->setActive(isThere);
}

void WaysOut::onGameIconButtonClick(Ref<Object> icon) { press(icon, Place::PlayStore, 0.4); }
void WaysOut::OnVideosButtonClick(Ref<Object> video) { press(video, Place::HomeYoutubeVideo, 0.3); }
void WaysOut::OnVisitButtonClick(Ref<Object> button) { press(button, Place::HomeYoutube, 0); }
void WaysOut::OnShopButtonClick(Ref<Object> button) {
  press(button, button->name() == "btn_ShopTShirt" ? Place::ShopScreen : Place::ShopStoreBook, 0.4);
}

void WaysOut::press(const Ref<Object>& button, Place place, double delay) {
  if (pressedInPanel(button, 1)) start(follow(place, button->name(), delay + 0.35));
}

Sequence WaysOut::follow(Place place, std::string button, double delay) {
  const Ref<Object> screen = StackManager::Instance()->PeekScreen();
  co_await engine::seconds(delay);
  if (StackManager::Instance()->PeekScreen() == screen) lead(place, button);
}

void WaysOut::open(Place place, const std::string& button) {
  if (place == Place::PlayStore)
    SpotAdsController::Instance()->OpenApplicationInDevice(button);
  else
    ShopController::OpenExternalURL(place == Place::HomeYoutube ? ParentsRoute::youTubeURL()
                                                                : ShopController::linkOf(button));
}
