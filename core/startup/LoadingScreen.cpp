#include "core/startup/LoadingScreen.h"

#include <algorithm>
#include <set>

#include "engine/object/Log.h"
#include "engine/object/Random.h"
#include "engine/object/World.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/time/Clock.h"
#include "engine/time/Tasks.h"

using namespace engine;

void LoadingScreen::onActive() {
  LaunchCount = preferences().number("CurrentLaunchCountForInitalHelp", 0) + 1;
  log::trace("CurrentLaunchCountForInitalHelp ", LaunchCount);
  showCaption();
}

void LoadingScreen::showCaption() {
  txtLoadingScreen->setString(preferences().text("DisplayLoadingScreen", "Loading..."));
  const std::string code = preferences().text("DisplayLoadingScreenLocale", "EN");
  if (!localeData) return;
  for (const Locale& locale : localeData->LocaleManagerData)
    if (upperCase(locale.languageLocale) == code && locale.LanguageFont)
      txtLoadingScreen->setFont(locale.LanguageFont);
}

void LoadingScreen::onFirstFrame() {
  if (const Ref<Object> registry = world().find("GameAssetManager"))
    gameAssetManager = registry->get<GameAssetManager>();
  start(launch());
}

Sequence LoadingScreen::launch() {
  if (yt_btn) yt_btn->setActive(LaunchCount % 2 == 0);
  VideoPlaying = preferences().number("IsShowCharIntroOnLaunch", 1) == 1;
  SetLoadingSceneState(LOADING_ASSETBUNDLES);
  if (!VideoPlaying) {
    co_await seconds(2);
    enterMainScene();
    co_return;
  }
  objIntro_Video_Friends->videoId = engine::random().whole(1, 3);
  co_await seconds(0.2);
  Placement& bar = PercentageFill->object().parent()->placement();
  bar.setAnchoredPosition({0, bar.anchoredPosition().y});
  start(objIntro_Video_Friends->StartVideoAnimations());
  restartBar();
}

void LoadingScreen::OnAnimationCompletes() { enterMainScene(); }

void LoadingScreen::enterMainScene() {
  if (!std::exchange(entering_, true)) world().loadSceneInBackground(1);
}

void LoadingScreen::enterUnlessIntroPlays() {
  if (!VideoPlaying && !std::exchange(entering_, true)) world().loadScene(sceneToLoad);
}

// Content

void LoadingScreen::SetLoadingSceneState(LoadingSceneState newState) {
  if (newState == loadingSceneState) return;
  loadingSceneState = newState;
  switch (newState) {
    case LOADING_ASSETBUNDLES:
      log::trace("Google Assets <><> Loading AssetBundles");
      start(usingAssetPacks ? loadPacks(packsOnDevice()) : loadInstalledBundles());
      break;
    case LOADING_DISCRETE:
      log::trace("Google Assets <><> LOADING_DISCRETE");
      if (usingAssetPacks) log::trace("Google Assets <><> Loading discrete pack");
      SetLoadingSceneState(LOADING_ASSETS);
      break;
    case LOADING_ASSETS:
      start(touchAssets());
      break;
    case LOADING_COMPLETE:
      log::trace("Google Assets <><> Loading complete");
      enterUnlessIntroPlays();
      break;
    case LOADING_ERROR:
      log::trace("Google Assets <><> Error loading assets");
      break;
    case LOADING_STARTUP:
      break;
  }
}

LoadingScreen::BundleNames LoadingScreen::packsOnDevice() const {
  BundleNames names;
  const auto add = [&](const std::string& name) {
    if (std::find(names.begin(), names.end(), name) == names.end()) names.push_back(name);
  };
  for (const std::string& name : gameAssetManager->fastfollowAssetBundleNameList) add(name);
  for (const std::string& name : gameAssetManager->installtimeAssetBundleNameList)
    if (packs().isDownloaded(name)) add(name);
  // The voices of the language chosen last are fetched when they aren't there.
  const std::string last = preferences().text("OtherLanguageIs");
  for (const std::string& name : gameAssetManager->ondemandAssetBundleNameList)
    if (name == last || packs().isDownloaded(name)) add(name);
  return names;
}

