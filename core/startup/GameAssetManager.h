#pragma once

#include <map>

#include "core/Engine.h"

/// All content bundles in memory, by name, and the names that the app knows, by the way they are delivered.
/// It stands on the scene object of its name, and survives every change of scene.
class GameAssetManager : public Component {
 public:
  using Bundles = std::map<std::string, std::shared_ptr<const engine::Bundle>>;

  std::vector<std::string> installtimeAssetBundleNameList, fastfollowAssetBundleNameList,
      ondemandAssetBundleNameList;

  /// Others test names and add to it directly.
  Bundles& AssetBundles() { return assetBundles; }
  /// Installed, following at once, on demand.
  std::vector<std::string> GetAssetBundleNameList() const;
  std::shared_ptr<const engine::Bundle> GetAssetBundleForName(const std::string& assetBundleName) const;
  /// A name that is there already is a failure: callers test first.
  void AddAssetBundle(const std::string& assetBundleName, std::shared_ptr<const engine::Bundle> assetBundle);

 protected:
  void onCreate() override;

 private:
  Bundles assetBundles;
};
