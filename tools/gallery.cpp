// gallery [--language CODE] [--own-digits] [--size WxH] [--keys] FOLDER [NAME…]: draws screens, modes,
// characters, effects and styles to FOLDER/NAME.png, each in a game of its own with a fresh profile. Without
// a name, all there are; gallery --list names them. With --own-digits numbers are written in the language's
// digits, with --keys a keyboard is there, and its highlight.

#include <cstdio>
#include <filesystem>
#include <map>
#include <optional>
#include <set>

#include "app/Game.h"
#include "content/AssetDeliveryGoogleController.h"
#include "core/CurrentMode.h"
#include "core/Modes.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/StackManager.h"
#include "core/startup/GameAssetManager.h"
#include "engine/object/FieldType.h"
#include "engine/object/Log.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "gameplay/hints/BalancedEquation_Tutorial.h"
#include "gameplay/hints/EquationData.h"
#include "localisation/LocaleManager.h"
#include "profiles/MultiUserController.h"
#include "tools/play/Child.h"
#include "tools/play/Signals.h"
#include "tools/play/StandIns.h"

namespace {

/// Something to draw: a screen or mode that the game opens by itself, or the element that shows it alone.
struct Subject {
  enum class Kind { Opening, Screen, Mode, Reward, Piece } kind = Kind::Piece;
  std::string path, element;
  double wait = 1;
  /// The pack that it comes in; none for what comes with the game.
  std::string pack = {};
};

struct Wishes {
  bool list = false, keys = false, ownDigits = false;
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
    else if (word == "--keys")
      wishes.keys = true;
    else if (word == "--own-digits")
      wishes.ownDigits = true;
    else if (word == "--language" && more)
      wishes.language = arguments[++i];
    else if (word == "--size" && more) {
      if (std::sscanf(arguments[++i], "%dx%d", &wishes.width, &wishes.height) != 2 ||
          std::min(wishes.width, wishes.height) < 1)
        throw engine::DataError("--size wants WxH");
    } else if (word.starts_with("--"))
      throw engine::DataError("no option " + std::string(word));
    else if (!wishes.folder)
      wishes.folder = word;
    else
      wishes.names.emplace(word);
  }
  if (!wishes.list && !wishes.folder)
    throw engine::DataError(
        "usage: gallery [--language CODE] [--own-digits] [--size WxH] [--keys] FOLDER [NAME…]");
  return wishes;
}

std::string lastPart(const std::string& path) { return path.substr(path.rfind('/') + 1); }

/// The name of the mode that a template shows; empty for other templates.
std::string modeOf(const std::string& path, std::string_view pack) {
  for (const Mode& mode : allModes())
    if (mode.pack == pack && (pack.empty() ? mode.templatePath() : mode.packTemplate) == path)
      return std::string(mode.name);
  return "";
}

/// The screen that opens as a pack's template; empty for other templates.
std::string screenOf(const std::string& path, std::string_view pack) {
  for (const PackedScreen& screen : packedScreens)
    if (screen.pack == pack && screen.pattern == path) return std::string(screen.name);
  return "";
}

void addTemplate(const std::string& path, const std::string& pack, std::vector<Subject>& all) {
  using Kind = Subject::Kind;
  const std::string alone = "<object name=\"Subject\" include=\"" + path + "\"/>";
  if (path == "Scenes/StartUp")
    all.push_back({Kind::Opening, path, "", 5});
  else if (path.starts_with("Prefabs/UIScreens/") && lastPart(path) != "GamePlay")
    all.push_back({Kind::Screen, path, "", 2});
  // Some can be played while the book still opens.
  else if (!modeOf(path, pack).empty())
    all.push_back({Kind::Mode, path, "", 0.7, pack});
  else if (const std::string screen = screenOf(path, pack); !screen.empty())
    all.push_back({Kind::Screen, screen, "", 2, pack});
  else if (path.starts_with("Prefabs/GamePlayAnimation/") && lastPart(path) != "Hand_ClickParent")
    all.push_back({Kind::Reward, path, "", 8});
  // Some effects fit the tile or button that they stand on.
  else if (path.starts_with("Effects/"))
    all.push_back(
        {Kind::Piece, path, "<object name=\"Tile\" size=\"124 120\">" + alone + "</object>", 0.3, pack});
  // These stand in the main scene, and are seen with its screens. What the game has in no folder isn't seen
  // by itself.
  else if (!path.starts_with("Scenes/") && lastPart(path) != "GamePlay" &&
           (lastPart(path) != path || !pack.empty()))
    all.push_back({Kind::Piece, path, alone, 2, pack});
}

