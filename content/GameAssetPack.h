#pragma once

#include <cstdint>

#include "core/Engine.h"
#include "engine/platform/Packs.h"

/// The one request that the content controller has in hand: it asks how large the pack is, fetches it, and
/// asks for mobile data where that is needed. The controller makes it for the first request and lets it go
/// once a pack is there.
class GameAssetPack : public Component {
 public:
  const std::string& AssetPackName() const { return assetPackName; }
  std::int64_t AssetPackSize() const { return assetPackSize; }
  bool IsAssetPackSizeValid() const { return isAssetPackSizeValid; }
  /// The question for mobile data is open, or its answer being carried out.
  bool IsCellularConfirmationActive() const { return isCellularConfirmationActive; }
  bool DidApproveCellularData() const { return didApproveCellularData; }

  /// Takes the place of the request before, whose transfer goes on without anybody looking.
  void InitializeAssetPack(const std::string& newAssetPackName, bool isSingleBundlePack);
  void StartAssetPackSizeQuery();
  void StartDownload();
  bool IsDownloadActive() const { return assetBundleRequest || assetPackRequest; }
  bool IsDownloaded() const;
  // Of the live request; 0 without one
  engine::PackStatus GetStatus() const;
  engine::PackError GetError() const;
  float GetDownloadProgress() const;
  /// Hands over what was loaded, and drops the request.
  std::shared_ptr<const engine::Bundle> FinishBundleDownload();
  engine::Packs::Request FinishPackDownload();
  void RequestCellularDataDownload();

 private:
  const engine::PackRequest* live() const;
  Sequence AskForCellularDataPermission();

  std::string assetPackName;
  std::int64_t assetPackSize = 0;
  bool isSingleAssetBundlePack = true;
  engine::Packs::Request assetBundleRequest, assetPackRequest;
  bool isAssetPackSizeValid = false, isCellularConfirmationActive = false, didApproveCellularData = false;
  /// Counts the requests: an answer to an earlier one is of no interest.
  int request_ = 0;
};
