// driver [FILE]: plays the game by a script, without a window. Reads FILE, or what is typed, a command a
// line:
//
//   tap PATH            drag PATH to PATH      key NAME        type TEXT
//   press PLACE         move PLACE [in SECONDS] release        PLACE is a path, or X,Y in a picture's pixels
//   finger NUMBER …     one of these three, by another finger
//   wait SECONDS        wait for PATH          size WxH        picture FILE.png       tree [PATH]
//   open SCREEN         by its name, from its pack as well
//   play MODE           answer right|wrong     solve           next                   leave
//   diary FILE          what a child sees and hears from here on, with its time; "diary -" shows it at once
//   listen FILE         what is heard from here on: floats, 48000 a second, left and right in turn
//   language CODE       in which the game goes on
//   setting NAME VALUE  of the device, as "setting keyboard yes"
//   new family          at the very beginning: the first pages will come
//   again               the game is closed, and started once more by the same family
//   seed NUMBER         from here on chance does the same each time
//   won NUMBER          the child has so many toys, stamps and stickers from earlier rounds
//   earn REWARD         solves the round, and goes on to "GiftBox" or another reward
//
// A command that can't be carried out ends the script with its line and reason.
//
// driver --compare MODE OTHER…: what a child sees and hears differently in MODE when others were played
// before: "-" stands before what is missing then, "+" before what comes in its place. "Bingo" was solved, and
// "Bingo!" left in its celebration; after the word "sibling" another child plays.

#include <cstdio>
#include <fstream>
#include <iostream>
#include <map>
#include <optional>
#include <span>

#include "app/Game.h"
#include "core/Modes.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/StackManager.h"
#include "engine/audio/Mixer.h"
#include "engine/object/FieldType.h"
#include "engine/object/Random.h"
#include "engine/object/World.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Window.h"
#include "engine/time/Clock.h"
#include "localisation/LocaleManager.h"
#include "profiles/MultiUserController.h"
#include "tools/play/Child.h"
#include "tools/play/Diary.h"
#include "tools/play/Signals.h"
#include "tools/play/Visit.h"

namespace {

using Words = std::string_view;
using engine::DataError;

engine::Key keyNamed(Words name) {
  using engine::Key;
  static const std::map<std::string, Key, std::less<>> keys = {
      {"Left", Key::Left},     {"Right", Key::Right}, {"Up", Key::Up},
      {"Down", Key::Down},     {"Tab", Key::Tab},     {"Return", Key::Return},
      {"Escape", Key::Escape}, {"Space", Key::Space}, {"Backspace", Key::Backspace}};
  if (const auto found = keys.find(name); found != keys.end()) return found->second;
  if (name.size() == 1 && name[0] >= '0' && name[0] <= '9')
    return static_cast<Key>(static_cast<int>(Key::Digit0) + (name[0] - '0'));
  throw DataError("no key \"" + std::string(name) + "\"");
}

/// Two parts with this between them.
std::pair<Words, Words> parts(Words text, Words between) {
  const std::size_t at = text.find(between);
  if (at == text.npos) throw DataError("\"" + std::string(between) + "\" is missing");
  return {engine::data::trim(text.substr(0, at)), engine::data::trim(text.substr(at + between.size()))};
}

void expect(bool hasCome) {
  if (!hasCome) throw DataError("it didn't come");
}

/// Writes down what comes out of the loudspeaker.
class Recorder : public engine::Component {
 public:
  std::ofstream file;

 protected:
  void onFrame() override {
    const std::vector<float> heard = engine::mixer().hear(engine::clock().frameLength());
    file.write(reinterpret_cast<const char*>(heard.data()),
               static_cast<std::streamsize>(heard.size() * sizeof(float)));
  }
};

/// Somebody who plays by a script.
class Player {
 public:
  void carryOut(Words line) {
    const std::size_t blank = std::min(line.find(' '), line.size());
    const auto command = commands().find(line.substr(0, blank));
    if (command == commands().end()) throw DataError("no such command");
    command->second(*this, engine::data::trim(line.substr(blank)));
  }

