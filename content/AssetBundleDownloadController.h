#pragma once

#include <optional>

#include "core/Singleton.h"
#include "engine/platform/Packs.h"

/// `NoVersionCached`: a version is known, but it isn't here any more. `HashNull`: none is known.
enum class MyAssetBundleStatus { NoError, NoVersionCached, HashNull };

/// The older way to content: single bundles from a store at an HTTPS address, each with a manifest beside it
/// that names its version and size. Its progress and failures are told through the content controller.
class AssetBundleDownloadController : public Singleton<AssetBundleDownloadController> {
 public:
  struct Manifest {
    std::string hash;
    std::int64_t size = 0;
    /// Does the text say that it is one?
    static bool isOne(std::string_view text) { return text.find("ManifestFileVersion") != text.npos; }
    /// None when it doesn't tell both.
    static std::optional<Manifest> read(std::string_view text);
  };

  /// Of the bundle that is on its way, in bytes.
  std::int64_t downloadSize = 0;

  /// The version of a bundle that is in the cache; the empty text when there is none.
  std::string IsAssetBundleExistsInCached(const std::string& bundleName) const;
  /// From the bundles that come with the game when `baseURL` is empty, else from the cache.
  Sequence GetAssetBundleFromCacheNew(std::string assetName, std::string baseURL,
                                      engine::Action<MyAssetBundleStatus, std::string> callback);
  /// From the cache, or else from the store.
  Sequence GetOrDownloadAssetBundleFromS3(std::string assetName, std::string baseURL);

 private:
  using Request = std::shared_ptr<const engine::BundleRequest>;
  /// Waits for the bundle and registers it.
  Sequence DownloadAssetBundle(std::string assetName, std::string hash, Request request);
  Sequence ShowProgress(Request request);
  void fail(engine::PackError reason);
};
