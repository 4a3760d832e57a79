/*
 * Turns plain Arabic letters into their joined presentation forms, and such forms back into
 * letters. `lookUp` reads one form's letters and joining sides from ICU; `formOf` builds the
 * reverse table from it at first use. `correct` walks through the text once, finds each letter's
 * neighbours across any marks between them, and asks that table for the form.
 */
#include "engine/text/ArabicForms.h"

#include <unicode/uchar.h>
#include <unicode/unorm2.h>

#include <map>

#include "engine/text/Characters.h"

namespace engine {

namespace {

using Joining = std::pair<bool, bool>;

/// Unicode's own table tells of every form which letters it stands for, and where in a word.
std::optional<ArabicForm> lookUp(char32_t character) {
  const auto c = static_cast<UChar32>(character);
  ArabicForm form;
  switch (u_getIntPropertyValue(c, UCHAR_DECOMPOSITION_TYPE)) {
    case U_DT_ISOLATED:
      break;
    case U_DT_INITIAL:
      form.joinsAfter = true;
      break;
    case U_DT_FINAL:
      form.joinsBefore = true;
      break;
    case U_DT_MEDIAL:
      form.joinsBefore = form.joinsAfter = true;
      break;
    default:
      return {};
  }
  UErrorCode status = U_ZERO_ERROR;
  UChar letters[32];
  // The raw mapping goes one step only: U+FE81 gives U+0622 whole. Full decomposition would split
  // that into U+0627 and U+0653, and `formOf` would no longer find the letter as texts write it.
  // The count is negative where there is no mapping.
  const int32_t count = unorm2_getRawDecomposition(unorm2_getNFKCInstance(&status), c, letters, 32, &status);
  if (U_FAILURE(status) || count <= 0) return {};
  form.letters.assign(letters, letters + count);  // all of them lie below U+10000
  return form;
}

/// The way back: from letters and the sides on which they join to the form.
char32_t formOf(const std::u32string& letters, Joining joins) {
  // U+FE91 is stored under the letter U+0628 with the sides {false, true}, so a beh that joins
  // only what follows finds it. Where two forms have the same letters and sides, `try_emplace`
  // keeps the lower one.
  static const auto forms = [] {
    std::map<std::pair<std::u32string, Joining>, char32_t> list;
    for (char32_t c = 0xFB50; c < 0xFEFD; ++c)
      if (const auto form = lookUp(c))
        list.try_emplace({form->letters, {form->joinsBefore, form->joinsAfter}}, c);
    return list;
  }();
  const auto found = forms.find({letters, joins});
  return found == forms.end() ? 0 : found->second;
}

// Those with which lam has ligatures, U+FEF5 to U+FEFC: one standing alone and one joined to the
// letter before, for each alef.
bool isAlef(char32_t c) { return c == 0x622 || c == 0x623 || c == 0x625 || c == 0x627; }

int joiningType(char32_t c) { return u_getIntPropertyValue(static_cast<UChar32>(c), UCHAR_JOINING_TYPE); }
bool isMark(char32_t c) { return joiningType(c) == U_JT_TRANSPARENT; }
// A join needs both neighbours to agree. Beh is dual joining and reaches to both sides; alef is
// right joining, so it takes the letter before but breaks the link to the next.
bool joinsNext(char32_t c) {
  const int type = joiningType(c);
  return type == U_JT_DUAL_JOINING || type == U_JT_JOIN_CAUSING || type == U_JT_LEFT_JOINING;
}
bool joinsPrevious(char32_t c) {
  const int type = joiningType(c);
  return type == U_JT_DUAL_JOINING || type == U_JT_JOIN_CAUSING || type == U_JT_RIGHT_JOINING;
}

char32_t digit(char32_t c, DigitStyle style) {
  if (c < '0' || c > '9' || style == DigitStyle::AsTheyAre) return c;
  // '7' becomes U+0667 for Arabic and U+06F7 for Persian and Urdu, which share their code points.
  return c - '0' + (style == DigitStyle::Arabic ? 0x660 : 0x6F0);
}

}  // namespace

std::optional<ArabicForm> arabicForm(char32_t character) {
  const bool inBlocks =
      (character >= 0xFB50 && character < 0xFE00) || (character >= 0xFE70 && character < 0xFEFD);
  return inBlocks ? lookUp(character) : std::nullopt;
}

std::string correct(std::string_view text, DigitStyle digits) {
  const std::u32string plain = characters(text);
  // Gives the text's length when only marks, or nothing, follow.
  const auto nextLetter = [&](std::size_t at) {
    while (++at < plain.size() && isMark(plain[at])) {
    }
    return at;
  };
  std::u32string formed;
  bool joined = false;  // the letter before reaches over to this one
  // The text's length means none, as no index reaches it.
  std::size_t swallowed = plain.size();
  for (std::size_t i = 0; i < plain.size(); ++i) {
    const char32_t c = plain[i];
    if (i == swallowed) continue;  // an alef, drawn with the lam before it
    if (isMark(c)) {
      formed.push_back(c);
      continue;
    }
    const std::size_t next = nextLetter(i);
    std::u32string letters(1, c);
    // Marks between the two don't hinder the ligature: lam, fatha, alef becomes the ligature
    // followed by the fatha, and the alef is skipped when its turn comes.
    if (c == 0x644 && next < plain.size() && isAlef(plain[next])) {
      letters.push_back(plain[next]);
      swallowed = next;
    }
    const bool before = joined && joinsPrevious(c);
    // After a ligature its alef decides, hence `back`. For beh, alef, beh the sides are {false,
    // true}, {true, false} and {false, false}: first, last and alone.
    joined = next < plain.size() && joinsNext(letters.back()) && joinsPrevious(plain[next]);
    const char32_t form = formOf(letters, {before, joined});
    // Zero means that the table has no such form, as for blanks and Latin letters: the character
    // stays, or is changed if it is a digit.
    formed.push_back(form ? form : digit(c, digits));
  }
  return utf8(formed);
}

}  // namespace engine
