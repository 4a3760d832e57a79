#include "core/startup/GameAssetReference.h"

#include <fstream>

engine::Bytes GameAssetReference::read() const {
  if (assetBundle) return assetBundle->read(assetName);
  engine::Bytes bytes(static_cast<std::size_t>(assetSize));
  std::ifstream file(assetLocation, std::ios::binary);
  file.seekg(assetOffset);
  if (!file.read(reinterpret_cast<char*>(bytes.data()), assetSize))
    throw engine::DataError("can't read " + assetName + " in " + assetLocation);
  return bytes;
}