 private:
  using Command = void (*)(Player&, Words rest);
  static const std::map<Words, Command>& commands();

  engine::Vec2 placeOf(Words place) const {
    if (place.find(',') == place.npos) return game_->driver.middle(place);
    const auto [x, y] = parts(place, ",");
    return {static_cast<float>(engine::data::number(x)),
            engine::window().size().y - static_cast<float>(engine::data::number(y))};
  }
  Finger& finger() { return fingers_.try_emplace(finger_, engine::runtime(), finger_).first->second; }
  void useFinger(Words rest) {
    const auto [number, command] = parts(rest, " ");
    finger_ = static_cast<int>(engine::data::number(number));
    carryOut(command);
    finger_ = 0;
  }
  void waitFor(Words rest) {
    if (rest.starts_with("for "))
      expect(game_->driver.waitUntil([&] { return bool(game_->driver.find(rest.substr(4))); }));
    else
      game_->driver.wait(engine::data::number(rest));
  }
  void open(Words screen) {
    for (const PackedScreen& known : packedScreens)
      if (known.name == screen) game_->child.fetch(std::string(known.pack));
    // The game may still be starting.
    expect(game_->driver.waitUntil(
        [] { return StackManager::HasInstance() && StackManager::Instance()->PeekScreen(); }, 30));
    StackManager::Instance()->SpawnUIScreen(std::string(screen));
  }
  void keepDiary(Words file) {
    diary_.reset();
    if (file != "-") page_ = std::ofstream(std::string(file));
    if (!page_) throw DataError("can't write it");
    std::ostream& page = file == "-" ? std::cout : page_;
    diary_.emplace([&page](double time, const std::string& line) { page << Diary::written(time, line); });
  }

  /// Everything that was open ends, and what was saved is there at the next start.
  void startAgain() {
    diary_.reset();
    fingers_.clear();
    game_.reset();
    game_.emplace(data_.path);
  }

  struct Game {
    explicit Game(const std::string& data) : driver(gameSetup(), 1 / 60.0, Driver::Draws::WhenAsked, data) {}
    Driver driver;
    Child child{driver};
  };

