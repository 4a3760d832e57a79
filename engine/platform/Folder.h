#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// How a file is written. `lasting` waits until the disk has it; otherwise it gets there in the background,
/// and a kill doesn't harm it either. What was there before can stay, as "….previous".
struct Manner {
  bool lasting = true, keepsOld = false;
};

/// A folder of the device whose files go by plain names: the game's private data, or its cache. A name that
/// is empty, "." or "..", or that holds a slash, a backslash or a zero character is refused. Files are
/// written whole, and the disk has them before they take the old ones' place, so that neither a full disk nor
/// a kill nor a power cut can destroy what was there. A folder that stands in the place of a file gives way
/// to it, as "….damaged".
class Folder {
 public:
  /// Makes the folder when it is missing.
  explicit Folder(std::string path);

  const std::string& path() const { return path_; }
  static bool isName(std::string_view name);
  /// The file's full path, for those who hand it to another program; empty for a refused name.
  std::string pathOf(std::string_view name) const;

  bool exists(std::string_view name) const;
  std::vector<std::string> names() const;
  std::optional<std::string> read(std::string_view name) const;
  /// False, with the old file untouched, when there is no room for it.
  [[nodiscard]] bool write(std::string_view name, std::string_view content, Manner manner = {}) const;
  /// Waits until the disk has everything.
  void finish() const;
  /// Replaces what has the new name.
  [[nodiscard]] bool move(std::string_view from, std::string_view to) const;
  bool remove(std::string_view name) const;
  /// A folder within this one.
  Folder folder(std::string_view name) const;

 private:
  std::string path_;
};

/// Moves a finished file over another, once the disk has it.
bool moveLasting(const std::string& from, const std::string& to);

const Folder& dataFolder();
const Folder& cacheFolder();

}  // namespace engine
