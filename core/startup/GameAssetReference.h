#pragma once

#include <cstdint>

#include "core/Engine.h"

/// One asset that is to be loaded: it lies in a bundle, or is a piece of a file.
class GameAssetReference {
 public:
  GameAssetReference(std::string assetName, std::string assetLocation,
                     std::shared_ptr<const engine::Bundle> assetBundle, std::int64_t assetSize,
                     std::int64_t assetOffset)
      : assetName(std::move(assetName)),
        assetLocation(std::move(assetLocation)),
        assetBundle(std::move(assetBundle)),
        assetSize(assetSize),
        assetOffset(assetOffset) {}

  /// As its bundle names the file.
  const std::string& AssetName() const { return assetName; }
  /// The file that holds it; empty when it is in a bundle.
  const std::string& AssetLocation() const { return assetLocation; }
  const std::shared_ptr<const engine::Bundle>& AssetBundle() const { return assetBundle; }
  std::int64_t AssetSize() const { return assetSize; }
  std::int64_t AssetOffset() const { return assetOffset; }

  /// What it holds; throws when that can't be read. From any thread.
  engine::Bytes read() const;

 private:
  std::string assetName, assetLocation;
  std::shared_ptr<const engine::Bundle> assetBundle;
  std::int64_t assetSize, assetOffset;
};