  TemporaryFolder data_;
  std::optional<Game> game_{std::in_place, data_.path};
  std::map<int, Finger> fingers_;
  int finger_ = 0;
  std::ofstream page_;
  std::optional<Diary> diary_;
};

const std::map<Words, Player::Command>& Player::commands() {
  using engine::data::number;
  static const std::map<Words, Command> all = {
      {"tap", [](Player& p, Words path) { p.game_->driver.tap(path); }},
      {"drag",
       [](Player& p, Words rest) {
         const auto [from, to] = parts(rest, " to ");
         p.game_->driver.drag(from, to);
       }},
      {"key", [](Player& p, Words name) { p.game_->driver.key(keyNamed(name)); }},
      {"type", [](Player& p, Words text) { p.game_->driver.type(std::string(text)); }},
      {"press", [](Player& p, Words place) { p.finger().press(p.placeOf(place)); }},
      {"move",
       [](Player& p, Words rest) {
         const std::size_t time = rest.find(" in ");
         p.finger().moveTo(p.placeOf(rest.substr(0, time)),
                           time == rest.npos ? 0.3 : number(rest.substr(time + 4)));
       }},
      {"release", [](Player& p, Words) { p.finger().release(); }},
      {"finger", [](Player& p, Words rest) { p.useFinger(rest); }},
      {"wait", [](Player& p, Words rest) { p.waitFor(rest); }},
      {"size",
       [](Player& p, Words rest) {
         const auto [width, height] = parts(rest, "x");
         p.game_->driver.resize(static_cast<int>(number(width)), static_cast<int>(number(height)));
       }},
      {"picture", [](Player& p, Words file) { p.game_->driver.savePicture(std::string(file)); }},
      {"tree", [](Player& p, Words path) { std::cout << p.game_->driver.tree(path); }},
      {"open", [](Player& p, Words screen) { p.open(screen); }},
      {"play", [](Player& p, Words mode) { expect(p.game_->child.choose(std::string(mode))); }},
      {"answer", [](Player& p, Words which) { p.game_->child.answer(which == "right"); }},
      {"solve", [](Player& p, Words) { expect(p.game_->child.solve()); }},
      {"next", [](Player& p, Words) { expect(p.game_->child.next()); }},
      {"leave", [](Player& p, Words) { expect(p.game_->child.leave()); }},
      {"diary", [](Player& p, Words file) { p.keepDiary(file); }},
      {"listen",
       [](Player&, Words file) {
         engine::mixer().listen();
         const engine::Ref<engine::Object> ear = engine::Object::make("Recorder");
         ear->add<Recorder>().file.open(std::string(file), std::ios::binary);
         engine::world().keep(*ear);
       }},
      {"setting",
       [](Player& p, Words rest) {
         const std::size_t value = rest.rfind(' ');
         if (value == rest.npos) throw DataError("it has no value");
         engine::settings().set(rest.substr(0, value), rest.substr(value + 1));
         // For the next start.
         std::ofstream(p.data_.path + "/settings.txt", std::ios::app)
             << rest.substr(0, value) << " = " << rest.substr(value + 1) << '\n';
       }},
      {"language", [](Player&, Words code) { LocaleManager::Instance()->ChangeLocale(std::string(code)); }},
      {"new", [](Player& p, Words) { p.game_->driver.beNewFamily(); }},
      {"again", [](Player& p, Words) { p.startAgain(); }},
      {"seed", [](Player&, Words rest) { engine::random().seed(static_cast<std::uint32_t>(number(rest))); }},
      {"won", [](Player&, Words rest) { Child::hasWon(static_cast<int>(number(rest))); }},
      {"earn", [](Player& p, Words reward) { expect(p.game_->child.earn(std::string(reward))); }},
  };
  return all;
}

int playScript(std::istream& script) {
  Player player;
  int number = 0;
  for (std::string line; std::getline(script, line);) {
    ++number;
    const Words command = engine::data::trim(line);
    if (command.empty() || command.starts_with('#')) continue;
    try {
      player.carryOut(command);
    } catch (const std::exception& failure) {
      std::fprintf(stderr, "%d: %s: %s\n", number, line.c_str(), failure.what());
      return 1;
    }
  }
  return 0;
}

// Comparing

/// A first visit to a mode: a look at the board, a solved round, and a look at the next.
Visit::Notes visit(const std::string& mode, std::span<char*> before) {
  Driver driver(gameSetup(), Visit::frame);
  Child child(driver);
  expect(child.waitForMenu());
  for (std::string other : before) {
    if (other == "sibling") {
      MultiUserController::Instance()->OnAddNewUser("Mia", true);
      continue;
    }
    const bool isCelebrating = other.ends_with('!');
    if (isCelebrating) other.pop_back();
    expect(child.choose(other) && child.solve());
    if (isCelebrating)
      driver.wait(1);
    else if (modeNamed(other).next != Mode::Next::NoButton)
      expect(child.waitForNext());
    expect(child.leave());
  }
  Visit seen;
  expect(child.choose(mode));
  driver.wait(15);
  seen.look();
  expect(child.solve());
  driver.wait(15);
  seen.look();
  return seen.notes();
}

}  // namespace

int main(int count, char** arguments) {
  endWhenAsked();
  if (count >= 4 && Words(arguments[1]) == "--compare") {
    try {
      const std::span others(arguments + 3, arguments + count);
      std::cout << Visit::differences(visit(arguments[2], {}), visit(arguments[2], others));
      return 0;
    } catch (const std::exception& failure) {
      std::fprintf(stderr, "%s\n", failure.what());
      return 1;
    }
  }
  std::ifstream file;
  if (count > 1) file.open(arguments[1]);
  if (count > 2 || !file) {
    std::fprintf(stderr, "usage: driver [FILE]\n       driver --compare MODE OTHER…\n");
    return 2;
  }
  return playScript(count > 1 ? file : std::cin);
}
