#include "tools/play/StandIns.h"

#include <fstream>

#include "app/Game.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* played = "Prefabs/GameMode/Multiplication_Mode";
constexpr const char* screens[] = {
    "Setting_Panel", "AboutUs_Popup", "workSheetPopup",         "ShopPopUp",
    "ReportCard",    "StarForGame",   "ReportTranslationerror", "OurStory_Video"};

/// Without a second copy on the disk, where the file system allows that.
void copyFolder(const fs::path& from, const fs::path& to) {
  std::error_code failure;
  fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::create_hard_links, failure);
  if (failure) fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::skip_existing);
}

}  // namespace

StandIns::StandIns() {
  const fs::path real = fs::path(gameSetup().assets).parent_path(), own = folder_.path;
  copyFolder(real / "resources", own / "resources");
  for (const char* same : {"englishsound_en", "packs"}) fs::create_directory_symlink(real / same, own / same);

  // The index is a file of its own from now on.
  const fs::path index = own / "resources/index.tsv", before = own / "index.tsv";
  fs::rename(index, before);
  std::ofstream all(index);
  all << std::ifstream(before).rdbuf();
  std::ofstream(own / "resources/screen.xml") << "<object anchors=\"0 0 1 1\" size=\"0 0\"/>";
  for (const char* screen : screens)
    if (!fs::exists(real / "resources/templates/Prefabs/UIScreens" / (screen + std::string(".xml"))))
      all << "template\tPrefabs/UIScreens/" << screen << "\tscreen.xml\n";
  for (const Mode& mode : allModes()) {
    if (mode.pack.empty())
      all << "template\t" << mode.templatePath() << "\ttemplates/" << played << ".xml\n";
    else
      install(mode);
  }
}

void StandIns::install(const Mode& mode) const {
  const fs::path pack = fs::path(folder_.path) / mode.pack;
  fs::create_directory(pack);
  std::ofstream(pack / "index.tsv") << "template\t" << mode.packTemplate << "\tmode.xml\n";
  std::ofstream(pack / "mode.xml") << "<object name=\"" << mode.packTemplate << "\" include=\"" << played
                                   << "\"/>";
}

engine::Setup StandIns::setup() const {
  engine::Setup setup = gameSetup();
  setup.assets = folder_.path + "/resources";
  return setup;
}
