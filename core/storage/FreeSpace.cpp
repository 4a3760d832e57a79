#include "core/storage/FreeSpace.h"

#include "engine/object/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folder.h"

using namespace engine;

std::string FreeSpace::PersistentPath() { return dataFolder().path(); }

bool FreeSpace::ISRunningLowMemory(float requiredSpace) {
  const long free = device::freeMegabytes();
  log::trace("External path|", PersistentPath(), "|::availableBytesInMB:|", free, " | ", requiredSpace);
  return requiredSpace > static_cast<float>(free);
}
