/*
 * Keeps the registry that leads from a type, or from its name in data, to its description, and
 * turns loosely typed arguments into what an operation takes. `byType_` owns the descriptions and
 * `byName_` only points at them; `entry` fills both together. A lookup of something unknown comes
 * back empty, whereas an argument that doesn't fit throws a `DataError`.
 */
#include "engine/object/Types.h"

#include <algorithm>

#include "engine/object/Object.h"
#include "engine/time/Sequence.h"

namespace engine {

namespace {
// The result points into the list, so it holds only until the list changes.
template <class List>
auto* named(const List& list, std::string_view name) {
  const auto found =
      std::find_if(list.rbegin(), list.rend(), [&](const auto& item) { return item.name == name; });
  return found == list.rend() ? nullptr : &*found;
}
}  // namespace

// A later entry replaces an inherited one of the same name.
const Field* TypeInfo::field(std::string_view name) const { return named(fields_, name); }
const ItemList* TypeInfo::items(std::string_view name) const { return named(items_, name); }
const Operation* TypeInfo::operation(std::string_view name) const { return named(operations_, name); }

// Entries run in the order of description, replaced ones included, so of two with one name the
// later is copied last.
void TypeInfo::copyFields(const void* from, void* to, const CopyMap& map) const {
  for (const Field& field : fields_) field.copy(from, to, map);
  for (const ItemList& list : items_) list.copy(from, to, map);
}

const TypeInfo* Types::find(std::string_view name) const {
  const auto found = byName_.find(name);
  return found == byName_.end() ? nullptr : found->second;
}

const TypeInfo* Types::find(std::type_index type) const {
  const auto found = byType_.find(type);
  return found == byType_.end() ? nullptr : found->second.get();
}

std::vector<const TypeInfo*> Types::all() const {
  std::vector<const TypeInfo*> list;
  for (const auto& [name, type] : byName_) list.push_back(type);
  return list;
}

TypeInfo& Types::entry(std::type_index type, std::string name) {
  std::unique_ptr<TypeInfo>& info = byType_[type];
  if (!info) info = std::make_unique<TypeInfo>();
  // Described anew (a second start in one process), it begins from nothing but keeps its address.
  *info = {};
  // Copied, because the next line moves the name. If two types share a name, the later one gets it
  // and the earlier is found by its type alone.
  info->name_ = name;
  byName_[std::move(name)] = info.get();
  return *info;
}

const TypeInfo& Types::of(std::type_index type, std::string_view name, MakeComponent make) {
  if (const TypeInfo* known = find(type)) return *known;
  TypeInfo& info = entry(type, std::string(name));
  info.makeComponent = make;
  return info;
}

const TypeInfo& componentType(std::type_index type, std::string_view name, MakeComponent make) {
  return types().of(type, name, make);
}

// An unknown enumeration and an unknown name both give nothing; of equal names the first wins,
// unlike with fields.
std::optional<long> Types::valueOf(std::type_index enumeration, std::string_view name) const {
  if (const auto known = enumerations_.find(enumeration); known != enumerations_.end())
    for (const auto& [text, value] : known->second)
      if (text == name) return value;
  return std::nullopt;
}

Types& types() {
  static Types all;
  return all;
}

// Arguments

void startNamed(Component& component, Sequence&& routine) { component.start(std::move(routine)); }

namespace {
[[noreturn]] void misfit(const char* wanted) {
  throw DataError(std::string("the operation wants ") + wanted);
}
}  // namespace

// A flag counts as 1 or 0 and a text is parsed; no argument at all throws.
double argumentNumber(const Argument& argument) {
  if (const double* number = std::get_if<double>(&argument)) return *number;
  if (const bool* flag = std::get_if<bool>(&argument)) return *flag;
  if (const std::string* text = std::get_if<std::string>(&argument)) return data::number(*text);
  misfit("a number");
}

bool argumentBool(const Argument& argument) {
  if (const bool* flag = std::get_if<bool>(&argument)) return *flag;
  // Anything but zero is true, 0.5 and -1 included.
  if (const double* number = std::get_if<double>(&argument)) return *number != 0;
  if (const std::string* text = std::get_if<std::string>(&argument)) return FieldType<bool>::read(*text, {});
  misfit("true or false");
}

// No argument gives an empty text, but a number or flag isn't written out: it throws.
std::string argumentText(const Argument& argument) {
  if (const std::string* text = std::get_if<std::string>(&argument)) return *text;
  if (std::holds_alternative<std::monostate>(argument)) return {};
  misfit("a text");
}

Ref<Object> argumentObject(const Argument& argument) {
  if (const Ref<Object>* object = std::get_if<Ref<Object>>(&argument)) return *object;
  if (std::holds_alternative<std::monostate>(argument)) return nullptr;
  misfit("an object");
}

// A null event is refused like a wrong type, since the result is a reference.
PointerEvent& argumentPointer(const Argument& argument) {
  if (PointerEvent* const* event = std::get_if<PointerEvent*>(&argument); event && *event) return **event;
  misfit("a pointer event");
}

}  // namespace engine
