#pragma once

#include <type_traits>

#include "engine/object/FieldType.h"

namespace engine {

class Sequence;

/// Runs the routine that an operation called by name has returned, on its component.
void startNamed(Component& component, Sequence&& routine);

// What a binding has, as what an operation asks for; DataError when it doesn't fit.
double argumentNumber(const Argument& argument);
bool argumentBool(const Argument& argument);
std::string argumentText(const Argument& argument);
Ref<Object> argumentObject(const Argument& argument);
PointerEvent& argumentPointer(const Argument& argument);

template <class A>
decltype(auto) argumentAs(const Argument& argument) {
  using Value = std::remove_cvref_t<A>;
  if constexpr (std::is_same_v<Value, bool>)
    return argumentBool(argument);
  else if constexpr (std::is_arithmetic_v<Value>)
    return static_cast<Value>(argumentNumber(argument));
  else if constexpr (std::is_same_v<Value, std::string>)
    return argumentText(argument);
  else if constexpr (std::is_same_v<Value, Ref<Object>>)
    return argumentObject(argument);
  else if constexpr (std::is_same_v<Value, PointerEvent>)
    return argumentPointer(argument);
  else
    static_assert(!sizeof(Value),
                  "called by name, an operation takes a bool, number, text, object or pointer event");
}

}  // namespace engine
