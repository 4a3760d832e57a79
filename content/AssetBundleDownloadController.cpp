/*
 * Brings single bundles from the installed game, from the cache or from a store address, and
 * registers them with the content controller. A bundle that isn't cached begins with its manifest,
 * whose hash and size then go into the request for the bundle itself. The work runs in sequences
 * that wait frame by frame; `DownloadAssetBundle` is the common end of the ways that use a
 * request. Progress and failures are written into the content controller's fields, where others
 * can read them.
 */
#include "content/AssetBundleDownloadController.h"

#include <charconv>
#include <cmath>

#include "content/AssetDeliveryGoogleController.h"
#include "core/screens/StackManager.h"
#include "engine/object/FieldType.h"
#include "engine/object/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"

using namespace engine;
using Content = AssetDeliveryGoogleController;

std::optional<AssetBundleDownloadController::Manifest> AssetBundleDownloadController::Manifest::read(
    std::string_view text) {
  const std::vector<std::string_view> all = data::split(text, '\n');
  /// "Hash: 0123…": what stands behind the first colon.
  const auto value = [&all](std::size_t line) -> std::string_view {
    if (line >= all.size()) return {};
    const std::vector<std::string_view> parts = data::split(all[line], ':');
    // Without a colon the value is empty, just as for a line that isn't there, and an empty value
    // fails the checks below.
    return parts.size() < 2 ? std::string_view() : data::trim(parts[1]);
  };
  // Lines are counted from 0, so the hash stands on the sixth line and the size on the eleventh.
  Manifest manifest{lowerCase(value(5)), 0};
  const std::string_view size = value(10);
  const auto [end, failure] = std::from_chars(size.data(), size.data() + size.size(), manifest.size);
  // The number must fill the whole value: "2048" is a size, but "2048 bytes" isn't, because
  // reading stops before the end.
  const bool isSize = failure == std::errc() && end == size.data() + size.size() && manifest.size >= 0;
  return isSize && BundleCache::isVersion(manifest.hash) ? std::optional(manifest) : std::nullopt;
}

std::string AssetBundleDownloadController::IsAssetBundleExistsInCached(const std::string& bundleName) const {
  // Versions are looked up under lower-case names, so callers may write the name either way.
  return packs().cache().version(lowerCase(bundleName));
}

void AssetBundleDownloadController::fail(PackError reason) {
  const Ref<Content>& content = Content::Instance();
  content->AssetDeliveryError = true;
  // During the first start, a failure here also counts as one of the detected language.
  if (Content::isFirstLaunchDetection) Content::isErrorWhileDownloadDetectedLang = true;
  log::warning("no bundle from the store: ", engine::print(reason));
}

// The texts are taken by value because a sequence goes on after its caller has returned;
// references could outlive what they refer to.
Sequence AssetBundleDownloadController::GetAssetBundleFromCacheNew(
    std::string assetName, std::string baseURL, Action<MyAssetBundleStatus, std::string> callback) {
  if (baseURL.empty()) {
    const std::shared_ptr<const Bundle> bundle = packs().installedBundle(assetName);
    if (bundle) Content::Instance()->registerBundle(bundle);
    if (bundle) callback(MyAssetBundleStatus::NoError, bundle->name());
    co_return;
  }
  const std::string hash = IsAssetBundleExistsInCached(assetName);
  if (hash.empty()) {
    // `DownloadAssetBundle` leaves this entry behind when a bundle arrives. If it is there while
    // the cache has no version, the bundle was here once and has gone since.
    const bool wasHere = !preferences().text(assetName + "_hash").empty();
    callback(wasHere ? MyAssetBundleStatus::NoVersionCached : MyAssetBundleStatus::HashNull, assetName);
    co_return;
  }
  const Request request = packs().get(baseURL + assetName, assetName, hash, 0);
  co_await DownloadAssetBundle(assetName, hash, request);
  // When the request brings no bundle, the callback isn't called; `fail` has noted the error by
  // then.
  if (request->bundle()) callback(MyAssetBundleStatus::NoError, request->bundle()->name());
}