/// Everything that can be drawn, by name: the last part of its path, or the whole path where two share it.
std::map<std::string, Subject> subjects() {
  std::vector<Subject> all;
  engine::Setup setup = gameSetup();
  const std::filesystem::path packs = std::filesystem::path(setup.assets).parent_path() / "packs";
  setup.scenes.clear();
  const Driver driver(std::move(setup));
  // Single pictures of a sheet are seen with it.
  const auto addTemplates = [&all](const engine::Bundle& bundle, const std::string& pack) {
    for (const engine::AssetEntry* entry : bundle.entries("template"))
      if (!bundle.has("picture", entry->name)) addTemplate(entry->name, pack, all);
  };
  addTemplates(engine::resources(), "");
  for (const auto& file : std::filesystem::directory_iterator(packs)) {
    if (file.path().extension() != ".pack") continue;
    const engine::Bundle pack(file.path().stem(), file.path());
    addTemplates(pack, pack.name());
  }
  for (const engine::AssetEntry* entry : engine::resources().entries("skeleton"))
    all.push_back({Subject::Kind::Piece, entry->name,
                   "<object name=\"Subject\" position=\"0 -280\"><Skeleton data=\"" + entry->name +
                       "\" zoom=\"0.55\" animation=\"Idle\"/></object>"});
  for (const std::string& style : engine::styleNames())
    all.push_back(
        {Subject::Kind::Piece, "styles/" + style, "<object name=\"Subject\" style=\"" + style + "\"/>"});

  std::map<std::string, int> uses;
  for (const Subject& one : all) ++uses[lastPart(one.path)];
  std::map<std::string, Subject> byName;
  for (Subject& one : all) {
    std::string name = lastPart(one.path);
    if (uses[name] > 1) {
      name = one.path;
      std::replace(name.begin(), name.end(), '/', '-');
    }
    byName[name] = std::move(one);
  }
  return byName;
}

void openMode(Child& child, const std::string& name) {
  CurrentMode::Instance()->setGameModeAndName(name);
  StackManager::Instance()->SpawnUIScreen("GamePlay");
  if (!child.waitForQuestion()) throw std::runtime_error(name + " doesn't get ready for a touch");
}

void openReward(Child& child, const std::string& name) {
  openMode(child, "Multiplication");
  if (!child.earn(name)) throw std::runtime_error(name + " doesn't come after a round");
}

/// Some screens are about one child of the list.
bool isAboutAChild(std::string_view screen) {
  return screen == "EditUserDetails" || screen == "DeleteUserFromGame";
}
void openForChild(Driver& driver, std::string_view screen) {
  MultiUserController::Instance()->OnAddNewUser("Mia", true);
  StackManager::Instance()->SpawnUIScreen("AddEditUser");
  driver.wait(1);
  driver.tap(screen == "EditUserDetails" ? "Mia/btn_EditStudentName" : "Mia/btn_DeleteStudent");
}

/// Some are about a language that is to come: the one that the picture is asked for, or Hindi.
void expectLanguage() {
  const std::string now = CurrentLanguage::code(), code = now == "EN" ? "HI" : now;
  for (const char* key : {"getDeviceSystemLanguage", "LocaleCodeDownloading", "FirstLaunchDownloadingBundle"})
    engine::preferences().set(key, code);
  using Content = AssetDeliveryGoogleController;
  // Its voices stay away meanwhile.
  engine::preferences().set(Content::offerOf(Content::voicesOf(code)), "");
  Content::Instance()->downloadingProgress = 42;
}

