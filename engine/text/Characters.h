#pragma once

#include <string>
#include <string_view>

namespace engine {

/// Strings are kept in UTF-8. Where characters are counted, cut or compared one by one, they are spread out
/// first. Broken bytes become U+FFFD.
std::u32string characters(std::string_view utf8);
std::string utf8(std::u32string_view characters);

}  // namespace engine
