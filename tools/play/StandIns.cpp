#include "tools/play/StandIns.h"

#include <fstream>

#include "app/Game.h"

namespace fs = std::filesystem;

StandIns::StandIns() {
  const fs::path real = fs::path(gameSetup().assets).parent_path(), own = folder_.path;
  for (const char* same : {"resources", "englishsound_en", "packs"})
    fs::create_directory_symlink(real / same, own / same);
  for (const Mode& mode : allModes())
    if (!mode.pack.empty()) install(mode);
}

void StandIns::install(const Mode& mode) const {
  const fs::path pack = fs::path(folder_.path) / mode.pack;
  fs::create_directory(pack);
  std::ofstream(pack / "index.tsv") << "template\t" << mode.packTemplate << "\tmode.xml\n";
  std::ofstream(pack / "mode.xml") << "<object name=\"" << mode.packTemplate
                                   << "\" include=\"Prefabs/GameMode/Multiplication_Mode\"/>";
}

engine::Setup StandIns::setup() const {
  engine::Setup setup = gameSetup();
  setup.assets = folder_.path + "/resources";
  return setup;
}
