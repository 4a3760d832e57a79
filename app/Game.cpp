/*
 * Gathers what the engine needs to start the game: the asset and data folders, the scenes in
 * order, and the function that adds the game's component types. The folders are worked out anew on
 * each call, from the environment and from where the running program lies. Types are not
 * registered here, only the function is handed over.
 */
#include "app/Game.h"

#include <cstdlib>
#include <filesystem>

#include "engine/object/Types.h"

// One list for each folder, in its types.cpp.
void registerContentTypes(engine::Types& types);
void registerCoreTypes(engine::Types& types);
void registerGameplayTypes(engine::Types& types);
void registerLocalisationTypes(engine::Types& types);
void registerMenuTypes(engine::Types& types);
void registerModeTypes(engine::Types& types);
void registerParentTypes(engine::Types& types);
void registerPlayAreaTypes(engine::Types& types);
void registerProfileTypes(engine::Types& types);

namespace {

std::string variable(const char* name) {
  const char* value = std::getenv(name);
  // A std::string can't be made from null, so an unset variable reads as an empty one.
  return value ? value : "";
}

std::string dataFolderPath() {
  const std::string home = variable("XDG_DATA_HOME");
  // With HOME=/home/me and no XDG_DATA_HOME this gives /home/me/.local/share/zorbi-times.
  return (home.empty() ? variable("HOME") + "/.local/share" : home) + "/zorbi-times";
}

/// The assets lie beside the folder of the programs; those of an installed game lie where a desktop keeps
/// such things.
std::string assetFolderPath() {
  // /usr/bin/zorbi gives /usr, and so /usr/share/zorbi-times/resources if that share folder
  // exists, else /usr/assets/resources.
  const auto home = std::filesystem::canonical("/proc/self/exe").parent_path().parent_path();
  const auto installed = home / "share" / "zorbi-times";
  return (std::filesystem::exists(installed) ? installed : home / "assets") / "resources";
}

}  // namespace

engine::Setup gameSetup() {
  engine::Setup setup;
  setup.assets = assetFolderPath();
  setup.data = dataFolderPath();
  setup.scenes = {"Scenes/StartUp", "Scenes/Main"};
  setup.registerTypes = registerGameTypes;
  return setup;
}

void registerGameTypes() {
  engine::Types& types = engine::types();
  registerContentTypes(types);
  registerCoreTypes(types);
  registerGameplayTypes(types);
  registerLocalisationTypes(types);
  registerMenuTypes(types);
  registerModeTypes(types);
  registerParentTypes(types);
  registerPlayAreaTypes(types);
  registerProfileTypes(types);
}
