// Holds the texts of every language against the English ones. What a language lacks is told, and the build
// goes on; what the game would show wrongly fails it.

#include <cstdio>
#include <map>
#include <regex>
#include <set>

#include "tools/builder/XmlFile.h"

namespace builder {

namespace {

/// What a translation keeps as it stands: the places for numbers and names, and markup.
std::multiset<std::string> keptParts(const std::string& text) {
  static const std::regex kept("###|@@@|</?[a-z][^<>]*>");
  return {std::sregex_token_iterator(text.begin(), text.end(), kept), std::sregex_token_iterator()};
}

using Texts = std::map<std::string, pugi::xml_node>;

Texts textsOf(const XmlFile& file) {
  Texts texts;
  for (const pugi::xml_node string : file.root().children("string"))
    texts.try_emplace(file.text(string, "name"), string);
  return texts;
}

void compare(const XmlFile& file, const Texts& english) {
  const Texts texts = textsOf(file);
  for (const auto& [name, string] : texts) {
    const auto original = english.find(name);
    if (original == english.end()) throw file.fault(string, "English has no text \"" + name + "\"");
    const std::string asked = original->second.text().get();
    if (keptParts(string.text().get()) != keptParts(asked))
      throw file.fault(string, "\"" + name + "\" needs the same ###, @@@ and markup as \"" + asked + "\"");
  }
  std::string missing;
  for (const auto& [name, string] : english)
    if (!texts.contains(name)) missing += " " + name;
  if (!missing.empty())
    std::printf("%s: %zu missing:%s\n", file.name().c_str(), english.size() - texts.size(), missing.c_str());
}

}  // namespace

bool checkStrings(const Build& build) {
  bool good = true;
  for (const auto& [bundle, folder] : build.sources("strings")) {
    const XmlFile english(folder / "strings-EN.xml");
    const Texts originals = textsOf(english);
    for (const Path& table : filesBelow(folder, ".xml")) {
      try {
        compare(XmlFile(table), originals);
      } catch (const std::exception& fault) {
        std::fprintf(stderr, "%s\n", fault.what());
        good = false;
      }
    }
  }
  return good;
}

std::set<std::string> textNames(const Build& build) {
  std::set<std::string> names;
  for (const auto& [bundle, folder] : build.sources("strings"))
    for (const auto& [name, string] : textsOf(XmlFile(folder / "strings-EN.xml"))) names.insert(name);
  return names;
}

}  // namespace builder
