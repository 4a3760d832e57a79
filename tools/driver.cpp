// driver [FILE]: plays the game by a script, without a window. Reads FILE, or what is typed, a command a
// line:
//
//   tap PATH            drag PATH to PATH      key NAME        type TEXT
//   wait SECONDS        wait for PATH          size WxH        picture FILE.png       tree [PATH]
//   setting NAME VALUE  of the device, as "setting keyboard yes"
//   new family          at the very beginning: the first pages will come
//   seed NUMBER         from here on chance does the same each time
//   won NUMBER          the child has so many toys, stamps and stickers from earlier rounds
//   earn REWARD         solves the round, and goes on to "GiftBox" or another reward
//
// A command that can't be carried out ends the script with its line and reason.

#include <cstdio>
#include <fstream>
#include <iostream>
#include <map>

#include "app/Game.h"
#include "engine/object/FieldType.h"
#include "engine/object/Random.h"
#include "engine/platform/Settings.h"
#include "tools/play/Child.h"

namespace {

using Words = std::string_view;

engine::Key keyNamed(Words name) {
  using engine::Key;
  static const std::map<std::string, Key, std::less<>> keys = {
      {"Left", Key::Left},     {"Right", Key::Right}, {"Up", Key::Up},
      {"Down", Key::Down},     {"Tab", Key::Tab},     {"Return", Key::Return},
      {"Escape", Key::Escape}, {"Space", Key::Space}, {"Backspace", Key::Backspace}};
  if (const auto found = keys.find(name); found != keys.end()) return found->second;
  if (name.size() == 1 && name[0] >= '0' && name[0] <= '9')
    return static_cast<Key>(static_cast<int>(Key::Digit0) + (name[0] - '0'));
  throw engine::DataError("no key \"" + std::string(name) + "\"");
}

void carryOut(Driver& driver, Words line) {
  const std::size_t blank = std::min(line.find(' '), line.size());
  const Words command = line.substr(0, blank), rest = engine::data::trim(line.substr(blank));
  if (command == "tap")
    driver.tap(rest);
  else if (command == "key")
    driver.key(keyNamed(rest));
  else if (line == "new family")
    driver.beNewFamily();
  else if (command == "seed")
    engine::random().seed(static_cast<std::uint32_t>(engine::data::number(rest)));
  else if (command == "won")
    Child::hasWon(static_cast<int>(engine::data::number(rest)));
  else if (command == "earn") {
    if (!Child(driver).earn(std::string(rest))) throw engine::DataError("it didn't come");
  } else if (command == "type")
    driver.type(std::string(rest));
  else if (command == "picture")
    driver.savePicture(std::string(rest));
  else if (command == "tree")
    std::cout << driver.tree(rest);
  else if (command == "wait" && rest.starts_with("for ")) {
    if (!driver.waitUntil([&] { return bool(driver.find(rest.substr(4))); }))
      throw engine::DataError("it didn't come");
  } else if (command == "wait") {
    driver.wait(engine::data::number(rest));
  } else if (const std::size_t value = rest.rfind(' '); command == "setting" && value != rest.npos) {
    engine::settings().set(rest.substr(0, value), rest.substr(value + 1));
  } else if (const std::size_t to = rest.find(" to "); command == "drag" && to != rest.npos) {
    driver.drag(rest.substr(0, to), rest.substr(to + 4));
  } else if (const std::size_t by = rest.find('x'); command == "size" && by != rest.npos) {
    driver.resize(static_cast<int>(engine::data::number(rest.substr(0, by))),
                  static_cast<int>(engine::data::number(rest.substr(by + 1))));
  } else {
    throw engine::DataError("no such command");
  }
}

}  // namespace

int main(int count, char** arguments) {
  std::ifstream file;
  if (count > 1) file.open(arguments[1]);
  if (count > 2 || !file) {
    std::fprintf(stderr, "usage: driver [FILE]\n");
    return 2;
  }
  std::istream& script = count > 1 ? file : std::cin;
  Driver driver(gameSetup());
  int number = 0;
  for (std::string line; std::getline(script, line);) {
    ++number;
    const Words command = engine::data::trim(line);
    if (command.empty() || command.starts_with('#')) continue;
    try {
      carryOut(driver, command);
    } catch (const std::exception& failure) {
      std::fprintf(stderr, "%d: %s: %s\n", number, line.c_str(), failure.what());
      return 1;
    }
  }
  return 0;
}
