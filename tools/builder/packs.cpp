#include "tools/builder/packs.h"

#include <archive.h>
#include <archive_entry.h>

#include <set>

#include "engine/platform/BundleCache.h"
#include "engine/platform/Cipher.h"

namespace builder {

namespace fs = std::filesystem;

namespace {

/// What a pack can have of its own. Texts and voices stand with those of their language.
constexpr std::string_view packSources[] = {"templates", "pictures", "pictures.xml", "characters",
                                            "sounds",    "music",    "animators",    "records",
                                            "texts",     "bytes",    "sheets",       "film"};

/// What the files hold is packed tightly already, so it is only put together. Without dates, so that equal
/// bundles give equal archives.
void writeArchive(const Path& bundle, const Path& file) {
  const std::unique_ptr<archive, int (*)(archive*)> zip(archive_write_new(), archive_write_free);
  const auto check = [&](int result) {
    if (result != ARCHIVE_OK)
      throw std::runtime_error(file.string() + ": " + archive_error_string(zip.get()));
  };
  check(archive_write_set_format_zip(zip.get()));
  check(archive_write_set_options(zip.get(), "zip:compression=store"));
  check(archive_write_open_filename(zip.get(), file.c_str()));
  for (const Path& source : filesBelow(bundle, "")) {
    const std::string bytes = readFile(source);
    const std::unique_ptr<archive_entry, void (*)(archive_entry*)> entry(archive_entry_new(),
                                                                         archive_entry_free);
    archive_entry_set_pathname_utf8(entry.get(), source.lexically_relative(bundle).generic_string().c_str());
    archive_entry_set_size(entry.get(), static_cast<la_int64_t>(bytes.size()));
    archive_entry_set_filetype(entry.get(), AE_IFREG);
    archive_entry_set_perm(entry.get(), 0644);
    archive_entry_set_mtime(entry.get(), 0, 0);
    check(archive_write_header(zip.get(), entry.get()));
    if (archive_write_data(zip.get(), bytes.data(), bytes.size()) != std::ssize(bytes)) check(ARCHIVE_FATAL);
  }
  check(archive_write_close(zip.get()));
}

}  // namespace

bool checkPacks(const Build& build) {
  bool good = true;
  const auto fault = [&](const Path& place, const char* what) {
    std::fprintf(stderr, "%s: %s\n", place.c_str(), what);
    good = false;
  };
  if (!fs::exists(build.assets() / "packs")) return true;
  for (const auto& pack : fs::directory_iterator(build.assets() / "packs")) {
    if (!engine::BundleCache::isName(pack.path().filename().string()))
      fault(pack, "a pack's name has small letters, digits and _");
    for (const auto& source : fs::directory_iterator(pack))
      if (std::find(std::begin(packSources), std::end(packSources), source.path().filename()) ==
          std::end(packSources))
        fault(source, "no pack brings this");
    if (fs::exists(pack.path() / "templates/styles.xml"))
      fault(pack.path() / "templates/styles.xml", "styles stand with the game's own templates");
  }
  return good;
}

void writePacks(const std::vector<Pack>& packs, const Path& folder, const Path& stamps) {
  fs::create_directories(folder);
  std::string list;
  std::set<Path> wanted{folder / "packs.tsv"};
  for (const Pack& pack : packs) {
    const Path archive = folder / (pack.name + ".pack"), stamp = stamps / archive.filename();
    wanted.insert(archive);
    std::string known = fs::exists(stamp) && fs::exists(archive) ? readFile(stamp) : "";
    if (!known.starts_with(pack.contents + '\n')) {
      fs::remove(stamp);
      writeArchive(pack.bundle, archive);
      const std::string bytes = readFile(archive);
      known = pack.contents + '\n' + pack.name + '\t' + std::to_string(bytes.size()) + '\t' +
              engine::sha256(bytes) + '\n';
      writeFile(stamp, known);
    }
    list += known.substr(pack.contents.size() + 1);
  }
  writeFile(folder / "packs.tsv", list);
  for (const auto& found : fs::directory_iterator(folder))
    if (!wanted.contains(found.path())) fs::remove(found.path());
}

}  // namespace builder
