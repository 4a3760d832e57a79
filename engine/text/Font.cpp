/*
 * Chooses the face that draws a character, and opens font files only when one of their characters
 * is wanted. Loading a font reads just its table of slices: file names and character ranges.
 * `face` then tries the face before, the font's own slices and finally the other fonts, while
 * `open` keeps each opened face in its slice. The faces belong to the font, so the pointers handed
 * out last no longer than it does.
 */
#include "engine/text/Font.h"

#include <unicode/uchar.h>

#include <algorithm>
#include <charconv>
#include <set>

#include "engine/object/FieldType.h"
#include "engine/object/Log.h"
#include "engine/text/Characters.h"

namespace engine {

namespace {

/// How much a face is thickened that has to stand in for a bold one.
constexpr float boldness = .009f;

/// Blanks look the same in every face, marks belong to the letter before them.
bool staysWithLetterBefore(char32_t character) {
  return character == ' ' || character == 0xA0 || u_getCombiningClass(static_cast<UChar32>(character)) != 0;
}
// Such as the zero width joiner: it shapes its neighbours but has no picture, so no font need have
// it.
bool isUnseen(char32_t character) {
  return u_hasBinaryProperty(static_cast<UChar32>(character), UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

void warnOnce(char32_t character) {
  static std::set<char32_t> known;
  if (known.insert(character).second)
    log::warning("no font has the character \"", utf8({&character, 1}), "\"");
}

/// All fonts, those first that help others out first.
std::vector<Asset<Font>> fontsInOrder() {
  // Pairs sort by place and then by name, which keeps the order fixed when two fonts have the same
  // place.
  std::vector<std::pair<double, std::string>> order;
  for (const AssetEntry* entry : resources().entries(AssetLoader<Font>::kind))
    order.emplace_back(data::number(entry->details.at(0)), entry->name);
  std::sort(order.begin(), order.end());
  std::vector<Asset<Font>> fonts;
  for (const auto& [place, name] : order)
    if (Asset<Font> font = resources().load<Font>(name)) fonts.push_back(std::move(font));
  return fonts;
}

/// "20-7E A0 AE-FF"
std::vector<CharacterRange> ranges(std::string_view text) {
  std::vector<CharacterRange> list;
  for (std::string_view piece : data::split(text, ' ')) {
    const char* const end = piece.data() + piece.size();
    std::uint32_t first = 0;
    const char* const rest = std::from_chars(piece.data(), end, first, 16).ptr;
    std::uint32_t last = first;
    // Without a hyphen the piece is a single character: "A0" gives A0 to A0, while "20-7E" gives
    // 20 to 7E.
    if (rest != end) std::from_chars(rest + 1, end, last, 16);
    list.push_back({first, last});
  }
  return list;
}

}  // namespace

// A binary search, so the file must list its ranges in ascending order and without overlap. With
// 20-7E and A0-FF, 0x90 finds A0 as the first range beyond it, steps back to 20-7E, and isn't
// covered as it exceeds 7E.
bool Font::Slice::covers(char32_t character) const {
  const auto after =
      std::upper_bound(ranges.begin(), ranges.end(), character,
                       [](char32_t c, const CharacterRange& range) { return c < range.first; });
  return after != ranges.begin() && character <= std::prev(after)->last;
}

Asset<Font> Font::usual() {
  // Held weakly, so that this shortcut doesn't keep a font alive; once it has gone, the search is
  // made again.
  static std::weak_ptr<const Font> known;
  if (auto font = known.lock()) return font;
  const std::vector<Asset<Font>> fonts = fontsInOrder();
  if (fonts.empty()) return nullptr;
  known = fonts.front().shared();
  return fonts.front();
}

const Face* Font::face(char32_t character, bool bold, const Face* before) const {
  // Must come first: further down, an unseen character might change the face in the middle of a
  // word, or cause a warning.
  if (isUnseen(character)) return before ? before : ownFace(' ', bold);
  // A change of face would part a mark from its letter, since each face is shaped by itself.
  if (before && staysWithLetterBefore(character) && before->has(character)) return before;
  if (const Face* own = ownFace(character, bold)) return own;
  // Weak pointers, because fonts that list each other as owners would never be freed.
  if (others_.empty())
    for (const Asset<Font>& font : fontsInOrder()) others_.push_back(font.shared());
  for (const auto& other : others_)
    if (const auto font = other.lock())
      if (const Face* found = font->ownFace(character, bold)) return found;
  warnOnce(character);
  return nullptr;
}

const Face* Font::ownFace(char32_t character, bool bold) const {
  // The first slice that covers the character decides. If its file can't be opened the result is
  // null, and `face` goes on to the other fonts.
  for (const Slice& slice : slices_)
    if (slice.covers(character)) return open(slice, bold);
  return nullptr;
}

const Face* Font::open(const Slice& slice, bool bold) const {
  std::unique_ptr<Face>& face = slice.faces[bold];
  if (!face && !slice.broken) {
    // Without a bold file the usual one is opened a second time, with wider strokes: a thickening
    // of .002 becomes .011. Both faces are kept, each in its own place.
    const bool standsIn = bold && slice.files[1].empty();
    const std::string& file = slice.files[bold && !standsIn];
    const float thickening = thickening_ + (standsIn ? boldness : 0);
    // A failure marks the whole slice, so the file isn't tried again for each further character. A
    // face opened earlier in the other weight stays in use.
    slice.broken = !log::guarded(file.c_str(), [&] {
      face = std::make_unique<Face>(resources().read(file), scale_, thickening, language_);
    });
  }
  return face.get();
}

std::shared_ptr<const Font> AssetLoader<Font>::load(const Bundle& bundle, const AssetEntry& entry) {
  const auto font = std::make_shared<Font>();
  font->name_ = entry.name;
  font->scale_ = static_cast<float>(data::number(entry.details.at(1)));
  font->lineHeight_ = static_cast<float>(data::number(entry.details.at(2)));
  font->thickening_ = static_cast<float>(data::number(entry.details.at(3)));
  font->language_ = entry.details.at(4);
  // "fonts/a.txt" gives "fonts/". Without a slash, `npos` + 1 is 0 and the folder is empty.
  const std::string folder = entry.file.substr(0, entry.file.rfind('/') + 1);
  const Bytes bytes = bundle.read(entry.file);
  const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
  for (std::string_view line : data::split(text, '\n')) {
    if (line.empty()) continue;
    const auto cells = data::split(line, '\t');
    if (cells.size() != 3) throw DataError("no slice of a font: \"" + std::string(line) + "\"");
    Font::Slice& slice = font->slices_.emplace_back();
    slice.files[0] = folder + std::string(cells[0]);
    // Left empty, it tells `open` to thicken the usual face.
    if (!cells[1].empty()) slice.files[1] = folder + std::string(cells[1]);
    slice.ranges = ranges(cells[2]);
  }
  return font;
}

}  // namespace engine
