#include "engine/platform/Settings.h"

#include "engine/object/FieldType.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Wording.h"

namespace engine {

namespace {

constexpr std::string_view fileName = "settings.txt";

/// Every setting with its default: what a tablet in a family's living room would answer.
constexpr std::string_view defaults =
    R"(# What the game takes as true of this device. An empty value means: as the system says.
keyboard = no
language =
country =
# none, mobile or wifi
network =
# seconds without a byte until a connection counts as lost
patience = 30
# accepted, denied or none: the answer to "download over mobile data?"
mobile data =
free megabytes =
system level = 34
system =
device =
# the width of a screen cut-out, in pixels
cut-out = 0
# yes shows what only those who work on the game need
development build = no
# apps that count as installed, between blanks
installed apps =

# Addresses. With an empty one the game sends or opens nothing.
packs address =
# asked whether there is a network when the system sees none
connectivity address =
translation feedback address =
comments address =
store address =
# the game's own page in the store, and its makers' video channel
store page =
video channel =
# all other pages: this address with a button's name behind it, as in https://example.org/go/ + btn_pinboard
links address =
# a file of certificates to trust besides the system's
certificates =
)";

}  // namespace

Settings::Settings(const Folder& folder) {
  const auto take = [this](std::string_view content) {
    for (std::string_view line : lines(content)) {
      const std::size_t equals = line.find('=');
      if (line.starts_with('#') || equals == line.npos) continue;
      values_[std::string(data::trim(line.substr(0, equals)))] = data::trim(line.substr(equals + 1));
    }
  };
  take(defaults);
  if (const auto content = folder.read(fileName))
    take(*content);
  else
    (void)folder.write(fileName, defaults);
}

std::string Settings::text(std::string_view name) const {
  const auto found = values_.find(name);
  return found == values_.end() ? std::string() : found->second;
}

int Settings::number(std::string_view name, int otherwise) const {
  return wholeNumber(text(name), otherwise);
}

}  // namespace engine
