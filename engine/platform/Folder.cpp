#include "engine/platform/Folder.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>
#include <system_error>
#include <thread>
#include <utility>

#include "engine/object/Log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

/// An open file that is closed again whatever happens.
class OpenFile {
 public:
  OpenFile(const char* path, int flags) : handle_(::open(path, flags | O_CLOEXEC, 0600)) {}
  ~OpenFile() { close(); }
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

/// Keeps a file open until the one that takes its name is written. A file without a name has its room on the
/// disk until it is closed, and giving that back takes longer than all the rest: it is left to another
/// thread, unless the disk is behind already.
class Replaced {
 public:
  explicit Replaced(const std::string& path) : file_(std::make_shared<OpenFile>(path.c_str(), O_RDONLY)) {}
  ~Replaced() {
    static std::atomic<int> closing = 0;
    if (!file_->isOpen() || closing >= 4) return;
    ++closing;
    try {
      std::thread([file = std::move(file_)]() mutable {
        file.reset();
        --closing;
      }).detach();
    } catch (const std::system_error&) {
      --closing;
    }
  }

 private:
  std::shared_ptr<OpenFile> file_;
};

/// Gives the old file another name; it keeps its own until the new one takes it.
void keepOld(const std::string& path, const std::string& kept) {
  ::unlink(kept.c_str());
  // Not every file system knows second names.
  if (::link(path.c_str(), kept.c_str()) != 0) ::rename(path.c_str(), kept.c_str());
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

Folder::Folder(std::string path) : path_(std::move(path)) {
  std::error_code failure;
  fs::create_directories(path_, failure);
  if (failure) log::error("can't make the folder ", path_, ": ", failure.message());
}

bool Folder::isName(std::string_view name) {
  return !name.empty() && name != "." && name != ".." &&
         name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

std::string Folder::pathOf(std::string_view name) const {
  return isName(name) ? path_ + "/" + std::string(name) : std::string();
}

bool Folder::exists(std::string_view name) const {
  std::error_code failure;
  return isName(name) && fs::is_regular_file(pathOf(name), failure);
}

std::vector<std::string> Folder::names() const {
  std::vector<std::string> names;
  std::error_code failure;
  for (const auto& entry : fs::directory_iterator(path_, failure))
    if (entry.is_regular_file(failure)) names.push_back(entry.path().filename().string());
  return names;
}

std::optional<std::string> Folder::read(std::string_view name) const {
  if (!exists(name)) return std::nullopt;
  std::ifstream in(pathOf(name), std::ios::binary);
  std::string content{std::istreambuf_iterator<char>(in), {}};
  if (!in.is_open() || in.bad()) return std::nullopt;
  return content;
}

bool Folder::write(std::string_view name, std::string_view content, bool lasting,
                   std::string_view nameOfOld) const {
  const std::string path = pathOf(name);
  if (path.empty()) {
    log::error("no file can be called \"", name, "\"");
    return false;
  }
  const std::string beside = path + ".writing", kept = pathOf(nameOfOld);
  for (const std::string& file : {path, beside, kept}) clearWay(file);
  const Replaced old(kept.empty() ? path : kept);
  OpenFile file(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC);
  const bool written = file.isOpen() && file.write(content) && (!lasting || file.flush()) && file.close();
  if (written && !kept.empty() && exists(name)) keepOld(path, kept);
  if (!written || ::rename(beside.c_str(), path.c_str()) != 0) {
    log::error("can't write ", path, ": ", std::strerror(errno));
    ::unlink(beside.c_str());
    return false;
  }
  if (lasting) OpenFile(path_.c_str(), O_RDONLY | O_DIRECTORY).flush();
  return true;
}

void Folder::flush(std::string_view name) const {
  if (!exists(name)) return;
  OpenFile(pathOf(name).c_str(), O_RDONLY).flush();
  OpenFile(path_.c_str(), O_RDONLY | O_DIRECTORY).flush();
}

bool Folder::move(std::string_view from, std::string_view to) const {
  if (!isName(from) || !isName(to)) return false;
  clearWay(pathOf(to));
  return ::rename(pathOf(from).c_str(), pathOf(to).c_str()) == 0;
}

bool Folder::remove(std::string_view name) const {
  return isName(name) && ::unlink(pathOf(name).c_str()) == 0;
}

bool moveLasting(const std::string& from, const std::string& to) {
  return OpenFile(from.c_str(), O_RDONLY).flush() && ::rename(from.c_str(), to.c_str()) == 0;
}

Folder Folder::folder(std::string_view name) const {
  if (!isName(name)) throw std::invalid_argument("no folder can be called \"" + std::string(name) + "\"");
  return Folder(pathOf(name));
}

}  // namespace engine
