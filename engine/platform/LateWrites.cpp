#include "engine/platform/LateWrites.h"

#include <fcntl.h>
#include <pthread.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <system_error>
#include <thread>
#include <utility>

#include "engine/object/Log.h"
#include "engine/platform/Cipher.h"
#include "engine/platform/Wording.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

/// An open file that is closed again whatever happens. Nothing waits for whoever is at the other end of a
/// pipe.
class OpenFile {
 public:
  OpenFile(const std::string& path, int flags)
      : handle_(::open(path.c_str(), flags | O_CLOEXEC | O_NONBLOCK, 0600)) {}
  ~OpenFile() { close(); }
  OpenFile(const OpenFile&) = delete;
  bool isOpen() const { return handle_ >= 0; }
  bool write(std::string_view content) const {
    while (!content.empty()) {
      const ssize_t count = ::write(handle_, content.data(), content.size());
      if (count < 0 && errno == EINTR) continue;
      if (count <= 0) return false;
      content.remove_prefix(static_cast<std::size_t>(count));
    }
    return true;
  }
  bool flush() const { return ::fsync(handle_) == 0; }
  bool close() {
    const int handle = std::exchange(handle_, -1);
    return handle < 0 || ::close(handle) == 0;
  }

 private:
  int handle_;
};

/// "child.xml" waits as "child.xml.00000012.0123456789abcdef.writing", or ".keeping" when the old one stays.
constexpr std::string_view replaces = ".writing", keeps = ".keeping";
constexpr std::size_t digitsOfNumber = 8, digitsOfSum = 16,
                      endLength = 1 + digitsOfNumber + 1 + digitsOfSum + replaces.size();

std::string sumOf(std::string_view content) { return sha256(content).substr(0, digitsOfSum); }

std::string temporaryFor(const std::string& path, unsigned number, std::string_view sum, bool keepsOld) {
  std::string digits = std::to_string(number);
  digits.insert(0, digitsOfNumber - std::min(digits.size(), digitsOfNumber), '0');
  return path + "." + digits + "." + std::string(sum) + std::string(keepsOld ? keeps : replaces);
}

/// What lies there under its name, perhaps a link or a pipe, is never written to.
bool writeNew(const std::string& path, std::string_view content) {
  ::unlink(path.c_str());
  OpenFile file(path, O_WRONLY | O_CREAT | O_EXCL);
  if (!file.isOpen()) return false;
  if (file.write(content) && file.close()) return true;
  const int reason = errno;
  ::unlink(path.c_str());
  errno = reason;
  return false;
}

std::string contentOf(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

bool isFile(const std::string& path) {
  std::error_code failure;
  return fs::is_regular_file(path, failure);
}

/// A folder that has got the name of a file would keep it from being written for good. It is moved aside,
/// since somebody may look for what it holds.
void clearWay(const std::string& path) {
  std::error_code failure;
  if (fs::symlink_status(path, failure).type() != fs::file_type::directory) return;
  log::warning("a folder stands in the place of the file ", path);
  if (fs::remove(path, failure)) return;
  fs::remove_all(path + ".damaged", failure);
  fs::rename(path, path + ".damaged", failure);
}

}  // namespace

bool flushToDisk(const std::string& path) { return OpenFile(path, O_RDONLY).flush(); }

bool LateWrites::isTemporary(std::string_view name) {
  return name.ends_with(replaces) || name.ends_with(keeps);
}

/// Never destroyed: the thread may outlive everything else.
LateWrites& LateWrites::all() {
  static auto& one = *new LateWrites;
  return one;
}

LateWrites::LateWrites() {
  // A process that splits off has no such thread, and what is on its way stays the other's.
  pthread_atfork([] { all().mutex_.lock(); }, [] { all().mutex_.unlock(); },
                 [] {
                   all().waiting_.clear();
                   all().isServing_ = false;
                   all().mutex_.unlock();
                 });
}

bool LateWrites::write(const std::string& path, std::string_view content, bool keepsOld) {
  const std::string sum = sumOf(content);
  const std::lock_guard lock(mutex_);
  auto file = std::make_shared<File>(path, std::string(content), temporaryFor(path, ++count_, sum, keepsOld),
                                     keepsOld);
  if (!writeNew(file->temporary, content)) {
    // Once: a game on a full disk tries again with every step.
    if (refused_.insert(path).second) log::error("can't write ", path, ": ", std::strerror(errno));
    return false;
  }
  refused_.erase(path);
  push(std::move(file));
  return true;
}

void LateWrites::push(std::shared_ptr<File> file) {
  // Where the old one stays, the first that waits becomes it; those in between are of no use any more.
  const std::shared_ptr<File> first = file->keepsOld ? waitingFor(file->path, true) : nullptr;
  drop(file->path, first);
  waiting_.push_back(std::move(file));
  if (std::exchange(isServing_, true)) return;
  try {
    std::thread([this] { serve(); }).detach();
  } catch (const std::system_error&) {
    isServing_ = false;  // the next one tries again
  }
}

