/*
 * Brings right-to-left text into drawing order. The text is cut into plain pieces and pairs of
 * tags; plain pieces are shaped and turned, while the inside of a pair goes through the same steps
 * again. Each finished piece is put before the earlier ones, which reverses their order. Wrapped
 * text must be cut into lines first, since turning it as a whole would bring its last words to the
 * top line.
 */
#include "localisation/texts/HarfeloCore.h"

#include <algorithm>
#include <vector>

#include "engine/object/FieldType.h"
#include "engine/platform/Wording.h"
#include "engine/text/ArabicForms.h"
#include "engine/text/Characters.h"

using engine::lowerCase;

namespace {

/// Joined letters and blanks stand alone; what lies between them (a number, a word in other letters) keeps
/// its own order.
bool turnsAlone(char32_t c) { return (c >= 0xFB50 && c <= 0xFEFF) || c == U' '; }

// Reads the shaped text from its end. Characters that keep their order gather in run, each put in
// front, until a joined letter or a blank releases them: with A and B as joined letters, "AB 12"
// becomes "12 BA".
std::string turned(std::string_view text, engine::DigitStyle digits) {
  std::u32string result, run;
  const std::u32string shaped = engine::characters(engine::correct(text, digits));
  for (auto c = shaped.rbegin(); c != shaped.rend(); ++c) {
    if (turnsAlone(*c)) {
      result += std::exchange(run, {});
      result += *c;
    } else {
      run.insert(run.begin(), *c);
    }
  }
  return engine::utf8(result + run);
}

/// The tag that closes the one at the beginning of the text; empty when none is opened there.
std::string_view closingTag(std::string_view text) {
  constexpr std::pair<std::string_view, std::string_view> tags[] = {
      {"<i>", "</i>"}, {"<b>", "</b>"}, {"<size=", "</size>"}, {"<color=", "</color>"}};
  // Size and colour are matched without their value, which differs from text to text. Capitals
  // count too.
  for (const auto& [opening, closing] : tags)
    if (lowerCase(text.substr(0, opening.size())) == opening) return closing;
  return {};
}

/// A piece of plain text, or a pair of tags with what is between them.
std::vector<std::string_view> pieces(std::string_view text) {
  std::vector<std::string_view> list;
  while (!text.empty()) {
    // A "<" that opens none of the known tags becomes a piece of one character, so every round
    // takes something off the text and the loop ends.
    std::size_t end = text[0] == '<' ? 1 : std::min(text.find('<'), text.size());
    if (const std::string_view closing = closingTag(text); !closing.empty()) {
      const std::size_t found = lowerCase(text).find(closing);
      if (found == std::string::npos)
        throw engine::DataError(
            "End tag not found! this maybe a user typo or line wrapping that is breaking the tags.");
      end = found + closing.size();
    }
    list.push_back(text.substr(0, end));
    text.remove_prefix(end);
  }
  return list;
}

std::string corrected(std::string_view text, engine::DigitStyle digits) {
  std::string result;
  for (const std::string_view piece : pieces(text)) {
    std::string shown;
    if (const std::string_view closing = closingTag(piece); !closing.empty()) {
      // In "<size=20>abc</size>" from is 9 and to is 19 - 7 = 12: only "abc" is corrected, and the
      // tags stay around it.
      const std::size_t from = piece.find('>') + 1, to = piece.size() - closing.size();
      shown = std::string(piece.substr(0, from)) + corrected(piece.substr(from, to - from), digits) +
              std::string(piece.substr(to));
    } else {
      shown = turned(piece, digits);
    }
    result.insert(0, shown);
  }
  return result;
}

engine::DigitStyle styleOf(int numsFormat) {
  switch (numsFormat) {
    case HarfeloCore::ARABIC:
      return engine::DigitStyle::Arabic;
    case HarfeloCore::PERSIAN:
      return engine::DigitStyle::Persian;
    case HarfeloCore::URDU:
      return engine::DigitStyle::Urdu;
    default:
      // LATIN and unknown values leave the digits alone.
      return engine::DigitStyle::AsTheyAre;
  }
}

}  // namespace

std::string HarfeloCore::CorrectString(std::string_view text, int numsFormat) {
  return corrected(text, styleOf(numsFormat));
}

std::string HarfeloCore::CorrectWithLineWrapping(std::string_view text, engine::Text& textComponent,
                                                 int numsFormat) {
  // The component must hold this very text before it is asked for its lines. It keeps the
  // uncorrected text; putting the result in is up to the caller.
  textComponent.setString(std::string(text));
  const std::u32string all = engine::characters(text);
  std::vector<int> starts = textComponent.lineStarts();
  if (starts.empty()) return CorrectString(text, numsFormat);
  starts.push_back(static_cast<int>(all.size()));
  std::string lines;
  for (std::size_t i = 0; i + 1 < starts.size(); ++i) {
    const auto from = static_cast<std::size_t>(starts[i]), to = static_cast<std::size_t>(starts[i + 1]);
    const std::string line = engine::utf8(all.substr(from, to - from));
    if (i > 0) lines += '\n';
    // A blank at the end of a line comes first once the line is turned, and would push it in.
    lines += engine::data::trim(CorrectString(line, numsFormat));
  }
  return lines;
}
