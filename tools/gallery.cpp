// gallery [--language CODE] [--size WxH] FOLDER [NAME…]: draws screens, modes, characters, effects and styles
// to FOLDER/NAME.png, each in a game of its own with a fresh profile. Without a name, all there are; gallery
// --list names them.

#include <cstdio>
#include <filesystem>
#include <map>
#include <optional>
#include <set>

#include "app/Game.h"
#include "engine/object/FieldType.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"
#include "tools/play/Driver.h"

namespace {

/// Something to draw: the element that shows it (a scene has none), and how long until it looks as it should.
struct Subject {
  std::string path, element;
  double wait = 1;
};

struct Wishes {
  bool list = false;
  std::string language;
  int width = 1136, height = 640;
  std::optional<std::filesystem::path> folder;
  std::set<std::string, std::less<>> names;
};

Wishes read(int count, char** arguments) {
  Wishes wishes;
  for (int i = 1; i < count; ++i) {
    const std::string_view word = arguments[i];
    const bool more = i + 1 < count;
    if (word == "--list")
      wishes.list = true;
    else if (word == "--language" && more)
      wishes.language = arguments[++i];
    else if (word == "--size" && more) {
      if (std::sscanf(arguments[++i], "%dx%d", &wishes.width, &wishes.height) != 2)
        throw engine::DataError("--size wants WxH");
    } else if (word.starts_with("--"))
      throw engine::DataError("no option " + std::string(word));
    else if (!wishes.folder)
      wishes.folder = word;
    else
      wishes.names.emplace(word);
  }
  if (!wishes.list && !wishes.folder)
    throw engine::DataError("usage: gallery [--language CODE] [--size WxH] FOLDER [NAME…]");
  return wishes;
}

engine::Setup emptyGame() {
  engine::Setup setup = gameSetup();
  setup.scenes.clear();
  return setup;
}

/// Everything that can be drawn, by name: the last part of its path, or the whole path where two share it.
std::map<std::string, Subject> subjects() {
  std::vector<Subject> all;
  const Driver driver(emptyGame());
  for (const engine::AssetEntry* entry : engine::resources().entries("template")) {
    const std::string subject = "<object name=\"Subject\" include=\"" + entry->name + "\"/>";
    // Some effects fit the tile or button that they stand on.
    if (entry->name.starts_with("Effects/"))
      all.push_back({entry->name, "<object name=\"Tile\" size=\"124 120\">" + subject + "</object>", 0.3});
    else if (entry->name.starts_with("Scenes/"))
      all.push_back({entry->name, "", 6});
    else
      all.push_back({entry->name, subject, 2});
  }
  for (const engine::AssetEntry* entry : engine::resources().entries("skeleton"))
    all.push_back({entry->name, "<object name=\"Subject\" position=\"0 -280\"><Skeleton data=\"" +
                                    entry->name + "\" zoom=\"0.55\" animation=\"Idle\"/></object>"});
  for (const std::string& style : engine::styleNames())
    all.push_back({"styles/" + style, "<object name=\"Subject\" style=\"" + style + "\"/>"});

  std::map<std::string, int> uses;
  const auto last = [](const std::string& path) { return path.substr(path.rfind('/') + 1); };
  for (const Subject& one : all) ++uses[last(one.path)];
  std::map<std::string, Subject> byName;
  for (Subject& one : all) {
    std::string name = last(one.path);
    if (uses[name] > 1) {
      name = one.path;
      std::replace(name.begin(), name.end(), '/', '-');
    }
    byName[name] = std::move(one);
  }
  return byName;
}

/// On a screen like the game's own, with its bars.
void show(const std::string& element) {
  engine::writtenTemplate(
      "<object name=\"Scene\">"
      "<object name=\"Shape\"><ResolutionDetector letterbox=\"Letterbox\"/></object>"
      "<object name=\"Gallery\"><Canvas/><CanvasScaler/><CanvasAutoScalar/><Raycaster/>"
      "<object name=\"Ground\" anchors=\"0 0 1 1\" size=\"0 0\"><Image colour=\"#DDF0D2\"/></object>" +
      element +
      "</object>"
      "<object name=\"Letterbox\" include=\"Prefabs/Letterbox\"/></object>")
      ->make();
}

void draw(const std::string& name, const Subject& subject, const Wishes& wishes) {
  engine::Setup setup = emptyGame();
  setup.width = wishes.width;
  setup.height = wishes.height;
  Driver driver(std::move(setup));
  if (!wishes.language.empty()) engine::preferences().set("currentLocaleCode", wishes.language);
  driver.waitUntil([] { return !LocaleManager::Instance()->GetTextFromID("txtloading").empty(); }, 10);
  if (subject.element.empty())
    engine::world().loadScene(subject.path);
  else
    show(subject.element);
  driver.wait(subject.wait);
  driver.savePicture(*wishes.folder / (name + ".png"));
}

}  // namespace

int main(int count, char** arguments) {
  try {
    const Wishes wishes = read(count, arguments);
    const std::map<std::string, Subject> all = subjects();
    if (wishes.list) {
      for (const auto& [name, subject] : all) std::printf("%s\n", name.c_str());
      return 0;
    }
    for (const std::string& name : wishes.names)
      if (!all.contains(name))
        throw engine::DataError("nothing is called \"" + name + "\"; gallery --list names all there is");
    std::filesystem::create_directories(*wishes.folder);
    for (const auto& [name, subject] : all)
      if (wishes.names.empty() || wishes.names.contains(name)) draw(name, subject, wishes);
    return 0;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}
