#include "engine/platform/BundleCache.h"

#include <algorithm>
#include <filesystem>

#include "engine/platform/Cipher.h"
#include "engine/platform/Folder.h"
#include "engine/time/Tasks.h"

namespace engine {

namespace fs = std::filesystem;

std::string_view print(PackError error) {
  switch (error) {
    case PackError::None:
      return "no error";
    case PackError::UnknownPack:
      return "unknown pack";
    case PackError::NetworkUnavailable:
      return "network unavailable";
    case PackError::NoStorage:
      return "not enough storage";
    case PackError::Damaged:
      return "damaged pack";
    case PackError::Refused:
      return "refused by the server";
    case PackError::TooLarge:
      return "too large";
    case PackError::TooNew:
      return "too new for this game";
    case PackError::Unwanted:
      return "no mobile data for it";
  }
  return "unknown error";
}

PackError errorOf(const HttpAnswer& answer) {
  if (answer.ok()) return PackError::None;
  if (answer.refused) return PackError::Refused;
  if (answer.tooLarge) return PackError::TooLarge;
  return answer.connectionFailed ? PackError::NetworkUnavailable : PackError::NoStorage;
}

namespace {

constexpr const char* archiveName = "bundle.pack";
constexpr const char* partEnding = ".part";

/// A file where a folder should be, or the other way round, would keep the archive away for good. Nothing of
/// the kind is worth keeping here.
void clearWay(const fs::path& archive) {
  std::error_code failure;
  if (fs::is_directory(archive, failure)) fs::remove_all(archive, failure);
  const fs::path version = archive.parent_path();
  for (const fs::path& folder : {version.parent_path(), version})
    if (!fs::is_directory(folder, failure)) fs::remove(folder, failure);
}

/// Moves an archive to its place when it is what its version says, and lasts there.
PackError accept(const std::string& part, const std::string& place, const std::string& version) {
  const std::string archive = place + "/" + archiveName;
  std::error_code failure;
  PackError error = PackError::None;
  if (!sha256OfFile(part).starts_with(version)) {
    error = PackError::Damaged;
  } else {
    clearWay(archive);
    fs::create_directories(place, failure);
    if (failure || !moveLasting(part, archive)) error = PackError::NoStorage;
  }
  if (error != PackError::None) fs::remove(part, failure);
  return error;
}

PackError copy(const std::string& from, const std::string& to, std::int64_t size) {
  std::error_code failure;
  if (!fs::is_regular_file(from, failure)) return PackError::UnknownPack;
  if (static_cast<std::int64_t>(fs::file_size(from, failure)) > size) return PackError::TooLarge;
  if (fs::copy_file(from, to, fs::copy_options::overwrite_existing, failure)) return PackError::None;
  fs::remove(to, failure);
  return PackError::NoStorage;
}

}  // namespace

bool BundleCache::isName(std::string_view name) {
  const auto fits = [](char c) { return (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '_'; };
  return !name.empty() && std::all_of(name.begin(), name.end(), fits);
}

bool BundleCache::isVersion(std::string_view version) {
  return version.size() == 32 && version.find_first_not_of("0123456789abcdef") == version.npos;
}

std::string BundleCache::place(std::string_view name, std::string_view version) const {
  return folder_ + "/" + std::string(name) + "/" + std::string(version);
}

std::string BundleCache::placeOf(std::string_view name, std::string_view version) const {
  return place(name, version) + "/" + archiveName;
}

std::string BundleCache::file(std::string_view name, std::string_view version) const {
  if (!isName(name) || !isVersion(version)) return {};
  std::string path = placeOf(name, version);
  std::error_code failure;
  return fs::is_regular_file(path, failure) ? path : std::string();
}

std::string BundleCache::version(std::string_view name) const {
  std::error_code failure;
  if (isName(name))
    for (const auto& entry : fs::directory_iterator(folder_ + "/" + std::string(name), failure))
      if (const std::string found = entry.path().filename(); has(name, found)) return found;
  return {};
}

void BundleCache::remove(std::string_view name, std::string_view version) {
  std::error_code failure;
  if (isName(name) && isVersion(version)) fs::remove_all(place(name, version), failure);
}

void BundleCache::keepOnly(std::string_view name, std::string_view version) {
  std::vector<std::string> others;
  std::error_code failure;
  if (isName(name))
    for (const auto& entry : fs::directory_iterator(folder_ + "/" + std::string(name), failure))
      if (entry.path().filename() != version) others.push_back(entry.path().filename());
  for (const std::string& other : others) remove(name, other);
}

/// Where an archive is written until it is whole. What is left of other versions is of no use any more.
std::string BundleCache::takePart(const std::string& name, const std::string& version) {
  const std::string begin = folder_ + "/" + name + "-";
  std::string part = begin + version + partEnding;
  // Two who fetch the same must not write to one file.
  while (!parts_.insert(part).second) part += partEnding;
  std::error_code failure;
  // Each time: who makes room on the disk may delete it while the game runs.
  fs::create_directories(folder_, failure);
  std::vector<fs::path> left;
  for (const auto& entry : fs::directory_iterator(folder_, failure))
    if (entry.path().string().starts_with(begin) && !parts_.contains(entry.path())) left.push_back(entry);
  for (const fs::path& old : left) fs::remove_all(old, failure);
  // Only what was begun here is gone on with, not written into a link or a pipe that lies there.
  if (fs::symlink_status(part, failure).type() != fs::file_type::regular) fs::remove_all(part, failure);
  return part;
}

Http::Transfer BundleCache::fetch(const std::string& from, const std::string& name,
                                  const std::string& version, std::int64_t size, Action<PackError> wanted) {
  if (!isName(name) || !isVersion(version)) {
    tasks().later([wanted = std::move(wanted)] { wanted(PackError::UnknownPack); });
    return nullptr;
  }
  const std::string part = takePart(name, version);
  const Action<PackError> then = unowned([this, part, wanted = std::move(wanted)](PackError error) {
    parts_.erase(part);
    wanted(error);
  });
  const auto check = [part, version, place = place(name, version)] { return accept(part, place, version); };
  if (!from.starts_with("https://")) {
    const auto work = [from, part, size, check] {
      const PackError error = copy(from, part, size);
      return error == PackError::None ? check() : error;
    };
    tasks().run(work, then);
    return nullptr;
  }
  return http().resume(from, part, size, unowned([check, then](const HttpAnswer& answer) {
                         if (const PackError error = errorOf(answer); error != PackError::None)
                           then(error);
                         else
                           tasks().run(check, then);
                       }));
}

}  // namespace engine
