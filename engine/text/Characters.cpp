/*
 * Converts between UTF-8 and single code points. Both directions put U+FFFD for what is no valid
 * character, so neither fails on broken input. Decoding reads a first byte, gathers the bytes that
 * continue it, and only then judges the whole.
 */
#include "engine/text/Characters.h"

namespace engine {

namespace {

constexpr char32_t broken = 0xFFFD;

/// How many bytes a character has, by its first; 0 when none begins so.
int lengthOf(unsigned char first) {
  if (first < 0x80) return 1;
  // 0xC0 and 0xC1 could only begin needlessly long spellings of ASCII; from 0xF5 on, values would
  // exceed U+10FFFF.
  if (first >= 0xC2 && first < 0xE0) return 2;
  if (first >= 0xE0 && first < 0xF0) return 3;
  if (first >= 0xF0 && first < 0xF5) return 4;
  return 0;
}

// Surrogates are halves of UTF-16 pairs and no characters by themselves.
bool isCharacter(char32_t c) { return c <= 0x10FFFF && (c < 0xD800 || c > 0xDFFF); }

}  // namespace

std::u32string characters(std::string_view utf8) {
  // By length, the least value that needs so many bytes. E0 80 80 spells 0 in three bytes, which
  // is below 0x800, and so counts as broken.
  static constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
  std::u32string list;
  list.reserve(utf8.size());
  for (std::size_t at = 0; at < utf8.size();) {
    const auto first = static_cast<unsigned char>(utf8[at++]);
    const int length = lengthOf(first);
    char32_t c = length == 1 ? first : first & (0x7F >> length);
    int seen = 1;
    // Stops before a byte that doesn't continue the character, so that it is read afresh: E2 82 41
    // gives U+FFFD and then "A".
    for (; seen < length && at < utf8.size() && (utf8[at] & 0xC0) == 0x80; ++seen)
      c = c << 6 | (utf8[at++] & 0x3F);
    const bool whole = length > 0 && seen == length && c >= smallest[length] && isCharacter(c);
    list.push_back(whole ? c : broken);
  }
  return list;
}

std::string utf8(std::u32string_view characters) {
  std::string text;
  text.reserve(characters.size());
  const auto add = [&](char32_t bits) { text.push_back(static_cast<char>(bits)); };
  // Keeps the lowest six bits, so callers shift but needn't mask. U+20AC becomes E2 82 AC.
  const auto follow = [&](char32_t bits) { add(0x80 | (bits & 0x3F)); };
  for (char32_t c : characters) {
    if (!isCharacter(c)) c = broken;
    if (c < 0x80) {
      add(c);
    } else if (c < 0x800) {
      add(0xC0 | c >> 6);
      follow(c);
    } else if (c < 0x10000) {
      add(0xE0 | c >> 12);
      follow(c >> 6);
      follow(c);
    } else {
      add(0xF0 | c >> 18);
      follow(c >> 12);
      follow(c >> 6);
      follow(c);
    }
  }
  return text;
}

}  // namespace engine
