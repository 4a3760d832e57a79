#pragma once

#include <deque>

#include "core/language/Locale.h"
#include "core/startup/GameAssetManager.h"
#include "core/startup/GameAssetReference.h"
#include "core/startup/Intro_Video_Friends.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

enum LoadingSceneState {
  LOADING_STARTUP,
  LOADING_ASSETBUNDLES,
  LOADING_DISCRETE,
  LOADING_ASSETS,
  LOADING_COMPLETE,
  LOADING_ERROR
};

/// The first thing a child sees: the friends introduce themselves while all content on the device is
/// registered. The main scene follows when the intro is over, or after 2 s without one; it doesn't wait for
/// the content.
class LoadingScreen : public Component {
 public:
  // Of the scene
  /// Content comes as packs; otherwise it all lies beside the game's own assets.
  bool usingAssetPacks = true;
  Ref<engine::Text> txtPercentage, txtLoadingScreen;
  Ref<engine::Image> PercentageFill;
  Asset<LocaleData> localeData;
  /// Shown at every other start.
  Ref<Object> yt_btn;
  std::string sceneToLoad;
  Ref<Intro_Video_Friends> objIntro_Video_Friends;

  void SetLoadingSceneState(LoadingSceneState newState);
  void OnAnimationCompletes();

 protected:
  void onActive() override;
  void onFirstFrame() override;

 private:
  using BundleNames = std::deque<std::string>;

  void showCaption();
  Sequence launch();
  /// The first call wins.
  void enterMainScene();
  void enterUnlessIntroPlays();

  BundleNames packsOnDevice() const;
  Sequence loadPacks(BundleNames names);
  Sequence loadInstalledBundles();
  Sequence touchAssets();

  void restartBar();
  Sequence fillBar();
  Sequence countUp(int from, int to);
  void showPercentage(int percentage);

  Ref<GameAssetManager> gameAssetManager;
  std::deque<GameAssetReference> assetQueue;
  LoadingSceneState loadingSceneState = LOADING_STARTUP;
  std::size_t totalItemsToLoad = 0, currentItemsLoaded = 0;
  int LaunchCount = 0;
  bool VideoPlaying = false, entering_ = false;
};
