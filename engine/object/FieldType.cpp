/*
 * Turns the text of data files into pieces, numbers, enumeration values, objects and colours. The
 * other readers build on trimming and splitting, whose results are views into the given text and
 * must not outlive it. Numbers and colours must use up their whole text, or DataError is thrown.
 */
#include "engine/object/FieldType.h"

#include <charconv>

#include "engine/object/Object.h"
#include "engine/object/Types.h"

namespace engine {

namespace data {

std::string_view trim(std::string_view text) {
  const std::size_t first = text.find_first_not_of(" \t\r\n");
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

std::vector<std::string_view> split(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  // Blank text has no pieces, rather than a single empty one.
  if (trim(text).empty()) return pieces;
  std::size_t start = 0;
  int depth = 0;
  // Runs one step past the end, so that the last piece is added like the others.
  for (std::size_t i = 0; i <= text.size(); ++i) {
    if (i < text.size()) {
      if (text[i] == '(') ++depth;
      if (text[i] == ')') --depth;
      // Separators in parentheses don't count: "A.f(1;2);B.g" splits at ";" into "A.f(1;2)" and
      // "B.g".
      if (text[i] != separator || depth > 0) continue;
    }
    pieces.push_back(trim(text.substr(start, i - start)));
    start = i + 1;
  }
  return pieces;
}

std::string valueIn(std::string_view table, std::string_view name, std::string_view otherwise) {
  // The first row of that name wins, and its value may hold further "=" signs: "a=b=c" gives "b=c"
  // for "a".
  for (const std::string_view row : split(table, ' '))
    if (row.substr(0, row.find('=')) == name) return std::string(row.substr(name.size() + 1));
  return std::string(otherwise);
}

double number(std::string_view text) {
  text = trim(text);
  double value = 0;
  const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), value);
  // Checking the end refuses "12px". The last check is needed because from_chars also reads "inf"
  // and "nan".
  if (failure != std::errc() || end != text.data() + text.size() || !std::isfinite(value))
    throw DataError("no number: \"" + std::string(text) + "\"");
  return value;
}

std::vector<float> numbers(std::string_view text, std::size_t count) {
  std::vector<float> list;
  // Two blanks in a row leave an empty piece between them, which is passed over here.
  for (std::string_view piece : split(text, ' '))
    if (!piece.empty()) list.push_back(static_cast<float>(number(piece)));
  if (list.size() != count)
    throw DataError(std::to_string(count) + " numbers wanted: \"" + std::string(text) + "\"");
  return list;
}

long enumeration(std::type_index type, std::string_view typeName, std::string_view name) {
  if (const std::optional<long> value = types().valueOf(type, name)) return *value;
  throw DataError("no " + std::string(typeName) + " \"" + std::string(name) + "\"");
}

Object& objectAt(std::string_view path, const ReadPlace& place) {
  if (path == ".") return *place.object;
  if (path == "/") return *place.root;
  if (Ref<Object> found = place.root->child(path)) return *found;
  throw DataError("no object at \"" + std::string(path) + "\" below the template's root, where paths begin");
}

// The given test decides what fits, and the first such component is taken; the type's name serves
// only the message.
Component& componentAt(std::string_view path, const ReadPlace& place, std::string_view typeName,
                       bool (*fits)(Component&)) {
  for (const Ref<Component>& component : objectAt(path, place).components())
    if (fits(*component)) return *component;
  throw DataError("no " + std::string(typeName) + " at \"" + std::string(path) + "\"");
}

int lineAt(std::string_view file, std::ptrdiff_t offset) {
  const auto end = file.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(file));
  return 1 + static_cast<int>(std::count(file.begin(), end, '\n'));
}

}  // namespace data

Ref<Object> FieldType<Ref<Object>>::read(std::string_view text, const ReadPlace& place) {
  return data::objectAt(text, place);
}
Ref<Object> FieldType<Ref<Object>>::copied(const Ref<Object>& value, const CopyMap& map) {
  return map.find(value.get());
}

Colour FieldType<Colour>::read(std::string_view text, const ReadPlace&) {
  std::uint32_t value = 0;
  const bool shaped = (text.size() == 7 || text.size() == 9) && text[0] == '#';
  const char* const last = text.data() + text.size();
  // At most eight hex digits fit the 32 bits, so reaching the end is proof enough that all were
  // read.
  if (!shaped || std::from_chars(text.data() + 1, last, value, 16).ptr != last)
    throw DataError("no colour: \"" + std::string(text) + "\"");
  if (text.size() == 7) return Colour::hex(value);
  // The last two digits are the opacity: "#ff000080" gives ff0000 and 128/255, about 0.5.
  return Colour::hex(value >> 8, static_cast<float>(value & 255) / 255);
}

}  // namespace engine
