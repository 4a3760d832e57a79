#include "engine/text/Reading.h"

#include <unicode/ubidi.h>
#include <unicode/ubrk.h>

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

/// Knows the words of Thai and Burmese, and keeps Japanese and Korean phrases whole, which are easier to read
/// that way.
UBreakIterator* wordBreaker() {
  static const std::unique_ptr<UBreakIterator, void (*)(UBreakIterator*)> breaker = [] {
    UErrorCode status = U_ZERO_ERROR;
    return std::unique_ptr<UBreakIterator, void (*)(UBreakIterator*)>(
        ubrk_open(UBRK_LINE, "ja@lw=phrase", nullptr, 0, &status), ubrk_close);
  }();
  return breaker.get();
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

}  // namespace

std::vector<LineStart> lineStarts(std::u32string_view text) {
  std::vector<LineStart> starts(text.size() + 1, LineStart::No);
  for (std::size_t i = 0; i < text.size(); ++i)
    if (text[i] == '\n') starts[i + 1] = LineStart::Must;
  UBreakIterator* const breaker = wordBreaker();
  const Utf16 utf16(text);
  UErrorCode status = U_ZERO_ERROR;
  if (!breaker) return starts;
  ubrk_setText(breaker, utf16.units.data(), utf16.size(), &status);
  if (U_FAILURE(status)) return starts;
  for (int32_t at = ubrk_first(breaker); at != UBRK_DONE; at = ubrk_next(breaker)) {
    LineStart& start = starts[static_cast<std::size_t>(utf16.characterOf[static_cast<std::size_t>(at)])];
    start = std::max(start, LineStart::Yes);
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
