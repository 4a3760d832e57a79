#pragma once

#include <string_view>

namespace engine {

namespace names {

/// g++ and clang++ describe a function template as "… [with auto Member = &Menu::title; …]".
constexpr std::string_view argument(std::string_view description) {
  const std::size_t start = description.find(" = ") + 3;
  return description.substr(start, description.find_first_of(";]", start) - start);
}
constexpr std::string_view withoutScope(std::string_view name) {
  return name.substr(name.find_last_of(": &") + 1);
}

}  // namespace names

/// What the code calls a member: "title" for `&Menu::title`.
template <auto Member>
constexpr std::string_view memberName() {
  return names::withoutScope(names::argument(__PRETTY_FUNCTION__));
}

/// What the code calls a class, without its scope and template arguments.
template <class T>
constexpr std::string_view typeName() {
  const std::string_view name = names::argument(__PRETTY_FUNCTION__);
  return names::withoutScope(name.substr(0, name.find('<')));
}

}  // namespace engine
