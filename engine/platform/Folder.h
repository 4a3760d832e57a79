#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A folder of the device whose files go by plain names: the game's private data, or its cache. A name that
/// is empty, "." or "..", or that holds a slash, a backslash or a zero character is refused. Files are
/// written whole, so that neither a full disk nor a kill can destroy what was there. A folder that stands in
/// the place of a file gives way to it, as "….damaged".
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
  /// `lasting` waits until the disk has it, so that it outlives a power cut too. What was there before can
  /// stay under a name of its own.
  [[nodiscard]] bool write(std::string_view name, std::string_view content, bool lasting = true,
                           std::string_view nameOfOld = {}) const;
  /// Waits until the disk has the file as it is now.
  void flush(std::string_view name) const;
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