Sequence AssetBundleDownloadController::GetOrDownloadAssetBundleFromS3(std::string assetName,
                                                                       std::string baseURL) {
  const Ref<Content>& content = Content::Instance();
  const std::string known = IsAssetBundleExistsInCached(assetName);
  if (!known.empty()) {
    // A cached version needs neither a manifest nor the check for a network.
    co_await DownloadAssetBundle(assetName, known, packs().get(baseURL + assetName, assetName, known, 0));
    co_return;
  }
  content->downloadingProgress = 0;
  if (!device::isOnline()) {
    fail(PackError::NetworkUnavailable);
    co_return;
  }
  preferences().set("DownloadingProgress", "Menifest");
  // Shared by the callback and this sequence, so it lasts as long as either of them still holds
  // it.
  const auto answer = std::make_shared<std::optional<HttpAnswer>>();
  http().get(baseURL + assetName + ".manifest", bind([answer](const HttpAnswer& told) { *answer = told; }));
  const auto isAnswered = [answer] { return answer->has_value(); };
  co_await until(isAnswered);
  const std::string& text = answer->value().body;
  const std::optional<Manifest> manifest = Manifest::read(text);
  // A failed answer is judged before its text, since an error page says nothing about the bundle.
  // A text that calls itself a manifest but lacks a valid hash or size counts as damaged.
  if (!answer->value().ok()) {
    fail(answer->value().refused ? PackError::Refused : PackError::NetworkUnavailable);
  } else if (Manifest::isOne(text) && !manifest) {
    fail(PackError::Damaged);
  } else if (Manifest::isOne(text)) {
    // Set before `ShowProgress` starts, which works out its percentage from it.
    downloadSize = manifest->size;
    preferences().set("DownloadingProgress", "Bundle");
    const Request request = packs().get(baseURL + assetName, assetName, manifest->hash, manifest->size);
    // Runs beside the download and ends by itself when the request is done.
    start(ShowProgress(request));
    co_await DownloadAssetBundle(assetName, manifest->hash, request);
    const Ref<StackManager> screens = StackManager::Instance();
    // The message about the missing network has become untrue. It is closed only if it is on top,
    // as going back would otherwise close some other screen.
    if (request->bundle() && screens->GetPeekScreenName() == "NoInternetConnectionErrorPopup")
      screens->OnBackButtonPressed(true);
  }
}

Sequence AssetBundleDownloadController::DownloadAssetBundle(std::string assetName, std::string hash,
                                                            Request request) {
  while (!request->done()) co_await nextFrame();
  if (!request->bundle()) {
    fail(request->error());
    // Other errors are noted without a popup.
    if (request->error() == PackError::NetworkUnavailable) Content::explain(request->error());
    co_return;
  }
  // Written only after the bundle is there, so the entry proves an earlier arrival.
  preferences().set(assetName + "_hash", hash);
  Content::Instance()->registerBundle(request->bundle());
}

Sequence AssetBundleDownloadController::ShowProgress(Request request) {
  const Ref<Content>& content = Content::Instance();
  // In kilobytes, as is the received part. With 2,097,152 bytes in all this is 2048; after
  // 1,048,576 bytes, 1024 / 2048 gives 50 percent. Below 1024 bytes it is 0, and the progress
  // stays at 0 until the end.
  const std::int64_t whole = downloadSize / 1024;
  while (!request->done()) {
    const double part =
        whole > 0 ? static_cast<double>(request->received() >> 10) / static_cast<double>(whole) : 0;
    content->downloadingProgress = static_cast<int>(std::nearbyint(part * 100));
    co_await seconds(0.1);
  }
  // Reached after a failure too, so 100 means that the request is over; whether it worked is told
  // by `AssetDeliveryError`.
  content->downloadingProgress = 100;
}
