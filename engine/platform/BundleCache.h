#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>

#include "engine/platform/Http.h"

namespace engine {

enum class PackError {
  None,
  UnknownPack,
  NetworkUnavailable,
  NoStorage,
  Damaged,
  Refused,   // by the server
  TooLarge,  // more than its source said
  TooNew,    // made for a later version of the game
  Unwanted   // nobody wants to pay mobile data for it
};
/// For the log.
std::string_view print(PackError error);
/// How it went with what was asked of a server.
PackError errorOf(const HttpAnswer& answer);

/// Archives of content that came from outside, by name and version: a 128-bit hash, which is the first half
/// of the archive's SHA-256 in hexadecimal digits. They lie at FOLDER/NAME/VERSION/bundle.pack, and only a
/// whole archive with the right hash gets there. What a cut line or the program's end left of one lies at
/// FOLDER/NAME-VERSION.part, and is gone on with.
class BundleCache {
 public:
  explicit BundleCache(std::string folder) : folder_(std::move(folder)) {}

  /// Small letters, digits and "_": nothing else becomes a path.
  static bool isName(std::string_view name);
  static bool isVersion(std::string_view version);

  bool has(std::string_view name, std::string_view version) const { return !file(name, version).empty(); }
  /// One that is here of this bundle; empty when there is none.
  std::string version(std::string_view name) const;
  /// Where the archive is, or would be.
  std::string placeOf(std::string_view name, std::string_view version) const;
  /// The archive; empty when it isn't here.
  std::string file(std::string_view name, std::string_view version) const;
  /// Brings an archive from an HTTPS address or a path on this device. The transfer shows its progress; there
  /// is none for a path. More than `size` bytes are refused.
  Http::Transfer fetch(const std::string& from, const std::string& name, const std::string& version,
                       std::int64_t size, Action<PackError> then);
  /// For an archive that can't be read after all.
  void remove(std::string_view name, std::string_view version);
  /// Removes all other versions. Not while one of them is loaded.
  void keepOnly(std::string_view name, std::string_view version);

  const std::string& folder() const { return folder_; }

 private:
  std::string place(std::string_view name, std::string_view version) const;
  std::string takePart(const std::string& name, const std::string& version);

  std::string folder_;
  /// The parts that are being written.
  std::set<std::string> parts_;
};

}  // namespace engine
