#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// How `correct` writes the digits 0 to 9.
enum class DigitStyle { AsTheyAre, Arabic, Persian, Urdu };

/// Replaces each Arabic letter by the form it has beside its neighbours (alone, first, middle or last), and
/// lam with alef by their ligature. Order, marks, blanks and all else stay. The game turns the result round
/// and shows it in texts, which draw such forms exactly as they stand.
std::string correct(std::string_view text, DigitStyle digits = DigitStyle::AsTheyAre);

/// What one of these forms is made of: plain letters, and the sides on which it joins its neighbours.
struct ArabicForm {
  std::u32string letters;
  bool joinsBefore = false, joinsAfter = false;
};
/// None when the character is no such form.
std::optional<ArabicForm> arabicForm(char32_t character);

}  // namespace engine
