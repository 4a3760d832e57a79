#include "app/Game.h"

#include <cstdlib>
#include <filesystem>

#include "app/Sample.h"
#include "engine/object/Types.h"

namespace {

std::string variable(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

std::string dataFolderPath() {
  const std::string home = variable("XDG_DATA_HOME");
  return (home.empty() ? variable("HOME") + "/.local/share" : home) + "/zorbi-times";
}

/// The assets lie beside the folder of the programs.
std::string assetFolderPath() {
  return std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "assets" / "resources";
}

}  // namespace

engine::Setup gameSetup() {
  engine::Setup setup;
  setup.assets = assetFolderPath();
  setup.data = dataFolderPath();
  setup.scenes = {"Samples/Scene"};
  setup.registerTypes = registerGameTypes;
  return setup;
}

void registerGameTypes() { registerSampleTypes(engine::types()); }
