#pragma once

#include "core/Engine.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

/// Our other games on a tab of the parents' panel: tiles to choose from, the chosen one large in its
/// landscape, and a button that leads to it. The landscapes come in a pack; without it, nothing can be
/// chosen.
class SpotAds_Screen : public Component {
 public:
  // Of the template
  Ref<engine::CanvasGroup> BigBaneerPanel;
  /// The landscape, and the game's tile before it.
  Ref<engine::Image> imgAds, icon;
  /// Is seen without a landscape; what lies on it says why there is none.
  Ref<Object> NoInternet;
  Ref<Object> btnDownload;
  /// Lies around the chosen tile.
  Ref<Object> selectedImage;
  /// The tile that is chosen first.
  Ref<Object> CurrentActiveGame;

  void onGameIconButtonClick(Ref<Object> tile);
  void onDownloadOrPlayButtonClick(Ref<Object> button);
  void OpenApplication();  // called by name

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void SetBannerImages();
  void RequestForDownloadBannerBundle();
  void onBanners(bool arrived);
  void showOffline(bool isOffline);
  void onGameClick(const Ref<Object>& tile);
  void BottomButtonActive();
  void grow();

  /// The pack is on its way.
  bool isRequestedForDownloadBanner = false;
};
