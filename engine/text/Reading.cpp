#include "engine/text/Reading.h"

#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <memory>
#include <string>

namespace engine {

namespace {

/// A text as ICU wants it, and where each of its units belongs.
struct Utf16 {
  std::u16string units;
  std::vector<int> characterOf;

  explicit Utf16(std::u32string_view text) {
    units.reserve(text.size());
    characterOf.reserve(text.size() + 1);
    for (std::size_t i = 0; i < text.size(); ++i) {
      const char32_t c = text[i];
      if (c > 0xFFFF) add(static_cast<char16_t>(0xD7C0 + (c >> 10)), i);
      add(static_cast<char16_t>(c > 0xFFFF ? 0xDC00 + (c & 0x3FF) : c), i);
    }
    characterOf.push_back(static_cast<int>(text.size()));
  }
  int32_t size() const { return static_cast<int32_t>(units.size()); }

 private:
  void add(char16_t unit, std::size_t character) {
    units.push_back(unit);
    characterOf.push_back(static_cast<int>(character));
  }
};

using Breaker = std::unique_ptr<UBreakIterator, void (*)(UBreakIterator*)>;
Breaker makeBreaker(const char* language) {
  UErrorCode status = U_ZERO_ERROR;
  return Breaker(ubrk_open(UBRK_LINE, language, nullptr, 0, &status), ubrk_close);
}

/// Knows the words of Thai and Burmese, and keeps Japanese and Korean phrases whole, which are easier to read
/// that way. In Japan “ always opens what is quoted; in German it closes it.
UBreakIterator* wordBreakerFor(std::u32string_view text) {
  static const Breaker eastern = makeBreaker("ja@lw=phrase"), other = makeBreaker("en");
  const bool isEastern = std::any_of(text.begin(), text.end(), [](char32_t c) {
    return (c >= 0x1100 && c <= 0x11FF) || (c >= 0x2E80 && c <= 0xD7FF);
  });
  return (isEastern ? eastern : other).get();
}

bool turnsRight(char32_t c) {
  switch (u_charDirection(static_cast<UChar32>(c))) {
    case U_RIGHT_TO_LEFT:
    case U_RIGHT_TO_LEFT_ARABIC:
    case U_RIGHT_TO_LEFT_EMBEDDING:
    case U_RIGHT_TO_LEFT_OVERRIDE:
    case U_RIGHT_TO_LEFT_ISOLATE:
      return true;
    default:
      return false;
  }
}

/// In Burmese a consonant may close the syllable before it: a sign above it, or the next letter below it,
/// says that it has no vowel of its own.
bool closesSyllable(std::u32string_view text, std::size_t at) {
  constexpr char32_t first = 0x1000, last = 0x1021, dotBelow = 0x1037, stacker = 0x1039, silencer = 0x103A;
  if (text[at] < first || text[at] > last) return false;
  if (at > 0 && text[at - 1] == stacker) return true;
  const std::size_t sign = text.find_first_not_of(dotBelow, at + 1);
  return sign != text.npos && (text[sign] == stacker || text[sign] == silencer);
}

/// Japanese for small children is written in kana, with blanks between the phrases, and breaks only there.
bool isInKana(std::u32string_view text, std::size_t at) {
  const auto isKana = [](char32_t c) { return c >= 0x3041 && c <= 0x30FF; };
  return at > 0 && isKana(text[at - 1]) && isKana(text[at]);
}

}  // namespace

bool belongsToLineBefore(std::u32string_view text, std::size_t at) {
  constexpr char32_t thaiRepetition = 0xE46;
  switch (u_getIntPropertyValue(static_cast<UChar32>(text[at]), UCHAR_LINE_BREAK)) {
    case U_LB_CLOSE_PARENTHESIS:
    case U_LB_CLOSE_PUNCTUATION:
    case U_LB_CONDITIONAL_JAPANESE_STARTER:
    case U_LB_EXCLAMATION:
    case U_LB_INFIX_NUMERIC:
    case U_LB_NONSTARTER:
      return true;
    default:
      return text[at] == thaiRepetition || closesSyllable(text, at);
  }
}

std::vector<LineStart> lineStarts(std::u32string_view text) {
  std::vector<LineStart> starts(text.size() + 1, LineStart::No);
  for (std::size_t i = 0; i < text.size(); ++i)
    if (text[i] == '\n') starts[i + 1] = LineStart::Must;
  UBreakIterator* const breaker = wordBreakerFor(text);
  const Utf16 utf16(text);
  UErrorCode status = U_ZERO_ERROR;
  if (!breaker) return starts;
  ubrk_setText(breaker, utf16.units.data(), utf16.size(), &status);
  if (U_FAILURE(status)) return starts;
  for (int32_t at = ubrk_first(breaker); at != UBRK_DONE; at = ubrk_next(breaker)) {
    const auto character = static_cast<std::size_t>(utf16.characterOf[static_cast<std::size_t>(at)]);
    if (character < text.size() && (belongsToLineBefore(text, character) || isInKana(text, character)))
      continue;
    starts[character] = std::max(starts[character], LineStart::Yes);
  }
  return starts;
}

std::vector<std::uint8_t> directions(std::u32string_view text) {
  if (std::none_of(text.begin(), text.end(), turnsRight)) return {};
  static const std::unique_ptr<UBiDi, void (*)(UBiDi*)> reader(ubidi_open(), ubidi_close);
  const Utf16 utf16(text);
  UErrorCode status = U_ZERO_ERROR;
  ubidi_setPara(reader.get(), utf16.units.data(), utf16.size(), UBIDI_DEFAULT_LTR, nullptr, &status);
  const UBiDiLevel* const levels = ubidi_getLevels(reader.get(), &status);
  if (U_FAILURE(status)) return {};
  std::vector<std::uint8_t> list(text.size());
  for (int32_t i = 0; i < utf16.size(); ++i)
    list[static_cast<std::size_t>(utf16.characterOf[static_cast<std::size_t>(i)])] = levels[i];
  return list;
}

}  // namespace engine
