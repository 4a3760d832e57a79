#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

/// May a line begin with this character?
enum class LineStart : std::uint8_t { No, Yes, Must };

/// Looks lost at the start of a line: a stop, a closing bracket, small kana, the Thai sign that repeats a
/// word, or the end of a Burmese syllable.
bool belongsToLineBefore(std::u32string_view text, std::size_t at);

/// Where lines may begin: at words, also in languages that are written without blanks.
std::vector<LineStart> lineStarts(std::u32string_view text);

/// The direction of each character, as a depth of nesting: odd ones run from right to left. Empty when all of
/// the text runs from left to right; digits alone always do.
std::vector<std::uint8_t> directions(std::u32string_view text);

}  // namespace engine
