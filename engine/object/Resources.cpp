#include "engine/object/Resources.h"

#include <physfs.h>

#include "engine/object/Log.h"

namespace engine {

namespace {

std::string key(std::string_view kind, std::string_view name) {
  return std::string(kind) + '\t' + std::string(name);
}

std::string failure() { return PHYSFS_getErrorByCode(PHYSFS_getLastErrorCode()); }

void startPhysfs() {
  static const bool started = PHYSFS_init(nullptr) != 0;
  if (!started) throw DataError("the file archives can't be opened");
}

std::string textOf(const Bytes& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

/// PhysicsFS mounts a folder only once, however many ask for it.
struct Mount {
  std::string point;
  int users = 0;
};
std::map<std::string, Mount>& mounts() {
  // Never destroyed: a bundle that the game keeps for good goes after everything else.
  static auto& all = *new std::map<std::string, Mount>;
  return all;
}

void unmount(const std::string& folder) {
  if (--mounts()[folder].users > 0) return;
  PHYSFS_unmount(folder.c_str());
  mounts().erase(folder);
}

}  // namespace

Bundle::Bundle(std::string name, const std::string& folder) : name_(std::move(name)), folder_(folder) {
  static int made = 0;
  startPhysfs();
  Mount& mount = mounts()[folder];
  if (mount.users == 0) {
    mount.point = "bundle" + std::to_string(++made);
    if (!PHYSFS_mount(folder.c_str(), mount.point.c_str(), 1)) {
      mounts().erase(folder);
      throw DataError("no bundle " + name_ + ": " + failure());
    }
  }
  ++mount.users;
  mountPoint_ = mount.point;
  try {
    readIndex();
  } catch (...) {
    unmount(folder_);
    throw;
  }
}

Bundle::~Bundle() {
  kept_.clear();
  unmount(folder_);
}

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
    if (cells.size() < 3) continue;
    AssetEntry entry{cells[0], cells[1], cells[2], {cells.begin() + 3, cells.end()}};
    entries_.emplace(key(entry.kind, entry.name), std::move(entry));
  }
}

std::vector<std::string> Bundle::assetNames() const {
  std::vector<std::string> names;
  for (const auto& [key, entry] : entries_) names.push_back(entry.name);
  return names;
}

const AssetEntry* Bundle::entry(std::string_view kind, std::string_view name) const {
  const auto found = entries_.find(key(kind, name));
  return found == entries_.end() ? nullptr : &found->second;
}

std::vector<const AssetEntry*> Bundle::entries(std::string_view kind) const {
  std::vector<const AssetEntry*> list;
  for (auto at = entries_.lower_bound(key(kind, "")); at != entries_.end() && at->second.kind == kind; ++at)
    list.push_back(&at->second);
  return list;
}

std::vector<const AssetEntry*> Bundle::entries() const {
  std::vector<const AssetEntry*> list;
  for (const auto& [key, entry] : entries_) list.push_back(&entry);
  return list;
}

Bytes Bundle::read(const std::string& file) const {
  const std::string path = mountPoint_ + "/" + file;
  const std::unique_ptr<PHYSFS_File, int (*)(PHYSFS_File*)> open(PHYSFS_openRead(path.c_str()), PHYSFS_close);
  if (!open) throw DataError(name_ + " can't read " + file + ": " + failure());
  const PHYSFS_sint64 length = PHYSFS_fileLength(open.get());
  Bytes bytes(length > 0 ? static_cast<std::size_t>(length) : 0);
  if (PHYSFS_readBytes(open.get(), bytes.data(), bytes.size()) != length)
    throw DataError(name_ + " can't read all of " + file + ": " + failure());
  return bytes;
}

std::shared_ptr<const void> Bundle::loadWith(
    std::string_view kind, std::string_view name, bool keep,
    const std::function<std::shared_ptr<const void>(const AssetEntry&)>& load) const {
  const std::string id = key(kind, name);
  if (const auto kept = kept_.find(id); kept != kept_.end()) return kept->second;
  if (const auto used = used_.find(id); used != used_.end())
    if (auto live = used->second.lock()) return live;
  const AssetEntry* found = entry(kind, name);
  if (!found) return nullptr;
  std::shared_ptr<const void> loaded;
  log::guarded(id.c_str(), [&] { loaded = load(*found); });
  if (keep)
    kept_[id] = loaded;  // what is broken stays missing, and is logged once
  else if (loaded)
    used_[id] = loaded;
  return loaded;
}

void Bundle::forget(std::string_view kind, std::string_view name) const { kept_.erase(key(kind, name)); }

std::shared_ptr<const TextAsset> AssetLoader<TextAsset>::load(const Bundle& bundle, const AssetEntry& entry) {
  return std::make_shared<TextAsset>(TextAsset{textOf(bundle.read(entry.file))});
}

std::shared_ptr<const BytesAsset> AssetLoader<BytesAsset>::load(const Bundle& bundle,
                                                                const AssetEntry& entry) {
  return std::make_shared<BytesAsset>(BytesAsset{bundle.read(entry.file)});
}

}  // namespace engine
