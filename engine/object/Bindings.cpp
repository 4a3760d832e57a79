/*
 * Reads a template's bindings, calls them, and re-aims them when their tree is copied. Type,
 * operation and target are all looked up while reading, so a wrong name throws DataError there and
 * a call only follows what was found. One bad part refuses the whole list.
 */
#include "engine/object/Bindings.h"

#include "engine/object/Log.h"
#include "engine/object/Object.h"
#include "engine/object/Types.h"

namespace engine {

void Bindings::call(const Argument& argument) const {
  // Goes over a copy, since an operation may change or destroy these very bindings.
  const std::vector<Binding> now = bindings_;
  for (const Binding& binding : now)
    log::guarded(binding.operation->name, binding.target.get(), [&] {
      const bool given = !std::holds_alternative<std::monostate>(binding.argument);
      binding.operation->call(*binding.target, given ? binding.argument : argument);
    });
}

namespace {

Component* ofType(const Object& object, std::string_view type) {
  for (const auto& component : object.componentList())
    if (component->type().name() == type) return component.get();
  return nullptr;
}

/// true, false, a number, the path of an object after "@", or a text with or without quotes.
Argument readArgument(std::string_view text, const ReadPlace& place) {
  if (text.starts_with('@')) return Ref<Object>(data::objectAt(text.substr(1), place));
  // Quotes keep 'true' or '3' a text. The size check stops a single quote from counting as both
  // ends.
  if (text.size() > 1 && text.front() == '\'' && text.back() == '\'')
    return std::string(text.substr(1, text.size() - 2));
  if (text == "true") return true;
  if (text == "false") return false;
  try {
    return data::number(text);
  } catch (const DataError&) {
    return std::string(text);
  }
}

}  // namespace

Bindings FieldType<Bindings>::read(std::string_view text, const ReadPlace& place) {
  Bindings bindings;
  for (std::string_view part : data::split(text, ';')) {
    const std::string whole(part);
    Bindings::Binding binding;
    // The argument comes off first, so that a dot or colon inside it, as in "TileList.pick(1.5)",
    // isn't taken for the one before the operation or after the path.
    if (const std::size_t open = part.find('('); open != std::string_view::npos && part.back() == ')') {
      binding.argument = readArgument(data::trim(part.substr(open + 1, part.size() - open - 2)), place);
      part = part.substr(0, open);
    }
    const Object* from = place.object;
    // "Board/Tiles: TileList.pick(3)" has become "Board/Tiles: TileList.pick" here; it splits into
    // the path, then the type TileList and the operation pick.
    const std::size_t colon = part.rfind(':');
    if (colon != std::string_view::npos) {
      from = &data::objectAt(data::trim(part.substr(0, colon)), place);
      part = data::trim(part.substr(colon + 1));
    }
    const std::size_t dot = part.rfind('.');
    if (dot == std::string_view::npos) throw DataError("no operation: \"" + whole + "\"");
    const std::string_view type = part.substr(0, dot), operation = part.substr(dot + 1);
    const TypeInfo* known = types().find(type);
    if (!known) throw DataError("no type \"" + std::string(type) + "\"");
    binding.operation = known->operation(operation);
    if (!binding.operation)
      throw DataError(std::string(type) + " has no operation \"" + std::string(operation) + "\"");
    Component* target = ofType(*from, type);
    // The search climbs to the parents only without a path. An object named by its path must have
    // the component itself.
    while (!target && colon == std::string_view::npos && (from = from->parent().get()))
      target = ofType(*from, type);
    if (!target) throw DataError("no " + std::string(type) + " to call for \"" + whole + "\"");
    binding.target = *target;
    bindings.bindings_.push_back(std::move(binding));
  }
  return bindings;
}

Bindings FieldType<Bindings>::copied(const Bindings& value, const CopyMap& map) {
  Bindings copy = value;
  for (Bindings::Binding& binding : copy.bindings_) {
    // Without this the copy would go on calling the original's components. An object handed over
    // as argument is looked up likewise.
    binding.target = map.find(binding.target.get());
    if (Ref<Object>* object = std::get_if<Ref<Object>>(&binding.argument)) *object = map.find(object->get());
  }
  return copy;
}

}  // namespace engine
