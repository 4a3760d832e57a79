#pragma once

#include <string>

struct PHYSFS_Io;

namespace engine {

/// An archive on the disk, as PhysicsFS reads it: a few bytes at a time. With a buffer in between, a pack of
/// a thousand sounds opens within a frame. None when there is no such file.
PHYSFS_Io* openArchive(const std::string& path);

}  // namespace engine
