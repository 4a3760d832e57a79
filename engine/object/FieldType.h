#pragma once

#include <charconv>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/object/DataError.h"
#include "engine/object/Geometry.h"
#include "engine/object/Resources.h"

namespace engine {

class Component;
class Object;
struct PointerEvent;

/// What a binding hands to an operation.
using Argument = std::variant<std::monostate, bool, double, std::string, Ref<Object>, PointerEvent*>;

/// Where a field stands while its text is read: paths go from the template's root, and assets are looked for
/// in the bundle that the template comes from before the built-in resources.
struct ReadPlace {
  Object* object = nullptr;
  Object* root = nullptr;
  const Bundle* bundle = nullptr;
};

/// From the originals to their copies, while a subtree is copied.
class CopyMap {
 public:
  void put(const void* original, void* copy) { copies_[original] = copy; }
  /// The copy of what was copied along; anything else stays what it is.
  template <class T>
  T* find(T* original) const {
    const auto found = copies_.find(original);
    return found == copies_.end() ? original : static_cast<T*>(found->second);
  }

 private:
  std::unordered_map<const void*, void*> copies_;
};

/// How a kind of field is written in data. Types of other headers add theirs beside themselves.
///   static V read(std::string_view text, const ReadPlace& place);       throws DataError
///   static constexpr bool needsTree;                                    read once the whole template stands
///   static V copied(const V& value, const CopyMap& map);
template <class V>
struct FieldType;
template <class V>
concept Readable = requires {
  FieldType<V>::needsTree;
};
template <class V>
constexpr bool isReadable = Readable<V>;

template <class V>
struct PlainField {
  static constexpr bool needsTree = false;
  static const V& copied(const V& value, const CopyMap&) { return value; }
};

namespace data {

std::string_view trim(std::string_view text);
/// Cuts at each `separator` outside parentheses and trims the pieces; an empty text has none.
std::vector<std::string_view> split(std::string_view text, char separator);
/// Of a table written as "name=value name=value".
std::string valueIn(std::string_view table, std::string_view name, std::string_view otherwise);
double number(std::string_view text);
/// `count` numbers between blanks.
std::vector<float> numbers(std::string_view text, std::size_t count);
long enumeration(std::type_index type, std::string_view typeName, std::string_view name);
/// The object at a path from the template's root; "." is the object that holds the field, "/" the root.
Object& objectAt(std::string_view path, const ReadPlace& place);
Component& componentAt(std::string_view path, const ReadPlace& place, std::string_view typeName,
                       bool (*fits)(Component&));
/// The line in which a character of a file stands, counted from 1.
int lineAt(std::string_view file, std::ptrdiff_t offset);

}  // namespace data

template <class V>
requires(std::is_arithmetic_v<V> && !std::is_same_v<V, bool>) struct FieldType<V> : PlainField<V> {
  static V read(std::string_view text, const ReadPlace&) {
    const double number = data::number(text);
    using Limits = std::numeric_limits<V>;
    if (number < static_cast<double>(Limits::lowest()) || number > static_cast<double>(Limits::max()))
      throw DataError("too large a number: \"" + std::string(text) + "\"");
    return static_cast<V>(number);
  }
};
template <>
struct FieldType<bool> : PlainField<bool> {
  static bool read(std::string_view text, const ReadPlace&) {
    if (text == "true") return true;
    if (text == "false") return false;
    throw DataError("neither true nor false: \"" + std::string(text) + "\"");
  }
};
template <>
struct FieldType<std::string> : PlainField<std::string> {
  static std::string read(std::string_view text, const ReadPlace&) { return std::string(text); }
};
template <class V>
requires std::is_enum_v<V>
struct FieldType<V> : PlainField<V> {
  static V read(std::string_view text, const ReadPlace&) {
    return static_cast<V>(data::enumeration(typeid(V), typeName<V>(), text));
  }
};
template <>
struct FieldType<Vec2> : PlainField<Vec2> {
  static Vec2 read(std::string_view text, const ReadPlace&) {
    const auto n = data::numbers(text, 2);
    return {n[0], n[1]};
  }
};
template <>
struct FieldType<Vec3> : PlainField<Vec3> {
  static Vec3 read(std::string_view text, const ReadPlace&) {
    const auto n = data::numbers(text, 3);
    return {n[0], n[1], n[2]};
  }
};
template <>
struct FieldType<Rect> : PlainField<Rect> {
  static Rect read(std::string_view text, const ReadPlace&) {
    const auto n = data::numbers(text, 4);
    return {n[0], n[1], n[2], n[3]};
  }
};
template <>
struct FieldType<Edges> : PlainField<Edges> {
  static Edges read(std::string_view text, const ReadPlace&) {
    const auto n = data::numbers(text, 4);
    return {n[0], n[1], n[2], n[3]};
  }
};
template <>
struct FieldType<Colour> : PlainField<Colour> {
  static Colour read(std::string_view text, const ReadPlace&);
};

/// "Path/To/Object".
template <>
struct FieldType<Ref<Object>> {
  static constexpr bool needsTree = true;
  static Ref<Object> read(std::string_view text, const ReadPlace& place);
  static Ref<Object> copied(const Ref<Object>& value, const CopyMap& map);
};
/// The path of the component's object.
template <class T>
requires std::is_base_of_v<Component, T>
struct FieldType<Ref<T>> {
  static constexpr bool needsTree = true;
  static Ref<T> read(std::string_view text, const ReadPlace& place) {
    const auto fits = [](Component& c) { return dynamic_cast<T*>(&c) != nullptr; };
    return dynamic_cast<T&>(data::componentAt(text, place, typeName<T>(), fits));
  }
  static Ref<T> copied(const Ref<T>& value, const CopyMap& map) {
    return dynamic_cast<T*>(map.find(static_cast<Component*>(value.get())));
  }
};

/// A field that names a resource; an empty text is none.
template <class T>
struct FieldType<Asset<T>> : PlainField<Asset<T>> {
  static Asset<T> read(std::string_view text, const ReadPlace& place) {
    if (text.empty()) return nullptr;
    if (place.bundle)
      if (Asset<T> found = place.bundle->load<T>(text)) return found;
    if (Asset<T> found = resources().load<T>(text)) return found;
    constexpr std::string_view kind = AssetLoader<T>::kind;
    // One that can't be read has been logged, and takes none of its list along.
    if (resources().has(kind, text) || (place.bundle && place.bundle->has(kind, text))) return nullptr;
    throw DataError("no " + std::string(kind) + " \"" + std::string(text) + "\"");
  }
};

/// An empty text is none.
template <Readable V>
struct FieldType<std::optional<V>> {
  static constexpr bool needsTree = FieldType<V>::needsTree;
  static std::optional<V> read(std::string_view text, const ReadPlace& place) {
    if (text.empty()) return std::nullopt;
    return FieldType<V>::read(text, place);
  }
  static std::optional<V> copied(const std::optional<V>& value, const CopyMap& map) {
    if (!value) return std::nullopt;
    return FieldType<V>::copied(*value, map);
  }
};

/// Items between ";".
template <Readable V>
struct FieldType<std::vector<V>> {
  static constexpr bool needsTree = FieldType<V>::needsTree;
  static std::vector<V> read(std::string_view text, const ReadPlace& place) {
    std::vector<V> list;
    for (std::string_view item : data::split(text, ';')) list.push_back(FieldType<V>::read(item, place));
    return list;
  }
  static std::vector<V> copied(const std::vector<V>& list, const CopyMap& map) {
    std::vector<V> copy;
    copy.reserve(list.size());
    for (const V& item : list) copy.push_back(FieldType<V>::copied(item, map));
    return copy;
  }
};

}  // namespace engine
