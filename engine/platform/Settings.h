#pragma once

#include <map>
#include <string>
#include <string_view>

namespace engine {

class Folder;

/// What a tablet would tell and a desktop can't, and the addresses that the game uses: lines of "name =
/// value" in `settings.txt` of the private data folder, read once at start. The first start writes the file
/// with every known setting and its default.
class Settings {
 public:
  explicit Settings(const Folder& folder);

  /// A setting that the file doesn't have is empty.
  std::string text(std::string_view name) const;
  int number(std::string_view name, int otherwise) const;
  bool isOn(std::string_view name) const { return text(name) == "yes"; }
  /// Until the program ends; tests use it.
  void set(std::string_view name, std::string_view value) { values_[std::string(name)] = value; }

 private:
  std::map<std::string, std::string, std::less<>> values_;
};

Settings& settings();

}  // namespace engine
