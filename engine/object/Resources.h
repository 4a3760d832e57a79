#pragma once

#include <cstddef>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/object/DataError.h"
#include "engine/object/Ref.h"

struct PHYSFS_File;

namespace engine {

using Bytes = std::vector<std::byte>;

/// One line of a bundle's index: what the asset builder says of an asset. `details` are for the kind's own
/// loader.
struct AssetEntry {
  std::string kind;
  std::string name;
  std::string file;
  std::vector<std::string> details;
};

/// A file of a bundle that stays on the disk and is read bit by bit, on any thread.
class BundleFile {
 public:
  ~BundleFile();
  std::size_t size() const { return size_; }
  /// Copies what stands from `place` on, and returns how much there was.
  std::size_t read(std::size_t place, std::span<std::byte> to) const;

 private:
  friend class Bundle;
  /// Holds on to the folder or archive that it lies in.
  BundleFile(std::shared_ptr<const void> folder, const std::string& path);
  std::shared_ptr<const void> folder_;
  PHYSFS_File* file_;
  std::size_t size_ = 0;
  mutable std::mutex mutex_;
};

/// How long an asset stays loaded once it has been asked for: while somebody uses it, until `releaseUnused`
/// finds that nobody does, or for good.
enum class Kept { WhileUsed, UntilReleased, ForGood };

/// A named set of assets: the built-in resources, or a pack that was delivered. Assets are found in its index
/// by kind and exact name (any text), never as a path on disk. What is missing, broken or of another kind
/// reads as none.
class Bundle {
 public:
  /// `folder` holds the files, loose or as an archive; failure throws DataError.
  Bundle(std::string name, const std::string& folder);
  ~Bundle();

  const std::string& name() const { return name_; }
  bool has(std::string_view kind, std::string_view name) const { return entry(kind, name) != nullptr; }
  const AssetEntry* entry(std::string_view kind, std::string_view name) const;
  std::vector<const AssetEntry*> entries(std::string_view kind) const;
  std::vector<const AssetEntry*> entries() const;
  /// A file of the bundle, as the index names it; throws DataError when it can't be read.
  Bytes read(const std::string& file) const;
  /// The same for what is too large to be read at once.
  std::shared_ptr<const BundleFile> open(const std::string& file) const;

  template <class T>
  Asset<T> load(std::string_view name) const;

 private:
  friend void releaseUnused();
  struct Mount;
  struct Loaded {
    std::shared_ptr<const void> asset;
    Kept kept;
  };

  std::shared_ptr<const void> loadWith(
      std::string_view kind, std::string_view name, Kept kept,
      const std::function<std::shared_ptr<const void>(const AssetEntry&)>& load) const;
  /// True when there was something to let go of.
  bool release() const;
  void readIndex();

  std::string name_;
  std::shared_ptr<const Mount> mount_;
  std::map<std::string, AssetEntry, std::less<>> entries_;  // by "kind name"
  // Either way each is loaded once.
  mutable std::unordered_map<std::string, std::weak_ptr<const void>> used_;
  mutable std::unordered_map<std::string, Loaded> kept_;
};

/// Lets go of all templates and records, in all bundles, that nobody holds: with them go the pictures and
/// sounds that only they used. Whoever will need one again soon keeps the Asset.
void releaseUnused();

/// How a kind of asset is loaded; stands beside the asset's class.
///   static constexpr std::string_view kind = "picture";
///   static constexpr Kept kept = Kept::WhileUsed;
///   static std::shared_ptr<const T> load(const Bundle& bundle, const AssetEntry& entry);
/// Broken data is thrown.
template <class T>
struct AssetLoader;

template <class T>
Asset<T> Bundle::load(std::string_view name) const {
  using Loader = AssetLoader<T>;
  return std::static_pointer_cast<const T>(loadWith(
      Loader::kind, name, Loader::kept,
      [this](const AssetEntry& entry) -> std::shared_ptr<const void> { return Loader::load(*this, entry); }));
}

/// The built-in resources.
const Bundle& resources();

/// Plain assets: a text or bytes, as the file holds them.
struct TextAsset {
  std::string text;
};
struct BytesAsset {
  Bytes bytes;
};
template <>
struct AssetLoader<TextAsset> {
  static constexpr std::string_view kind = "text";
  static constexpr Kept kept = Kept::WhileUsed;
  static std::shared_ptr<const TextAsset> load(const Bundle& bundle, const AssetEntry& entry);
};
template <>
struct AssetLoader<BytesAsset> {
  static constexpr std::string_view kind = "bytes";
  static constexpr Kept kept = Kept::WhileUsed;
  static std::shared_ptr<const BytesAsset> load(const Bundle& bundle, const AssetEntry& entry);
};

}  // namespace engine
