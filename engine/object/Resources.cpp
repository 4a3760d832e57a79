/*
 * Opens folders and archives through PhysicsFS, looks assets up in their index and keeps what has
 * been loaded. A Bundle mounts its folder, reads index.tsv into its entries and then joins a set
 * of all bundles, which releaseUnused walks. Loading goes from the caches to the index entry to
 * the kind's loader, which can read the file back through the bundle. Mounts are counted across
 * bundles under one mutex, and an open BundleFile holds its mount, so a file can outlive the
 * bundle it came from.
 */
#include "engine/object/Resources.h"

#include <physfs.h>
#include <sys/stat.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/object/ArchiveFile.h"
#include "engine/object/Log.h"

namespace engine {

namespace {

// A kind or name from the index holds no tab, since tabs part its cells, so different pairs give
// different keys. One kind's entries also stand side by side in the sorted map.
std::string key(std::string_view kind, std::string_view name) {
  return std::string(kind) + '\t' + std::string(name);
}

std::string failure() { return PHYSFS_getErrorByCode(PHYSFS_getLastErrorCode()); }

void startPhysfs() {
  static const bool started = PHYSFS_init(nullptr) != 0;
  if (!started) throw DataError("the file archives can't be opened");
}

std::string textOf(const Bytes& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

/// Never destroyed: a bundle that the game keeps for good goes after everything else.
std::set<const Bundle*>& bundles() {
  static auto& all = *new std::set<const Bundle*>;
  return all;
}

}  // namespace

/// A folder or archive that is open. PhysicsFS mounts each only once, however many ask for it.
struct Bundle::Mount {
  explicit Mount(const std::string& path) : name(nameOf(path)) {
    const std::lock_guard lock(mutex());
    Users& known = users()[name];
    if (known.count == 0) {
      static int made = 0;
      // A point of its own, such as bundle1, keeps files with equal names in two archives apart. A
      // failed mount takes its record out again.
      known.point = "bundle" + std::to_string(++made);
      if (!mount(path, known.point)) {
        users().erase(name);
        throw DataError(failure());
      }
    }
    ++known.count;
    point = known.point;
    // Pictures, sounds and texts get no smaller than this by packing.
    std::error_code isFolder;
    // An archive of 1 MiB allows 1 + 20 = 21 MiB. A large one is still held to 256 MiB, as is
    // whatever gives no file size.
    if (const std::uintmax_t packed = std::filesystem::file_size(path, isFolder); !isFolder)
      largest = std::min<std::uintmax_t>(largest, (1 << 20) + 20 * packed);
  }
  ~Mount() {
    const std::lock_guard lock(mutex());
    if (--users()[name].count > 0) return;
    PHYSFS_unmount(name.c_str());
    users().erase(name);
  }
  Mount(const Mount&) = delete;

  std::string name, point;
  /// No file that is read at once is larger, unpacked; what says so is a broken archive. Nothing is allocated
  /// for it then.
  std::size_t largest = 1 << 28;

