#pragma once

#include <condition_variable>
#include <list>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The files of all folders that are on their way to the disk. Each is written at once, whole, under a
/// temporary name that tells the sum of its content. A thread has the disk confirm it, and only then gives it
/// its place. So no frame waits for the disk; a kill loses nothing, since the next start goes on with
/// whatever is whole; and a power cut leaves the old file or the new one.
///
/// Folder is made of it: nobody else needs to know.
class LateWrites {
 public:
  static LateWrites& all();
  /// What stands behind the name of the file that was there before.
  static constexpr std::string_view previous = ".previous";
  /// Is it the name of a file on its way?
  static bool isTemporary(std::string_view name);

  /// False, with everything as it was, when the file can't be written. What was there before can stay, as
  /// "….previous".
  bool write(const std::string& path, std::string_view content, bool keepsOld);
  /// None when nothing is on its way to that place.
  std::optional<std::string> content(const std::string& path);
  std::vector<std::string> pathsIn(const std::string& folder);
  // Both also for what is on the disk already
  bool move(const std::string& from, const std::string& to);
  bool remove(const std::string& path);
  /// Takes up what a kill has left in a folder.
  void goOn(const std::string& folder);
  /// Waits until the disk has everything.
  void finish();

 private:
  struct File {
    std::string path, content, temporary;
    bool keepsOld;
  };
  LateWrites();
  /// The newest, unless it is to be the first.
  std::shared_ptr<File> waitingFor(const std::string& path, bool first = false) const;
  void push(std::shared_ptr<File> file);
  bool drop(const std::string& path, const std::shared_ptr<File>& except = nullptr);
  void serve();
  static void land(const File& file);

  std::mutex mutex_;
  std::condition_variable idle_;
  std::list<std::shared_ptr<File>> waiting_;
  std::set<std::string> refused_;  // by the disk, the last time
  unsigned count_ = 0;
  bool isServing_ = false;
};

/// Waits until the disk has the file or folder as it is now.
bool flushToDisk(const std::string& path);

}  // namespace engine