bool LateWrites::drop(const std::string& path, const std::shared_ptr<File>& except) {
  return std::erase_if(waiting_, [&](const std::shared_ptr<File>& file) {
           return file->path == path && file != except && (::unlink(file->temporary.c_str()), true);
         }) > 0;
}

void LateWrites::serve() {
  std::unique_lock lock(mutex_);
  while (!waiting_.empty()) {
    const std::shared_ptr<File> file = waiting_.front();
    const std::string temporary = file->temporary,
                      replaced = file->path + std::string(file->keepsOld ? previous : "");
    lock.unlock();
    const bool isConfirmed = flushToDisk(temporary);
    {
      // A file without a name has its room until it is closed. Giving that back takes longer than all the
      // rest, so it comes when nobody waits any more.
      const OpenFile old(replaced, O_RDONLY);
      lock.lock();
      // Something newer may have come, or the file been moved.
      if (waiting_.empty() || waiting_.front() != file) continue;
      // If the disk fails, the one before it isn't lost yet.
      if (!isConfirmed) log::warning("the disk doesn't confirm ", temporary);
      land(*file);
      waiting_.pop_front();
      lock.unlock();
    }
    flushToDisk(fs::path(temporary).parent_path());
    lock.lock();
  }
  isServing_ = false;
  idle_.notify_all();
}

void LateWrites::land(const File& file) {
  clearWay(file.path);
  if (const std::string kept = file.path + std::string(previous); file.keepsOld && isFile(file.path)) {
    clearWay(kept);
    ::unlink(kept.c_str());
    // The old file has both names until the new one takes its own; not every file system knows that.
    if (::link(file.path.c_str(), kept.c_str()) != 0) ::rename(file.path.c_str(), kept.c_str());
  }
  if (::rename(file.temporary.c_str(), file.path.c_str()) != 0)
    log::error("can't write ", file.path, ": ", std::strerror(errno));
}

std::optional<std::string> LateWrites::content(const std::string& path) {
  const std::lock_guard lock(mutex_);
  const std::shared_ptr<File> file = waitingFor(path);
  return file ? std::optional(file->content) : std::nullopt;
}

std::vector<std::string> LateWrites::pathsIn(const std::string& folder) {
  std::vector<std::string> paths;
  const std::lock_guard lock(mutex_);
  for (const auto& file : waiting_)
    if (fs::path(file->path).parent_path() == folder) paths.push_back(file->path);
  return paths;
}

std::shared_ptr<LateWrites::File> LateWrites::waitingFor(const std::string& path, bool first) const {
  std::shared_ptr<File> found;
  for (const auto& file : waiting_)
    if (file->path == path && !(first && found)) found = file;
  return found;
}

bool LateWrites::move(const std::string& from, const std::string& to) {
  const std::lock_guard lock(mutex_);
  // What is on its way arrives under the old name first. Then one step moves all, and a kill finds it done or
  // not begun.
  std::erase_if(waiting_, [&](const std::shared_ptr<File>& file) {
    if (file->path != from) return false;
    flushToDisk(file->temporary);
    land(*file);
    return true;
  });
  clearWay(to);
  if (::rename(from.c_str(), to.c_str()) != 0) return false;
  drop(to);
  return true;
}

bool LateWrites::remove(const std::string& path) {
  const std::lock_guard lock(mutex_);
  // Nor does it come back as the one before another.
  for (const auto& file : waiting_)
    if (file->keepsOld && file->path + std::string(previous) == path) file->keepsOld = false;
  const bool wasWaiting = drop(path);
  return ::unlink(path.c_str()) == 0 || wasWaiting;
}

void LateWrites::goOn(const std::string& folder) {
  std::map<unsigned, File> left;
  std::error_code failure;
  const std::lock_guard lock(mutex_);
  for (const auto& entry : fs::directory_iterator(folder, failure)) {
    const std::string temporary = entry.path();
    const auto isOurs = [&temporary](const auto& file) { return file->temporary == temporary; };
    if (!isTemporary(temporary) || !entry.is_regular_file(failure) ||
        std::any_of(waiting_.begin(), waiting_.end(), isOurs))
      continue;
    const std::size_t end = temporary.size() - std::min(temporary.size(), endLength);
    const int number = wholeNumber(temporary.substr(end + 1, digitsOfNumber), 0);
    File file{temporary.substr(0, end), contentOf(temporary), temporary, temporary.ends_with(keeps)};
    if (temporaryFor(file.path, static_cast<unsigned>(number), sumOf(file.content), file.keepsOld) ==
        temporary)
      left[static_cast<unsigned>(number)] = std::move(file);
    else
      ::unlink(temporary.c_str());
  }
  for (auto& [number, file] : left) {
    count_ = std::max(count_, number);
    push(std::make_shared<File>(std::move(file)));
  }
}

void LateWrites::finish() {
  std::unique_lock lock(mutex_);
  idle_.wait(lock, [this] { return !isServing_; });
}

}  // namespace engine