 private:
  /// By which PhysicsFS knows it. An archive that has taken the place of a damaged one is another one, also
  /// while somebody still reads that.
  static std::string nameOf(const std::string& path) {
    struct stat file {};
    const bool isArchive = ::stat(path.c_str(), &file) == 0 && S_ISREG(file.st_mode);
    return isArchive ? path + " " + std::to_string(file.st_ino) : path;
  }
  bool mount(const std::string& path, const std::string& at) const {
    std::error_code none;
    if (std::filesystem::is_directory(path, none)) return PHYSFS_mount(path.c_str(), at.c_str(), 1);
    PHYSFS_Io* archive = openArchive(path);
    if (archive && PHYSFS_mountIo(archive, name.c_str(), at.c_str(), 1)) return true;
    // When mounting fails the archive still belongs to this method, so it is destroyed here. With
    // no archive, an error is set for the constructor to report.
    if (archive)
      archive->destroy(archive);
    else
      PHYSFS_setErrorCode(PHYSFS_ERR_NOT_FOUND);
    return false;
  }
  struct Users {
    std::string point;
    int count = 0;
  };
  // A file may be closed, and its folder with it, on another thread.
  static std::mutex& mutex() {
    static auto& one = *new std::mutex;
    return one;
  }
  static std::map<std::string, Users>& users() {
    static auto& all = *new std::map<std::string, Users>;
    return all;
  }
};

Bundle::Bundle(std::string name, const std::string& folder) : name_(std::move(name)) {
  startPhysfs();
  try {
    mount_ = std::make_shared<Mount>(folder);
  } catch (const DataError& reason) {
    throw DataError("no bundle " + name_ + ": " + reason.what());
  }
  readIndex();
  // Last, because a constructor that throws runs no destructor: a bundle without a readable index
  // would otherwise leave its pointer in the set.
  bundles().insert(this);
}

Bundle::~Bundle() { bundles().erase(this); }

void Bundle::readIndex() {
  const std::string index = textOf(read("index.tsv"));
  std::size_t line = 0;
  while (line < index.size()) {
    const std::size_t end = std::min(index.find('\n', line), index.size());
    std::vector<std::string> cells;
    for (std::size_t at = line; at <= end;) {
      const std::size_t tab = std::min(index.find('\t', at), end);
      cells.push_back(index.substr(at, tab - at));
      at = tab + 1;
    }
    line = end + 1;
    // Kind, name and file are required; further cells become the details. Shorter lines, empty
    // ones too, are passed over. When a kind and name come twice, emplace keeps the first.
    if (cells.size() < 3) continue;
    AssetEntry entry{cells[0], cells[1], cells[2], {cells.begin() + 3, cells.end()}};
    entries_.emplace(key(entry.kind, entry.name), std::move(entry));
  }
}

const AssetEntry* Bundle::entry(std::string_view kind, std::string_view name) const {
  const auto found = entries_.find(key(kind, name));
  return found == entries_.end() ? nullptr : &found->second;
}

std::vector<const AssetEntry*> Bundle::entries(std::string_view kind) const {
  std::vector<const AssetEntry*> list;
  // For the kind "text" the walk starts at "text" and a tab, which sorts before every longer key
  // of that kind, and ends at the first entry of another.
  for (auto at = entries_.lower_bound(key(kind, "")); at != entries_.end() && at->second.kind == kind; ++at)
    list.push_back(&at->second);
  return list;
}

std::vector<const AssetEntry*> Bundle::entries() const {
  std::vector<const AssetEntry*> list;
  for (const auto& [key, entry] : entries_) list.push_back(&entry);
  return list;
}

BundleFile::BundleFile(std::shared_ptr<const void> folder, const std::string& path)
    : folder_(std::move(folder)), file_(PHYSFS_openRead(path.c_str())) {
  if (!file_) throw DataError(failure());
  size_ = static_cast<std::size_t>(std::max<PHYSFS_sint64>(PHYSFS_fileLength(file_), 0));
}

BundleFile::~BundleFile() { PHYSFS_close(file_); }

std::size_t BundleFile::read(std::size_t place, std::span<std::byte> to) const {
  // Seek and read share the handle's one position, so the lock must cover both. A failed read
  // returns 0, like a place past the end.
  const std::lock_guard lock(mutex_);
  if (place >= size_ || !PHYSFS_seek(file_, place)) return 0;
  return static_cast<std::size_t>(std::max<PHYSFS_sint64>(PHYSFS_readBytes(file_, to.data(), to.size()), 0));
}

std::shared_ptr<const BundleFile> Bundle::open(const std::string& file) const {
  try {
    return std::shared_ptr<const BundleFile>(new BundleFile(mount_, mount_->point + "/" + file));
  } catch (const DataError& reason) {
    throw DataError(name_ + " can't read " + file + ": " + reason.what());
  }
}

Bytes Bundle::read(const std::string& file) const {
  const std::shared_ptr<const BundleFile> opened = open(file);
  if (opened->size() > mount_->largest) throw DataError(name_ + " can't read " + file + ": it is too large");
  Bytes bytes(opened->size());
  if (opened->read(0, bytes) != bytes.size())
    throw DataError(name_ + " can't read all of " + file + ": " + failure());
  return bytes;
}

std::shared_ptr<const void> Bundle::loadWith(
    std::string_view kind, std::string_view name, Kept kept,
    const std::function<std::shared_ptr<const void>(const AssetEntry&)>& load) const {
  const std::string id = key(kind, name);
  // A kept record answers even when it is null; a weak one counts only while somebody still holds
  // the asset. What the index lacks is not remembered.
  if (const auto known = kept_.find(id); known != kept_.end()) return known->second.asset;
  if (const auto used = used_.find(id); used != used_.end())
    if (auto live = used->second.lock()) return live;
  const AssetEntry* found = entry(kind, name);
  if (!found) return nullptr;
  std::shared_ptr<const void> loaded;
  // A loader that fails leaves `loaded` empty. For WhileUsed nothing is then stored, so the next
  // request tries again.
  log::guarded(id.c_str(), [&] { loaded = load(*found); });
  if (kept != Kept::WhileUsed)
    kept_[id] = {loaded, kept};  // what is broken stays missing, and is logged once
  else if (loaded)
    used_[id] = loaded;
  return loaded;
}

bool Bundle::release() const {
  std::erase_if(used_, [](const auto& one) { return one.second.expired(); });
  // Holds the assets until the map has been gone through, so that their destructors, which may let
  // go of further assets, run after the erasing. A use count of 1 means that the cache is the only
  // owner.
  std::vector<std::shared_ptr<const void>> unused;
  std::erase_if(kept_, [&unused](const auto& one) {
    const Loaded& loaded = one.second;
    const bool isUnused = loaded.kept == Kept::UntilReleased && loaded.asset.use_count() == 1;
    if (isUnused) unused.push_back(loaded.asset);
    return isUnused;
  });
  return !unused.empty();
}

void releaseUnused() {
  // What one held may be free now, in another bundle too.
  for (bool more = true; more;) {
    more = false;
    // release() stands left of the ||, so it runs for each bundle even when an earlier one already
    // let something go.
    for (const Bundle* bundle : bundles()) more = bundle->release() || more;
  }
}

std::shared_ptr<const TextAsset> AssetLoader<TextAsset>::load(const Bundle& bundle, const AssetEntry& entry) {
  return std::make_shared<TextAsset>(TextAsset{textOf(bundle.read(entry.file))});
}

std::shared_ptr<const BytesAsset> AssetLoader<BytesAsset>::load(const Bundle& bundle,
                                                                const AssetEntry& entry) {
  return std::make_shared<BytesAsset>(BytesAsset{bundle.read(entry.file)});
}

}  // namespace engine
