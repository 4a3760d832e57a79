/*
 * Lets PhysicsFS read an archive through C stdio, whose buffer serves its small reads. Opening
 * measures the file once and hands over a table of functions; each finds its state behind the
 * opaque pointer, and closing frees both.
 */
#include "engine/object/ArchiveFile.h"

#include <physfs.h>

#include <cstdio>
#include <memory>

namespace engine {

namespace {

struct ArchiveFile {
  std::string path;
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> file;
  PHYSFS_sint64 length = 0;
};

ArchiveFile& of(PHYSFS_Io* io) { return *static_cast<ArchiveFile*>(io->opaque); }

PHYSFS_sint64 read(PHYSFS_Io* io, void* to, PHYSFS_uint64 length) {
  std::FILE* file = of(io).file.get();
  const std::size_t count = std::fread(to, 1, length, file);
  // Fewer bytes than wanted, or none at the end, is no error; -1 needs the file's error flag as
  // well.
  return count == 0 && std::ferror(file) ? -1 : static_cast<PHYSFS_sint64>(count);
}
int seek(PHYSFS_Io* io, PHYSFS_uint64 place) {
  return place <= static_cast<PHYSFS_uint64>(of(io).length) &&
         fseeko(of(io).file.get(), static_cast<off_t>(place), SEEK_SET) == 0;
}
PHYSFS_sint64 tell(PHYSFS_Io* io) { return ftello(of(io).file.get()); }
PHYSFS_sint64 length(PHYSFS_Io* io) { return of(io).length; }
// Opens the path anew, so that the two have separate reading places.
PHYSFS_Io* duplicate(PHYSFS_Io* io) { return openArchive(of(io).path); }
void close(PHYSFS_Io* io) {
  delete &of(io);
  delete io;
}

}  // namespace

PHYSFS_Io* openArchive(const std::string& path) {
  auto archive = std::make_unique<ArchiveFile>(path, decltype(ArchiveFile::file){nullptr, std::fclose});
  archive->file.reset(std::fopen(path.c_str(), "rb"));
  if (!archive->file || fseeko(archive->file.get(), 0, SEEK_END) != 0) return nullptr;
  archive->length = ftello(archive->file.get());
  std::rewind(archive->file.get());
  // The two nulls stand for writing and flushing: the archive is read-only.
  return new PHYSFS_Io{0, archive.release(), read, nullptr, seek, tell, length, duplicate, nullptr, close};
}

}  // namespace engine