/// A child has played a little of everything.
void writeReport() {
  MultiUserController& child = *MultiUserController::Instance();
  child.OnAddNewUser("Mia", true);
  for (const char* mode : {"txt_MultiplicationChart", "txt_multiplying", "txt_BalanceEquation",
                           "Math_Munchies", "txt_exam_mode", "txt_learning", "txt_practics_mode"})
    child.OnWriteReportData(
        mode == std::string_view("txt_BalanceEquation") ? "2 X 6 = 3 X ?" : "12 x 12 = 144", mode,
        *mode == 'M' ? 2 : 0);
}

/// Some need a question or a child's treasures, and what explains itself takes its time.
void openScreen(Driver& driver, const std::string& screen) {
  if (screen == "StickerScreen") Child::hasWon(11);
  if (screen == "ReportCard") writeReport();
  expectLanguage();
  EquationData::current = {25, 3, 1, 75};
  const engine::Ref<engine::Object> opened = StackManager::Instance()->SpawnUIScreen(screen);
  if (const auto scales = opened->get<BalancedEquation_Tutorial>())
    scales->SetupQuestion({2, 6, 3, 4, 4, 3}, engine::Colour::hex(0x3D2A1E));
  if (screen.starts_with("Multiplication") || screen.starts_with("Balanced")) driver.wait(4);
}

/// Alone, in front of everything else.
void showPiece(const std::string& element, const engine::Bundle& bundle) {
  engine::writtenTemplate(
      "<object name=\"Gallery\"><Canvas overridesSorting=\"true\" layer=\"NewCC\" "
      "order=\"1000\"/><CanvasScaler/>"
      "<CanvasAutoScalar/><Raycaster/>"
      "<object name=\"Ground\" anchors=\"0 0 1 1\" size=\"0 0\"><Image colour=\"#DDF0D2\"/></object>" +
          element + "</object>",
      engine::logFault, bundle)
      ->make();
}

void draw(const std::string& name, const Subject& subject, const Wishes& wishes) {
  engine::Setup setup = gameSetup();
  // What leads to modes and pages is shown with all modes installed and all links set.
  std::optional<StandIns> standIns;
  if (name == "FunModeSelectionScreen" || name == "Setting_Panel" || name == "HideScreenButtons" ||
      name.ends_with("InitialHelpPopup"))
    setup = standIns.emplace().setup();
  setup.width = wishes.width;
  setup.height = wishes.height;
  Driver driver(std::move(setup));
  if (!wishes.language.empty()) engine::preferences().set("currentLocaleCode", wishes.language);
  if (standIns) engine::settings().set("links address", "https://example.org/");
  if (wishes.keys) engine::settings().set("keyboard", "yes");
  if (wishes.ownDigits) engine::preferences().set("isGameplayLocalize", "true");
  if (subject.kind != Subject::Kind::Opening) {
    engine::preferences().set("IsShowCharIntroOnLaunch", 0);
    Child child(driver);
    if (!child.waitForMenu()) throw std::runtime_error("the game doesn't get to its menu");
    if (!wishes.language.empty() && !LocaleManager::Instance()->GetLocaleFromCode(wishes.language))
      throw engine::DataError("no language \"" + wishes.language + "\"");
    const engine::Bundle& bundle = subject.pack.empty() ? engine::resources() : child.fetch(subject.pack);
    const std::string screen = lastPart(subject.path);
    if (subject.kind == Subject::Kind::Mode)
      openMode(child, modeOf(subject.path, subject.pack));
    else if (subject.kind == Subject::Kind::Reward)
      openReward(child, screen);
    else if (subject.kind == Subject::Kind::Piece)
      showPiece(subject.element, bundle);
    else if (isAboutAChild(screen))
      openForChild(driver, screen);
    else if (screen != "MainScreen")
      openScreen(driver, screen);
  }
  driver.wait(subject.wait);
  driver.savePicture(*wishes.folder / (name + ".png"));
}

}  // namespace

int main(int count, char** arguments) {
  endWhenAsked();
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
    bool allDrawn = true;
    for (const auto& [name, subject] : all)
      if (wishes.names.empty() || wishes.names.contains(name))
        allDrawn &= engine::log::guarded(name.c_str(), [&] { draw(name, subject, wishes); });
    return allDrawn ? 0 : 1;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}