Sequence LoadingScreen::loadPacks(BundleNames names) {
  currentItemsLoaded = 0;
  totalItemsToLoad = names.size();
  log::trace("Google Assets <><> Count", totalItemsToLoad);
  for (const std::string& name : names) {
    log::trace("Google Assets <><> name | ", name);
    if (gameAssetManager->AssetBundles().contains(name)) {
      ++currentItemsLoaded;
      continue;
    }
    const Packs::Request request = packs().retrieveBundle(name);
    while (!request->done()) co_await nextFrame();
    if (request->error() != PackError::None) {
      log::trace("Google Assets <><> Couldn't load bundle ", name, " : ", engine::print(request->error()));
      continue;
    }
    // Somebody else may have fetched it meanwhile.
    if (!gameAssetManager->AssetBundles().contains(name))
      gameAssetManager->AddAssetBundle(name, request->bundle());
    log::trace("Google Assets <><> Added From Cache:", name);
    ++currentItemsLoaded;
  }
  if (names.empty()) co_return;
  log::trace("Google Assets <><> All asset bundles loaded");
  if (currentItemsLoaded == totalItemsToLoad)
    SetLoadingSceneState(LOADING_DISCRETE);
  else
    enterUnlessIntroPlays();
}

Sequence LoadingScreen::loadInstalledBundles() {
  log::trace("Google Assets <><> StartLoadingAssetBundlesFromStreaming");
  const std::vector<std::string> all = gameAssetManager->GetAssetBundleNameList();
  const std::set<std::string> names(all.begin(), all.end());
  currentItemsLoaded = 0;
  totalItemsToLoad = names.size();
  for (const std::string& name : names) {
    log::trace("Google Assets <><> assetBundleName ", name);
    GameAssetManager::Bundles& registered = gameAssetManager->AssetBundles();
    if (!registered.contains(name))
      if (std::shared_ptr<const Bundle> bundle = packs().installedBundle(name))
        gameAssetManager->AddAssetBundle(name, std::move(bundle));
    if (registered.contains(name)) ++currentItemsLoaded;
    co_await nextFrame();
  }
  if (currentItemsLoaded == totalItemsToLoad) SetLoadingSceneState(LOADING_ASSETS);
}

Sequence LoadingScreen::touchAssets() {
  for (const auto& [name, bundle] : gameAssetManager->AssetBundles())
    for (const AssetEntry* asset : bundle->entries()) assetQueue.emplace_back(asset->file, "", bundle, 0, 0);
  currentItemsLoaded = 0;
  totalItemsToLoad = assetQueue.size();
  while (!assetQueue.empty()) {
    // Read once, so that the system has it at hand; nothing is kept.
    const auto reading =
        tasks().ask([asset = std::move(assetQueue.front())] { return asset.read().size(); }).share();
    assetQueue.pop_front();
    const auto read = [reading] {
      return reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    };
    co_await until(read);
    if (++currentItemsLoaded == totalItemsToLoad) SetLoadingSceneState(LOADING_COMPLETE);
  }
}

// The bar: it goes by the clock, in bursts, whatever is being loaded

void LoadingScreen::restartBar() {
  stop("bar");
  start(fillBar(), "bar");
}

void LoadingScreen::showPercentage(int percentage) {
  txtPercentage->setString(std::to_string(percentage) + "%");
  PercentageFill->setFillAmount(static_cast<float>(percentage) / 100);
}

Sequence LoadingScreen::fillBar() {
  const int bursts = engine::random().whole(9, 15), step = 100 / bursts;
  std::vector<int> stops;
  for (int i = 0; i < bursts; ++i) stops.push_back(engine::random().whole(i * step, (i + 1) * step));
  stops.push_back(100);
  co_await seconds(1.2);
  PercentageFill->object().parent()->setActive(true);
  showPercentage(0);
  co_await seconds(0.05);
  const double begin = engine::clock().now();
  for (int i = 0; i < bursts; ++i) {
    start(countUp(stops[static_cast<std::size_t>(i)], stops[static_cast<std::size_t>(i) + 1]), "bar");
    // Counted from the beginning: what a wait takes too long would add up.
    co_await seconds(begin + 6.7 * (i + 1) / bursts - engine::clock().now());
  }
  showPercentage(100);
}

Sequence LoadingScreen::countUp(int from, int to) {
  const Wait pause = seconds(0.007);
  for (int percentage = from; percentage < to; ++percentage) {
    showPercentage(percentage);
    co_await pause;
  }
}
