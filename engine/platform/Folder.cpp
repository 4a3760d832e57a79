#include "engine/platform/Folder.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>
#include <stdexcept>
#include <utility>

#include "engine/object/Log.h"
#include "engine/platform/LateWrites.h"

namespace engine {

namespace fs = std::filesystem;

Folder::Folder(std::string path) : path_(std::move(path)) {
  std::error_code failure;
  fs::create_directories(path_, failure);
  if (failure) log::error("can't make the folder ", path_, ": ", failure.message());
  LateWrites::all().goOn(path_);
}

bool Folder::isName(std::string_view name) {
  return !name.empty() && name != "." && name != ".." &&
         name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

std::string Folder::pathOf(std::string_view name) const {
  return isName(name) ? path_ + "/" + std::string(name) : std::string();
}

bool Folder::exists(std::string_view name) const {
  std::error_code failure;
  return isName(name) &&
         (LateWrites::all().content(pathOf(name)) || fs::is_regular_file(pathOf(name), failure));
}

std::vector<std::string> Folder::names() const {
  std::set<std::string> names;
  std::error_code failure;
  for (const std::string& path : LateWrites::all().pathsIn(path_)) names.insert(fs::path(path).filename());
  for (const auto& entry : fs::directory_iterator(path_, failure))
    if (entry.is_regular_file(failure) && !LateWrites::isTemporary(entry.path().string()))
      names.insert(entry.path().filename());
  return {names.begin(), names.end()};
}

std::optional<std::string> Folder::read(std::string_view name) const {
  if (!isName(name)) return std::nullopt;
  if (auto content = LateWrites::all().content(pathOf(name))) return content;
  std::error_code failure;
  if (!fs::is_regular_file(pathOf(name), failure)) return std::nullopt;
  std::ifstream in(pathOf(name), std::ios::binary);
  std::string content{std::istreambuf_iterator<char>(in), {}};
  if (!in.is_open() || in.bad()) return std::nullopt;
  return content;
}

bool Folder::write(std::string_view name, std::string_view content, Manner manner) const {
  if (!isName(name)) {
    log::error("no file can be called \"", name, "\"");
    return false;
  }
  if (!LateWrites::all().write(pathOf(name), content, manner.keepsOld)) return false;
  if (manner.lasting) finish();
  return true;
}

void Folder::finish() const { LateWrites::all().finish(); }

bool Folder::move(std::string_view from, std::string_view to) const {
  return isName(from) && isName(to) && LateWrites::all().move(pathOf(from), pathOf(to));
}

bool Folder::remove(std::string_view name) const {
  return isName(name) && LateWrites::all().remove(pathOf(name));
}

bool moveLasting(const std::string& from, const std::string& to) {
  return flushToDisk(from) && std::rename(from.c_str(), to.c_str()) == 0;
}

Folder Folder::folder(std::string_view name) const {
  if (!isName(name)) throw std::invalid_argument("no folder can be called \"" + std::string(name) + "\"");
  return Folder(pathOf(name));
}

}  // namespace engine
