#include "parents/friends/SpotAds_Screen.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/GameUIController.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Timeline.h"
#include "engine/time/Tween.h"
#include "localisation/texts/LocalizationExtention.h"
#include "parents/friends/SpotAdsController.h"
#include "parents/panel/PanelPress.h"

using namespace engine;

using Content = AssetDeliveryGoogleController;

void SpotAds_Screen::onActive() {
  Content::OnBannerBundleDownloadStatus.add(this, &SpotAds_Screen::onBanners);
  preferences().set("BadgeForMoreAppParent", 0);
  GameUIController::onBadgesChange.raise();
  onGameClick(CurrentActiveGame);
}
void SpotAds_Screen::onInactive() {
  Content::OnBannerBundleDownloadStatus.remove(this, &SpotAds_Screen::onBanners);
  isRequestedForDownloadBanner = false;
}

void SpotAds_Screen::onBanners(bool arrived) {
  isRequestedForDownloadBanner = false;
  if (arrived)
    onGameClick(CurrentActiveGame);
  else
    showOffline(true);
}

void SpotAds_Screen::SetBannerImages() {
  const SpotAdsClass* const app = SpotAdsController::Instance()->find(CurrentActiveGame->name());
  const Asset<Picture> banner =
      app ? Content::Instance()->GetAssetBundleImageForBanner("banners/" + app->banner) : nullptr;
  btnDownload->setActive(banner != nullptr);
  imgAds->setEnabled(banner != nullptr);
  imgAds->setPicture(banner);
  icon->setPicture(CurrentActiveGame->child("icon")->get<Image>()->picture());
  if (!banner) RequestForDownloadBannerBundle();
  NoInternet->setActive(!banner);
  showOffline(!banner && !isRequestedForDownloadBanner);
}

void SpotAds_Screen::showOffline(bool isOffline) {
  for (const Ref<Object>& word : NoInternet->children()) word->setActive(isOffline);
  icon->object().setActive(!isOffline);
}

void SpotAds_Screen::RequestForDownloadBannerBundle() {
  if (isRequestedForDownloadBanner || !InternetConnectionController::Instance()->IsInternetAvailable())
    return;
  isRequestedForDownloadBanner = true;
  Content::Instance()->start(Content::Instance()->LoadBannerBundle());
}

// Tiles

void SpotAds_Screen::onGameIconButtonClick(Ref<Object> tile) {
  if (!pressedInPanel(tile, 0.5f)) return;
  if (tile == CurrentActiveGame && btnDownload->activeSelf())
    BottomButtonActive();
  else
    onGameClick(tile);
}

void SpotAds_Screen::onGameClick(const Ref<Object>& tile) {
  CurrentActiveGame = tile;
  selectedImage->setParent(&*tile);
  selectedImage->setSiblingIndex(0);
  selectedImage->placement().setAnchoredPosition({});
  selectedImage->placement().setScale(1);
  SetBannerImages();
  BottomButtonActive();
  grow();
}

void SpotAds_Screen::grow() {
  const Ref<Object> banner(BigBaneerPanel->object());
  killTweens(BigBaneerPanel);
  killTweens(banner);
  killTweens(btnDownload);
  BigBaneerPanel->setAlpha(0);
  banner->placement().setScale(0.9f);
  btnDownload->placement().setScale(0);
  tweenAlpha(BigBaneerPanel, 1, 0.3).ease(Ease::Linear);
  tweenScale(banner, 1, 0.3).ease(Ease::Linear);
  timeline().append(tweenScale(btnDownload, 1.1f, 0.3)).append(tweenScale(btnDownload, 1, 0.15));
}

// The button

void SpotAds_Screen::BottomButtonActive() {
  const bool isHere = SpotAdsController::Instance()->isApplicationInstall(CurrentActiveGame->name());
  LocalizationExtention::setTextWithID(*btnDownload->child("Text")->get<Text>(),
                                       isHere ? "txt_playNow" : "txt_haveALook");
}

void SpotAds_Screen::onDownloadOrPlayButtonClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) once(*this, "OpenApplication", 0.4);
}
void SpotAds_Screen::OpenApplication() {
  SpotAdsController::Instance()->OpenApplicationInDevice(CurrentActiveGame->name());
}
