/*
 * Takes a string apart into shown characters, their places in the string and their looks. The
 * constructor walks through the string once: a known tag changes the list of open tags, from which
 * the look is worked out anew, and anything else is shown under the current look. Looks are stored
 * once and referred to by index, with the plain one at 0.
 */
#include "engine/text/Markup.h"

#include <algorithm>

#include "engine/object/FieldType.h"
#include "engine/text/Characters.h"

namespace engine {

/// A tag in small letters, without its angle brackets, and how many characters it takes.
struct Tag {
  std::string name, value;
  bool closes = false;
  std::size_t length = 0;
};

namespace {

// Expects the text to begin with the opening bracket. The tag size=30 in its brackets gives the
// name size, the value 30 and the length 9. No result means that the bracket is shown as a letter.
std::optional<Tag> tagAt(std::u32string_view text) {
  static constexpr std::size_t longest = 40;
  const std::size_t end = text.substr(0, longest).find(U'>');
  if (end == std::u32string_view::npos) return {};
  Tag tag;
  tag.length = end + 1;
  for (char32_t c : text.substr(1, end - 1)) {
    if (c < ' ' || c > '~') return {};
    tag.name.push_back(static_cast<char>(c >= 'A' && c <= 'Z' ? c + ('a' - 'A') : c));
  }
  if (tag.name.starts_with('/')) {
    tag.closes = true;
    tag.name.erase(0, 1);
  } else if (const std::size_t equals = tag.name.find('='); equals != std::string::npos) {
    tag.value = tag.name.substr(equals + 1);
    std::erase(tag.value, '"');
    tag.name.resize(equals);
  }
  const bool takesValue = tag.name == "size" || tag.name == "color";
  if (!takesValue && tag.name != "b" && tag.name != "i") return {};
  // An opening size or color needs a value, and an opening b or i mustn't have one.
  if (!tag.closes && takesValue == tag.value.empty()) return {};
  return tag;
}

std::optional<Colour> colourNamed(const std::string& name) {
  static constexpr std::pair<std::string_view, std::uint32_t> known[] = {
      {"black", 0x000000},  {"white", 0xFFFFFF},  {"grey", 0x808080},  {"red", 0xFF0000},
      {"green", 0x008000},  {"blue", 0x0000FF},   {"cyan", 0x00FFFF},  {"lime", 0x00FF00},
      {"yellow", 0xFFFF00}, {"orange", 0xFFA500}, {"purple", 0x800080}};
  for (const auto& [word, colour] : known)
    if (word == name) return Colour::hex(colour);
  return {};
}

/// A value that says nothing leaves the look as it is.
LetterLook changed(LetterLook look, const Tag& tag) {
  if (tag.name == "b") look.bold = true;
  if (tag.name == "i") look.slanted = true;
  try {
    // The lower bound keeps a tag from giving 0, which stands for the text's own size.
    if (tag.name == "size") look.size = std::clamp(static_cast<float>(data::number(tag.value)), 1.f, 1000.f);
    if (tag.name == "color") {
      look.colour = colourNamed(tag.value);
      if (!look.colour) look.colour = FieldType<Colour>::read(tag.value, {});
    }
  } catch (const DataError&) {
  }
  return look;
}

}  // namespace

Markup::Markup(std::u32string_view text, bool readsTags) {
  std::vector<Tag> open;
  std::uint16_t look = 0;
  looks.emplace_back();
  shown.reserve(text.size());
  std::size_t place = 0;  // behind the last character, or behind what closed after it
  for (std::size_t at = 0; at < text.size();) {
    const auto tag = readsTags && text[at] == '<' ? tagAt(text.substr(at)) : std::nullopt;
    const auto opened =
        std::find_if(open.rbegin(), open.rend(), [&](const Tag& o) { return tag && o.name == tag->name; });
    if (!tag || (tag->closes && opened == open.rend())) {
      // With a letter a, a b in bold tags and a c, the places are 0, 1, 9 and, for the end, 10:
      // b's place lies before its opening tag, c's behind the closing one.
      places.push_back(static_cast<int>(place));
      lookOf.push_back(look);
      shown.push_back(text[at]);
      place = ++at;
      continue;
    }
    at += tag->length;
    if (tag->closes) {
      // The search ran from the back, so this ends the innermost tag of that name. Tags opened
      // after it stay open, so they needn't be closed in order.
      open.erase(std::next(opened).base());
      place = at;
    } else {
      open.push_back(*tag);
    }
    look = lookUnder(open);
  }
  places.push_back(static_cast<int>(text.size()));
}

std::uint16_t Markup::lookUnder(const std::vector<Tag>& open) {
  LetterLook look;
  for (const Tag& tag : open) look = changed(look, tag);
  const auto known = std::find(looks.begin(), looks.end(), look);
  // A 16-bit index reaches 65536 looks. When the list is full, a new look would get the index
  // looks.size(), which the remainder turns into 0, the plain look.
  if (known != looks.end() || looks.size() > 0xFFFF)
    return static_cast<std::uint16_t>((known - looks.begin()) % looks.size());
  looks.push_back(look);
  return static_cast<std::uint16_t>(looks.size() - 1);
}

}  // namespace engine
