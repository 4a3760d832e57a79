/*
 * Turns a written sum into a whole number. The signs are first brought to one form, then powers
 * are replaced by their values, and what is left goes to engine::calculate. Failures on the way
 * are thrown as DataError and end as -1.
 */
#include "gameplay/questions/BODMASHelper.h"

#include <cmath>
#include <limits>

#include "core/language/LanguageFeatures.h"
#include "engine/object/DataError.h"
#include "engine/object/Expression.h"
#include "engine/platform/Device.h"
#include "engine/platform/Wording.h"

namespace {

// Kept as a double so that a result can be compared before it is cast to int; casting one beyond
// the range would be undefined.
constexpr double largest = std::numeric_limits<int>::max();

void replaceAll(std::string& text, const std::string& what, const std::string& with) {
  // An empty text is found at every place, so the loop would never end.
  if (what.empty()) return;
  for (std::size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += with.size())
    text.replace(at, what.size(), with);
}

/// Puts numbers in the place of powers, from left to right: 2^3^2 is 64.
std::string withoutPowers(std::string text) {
  constexpr const char* digits = "0123456789";
  for (std::size_t sign; (sign = text.find('^')) != std::string::npos;) {
    // In 4+2^3 the last character before the sign that is no digit is at 1, so the base starts at
    // 2 and the text becomes 4+8. With only digits before the sign, npos + 1 wraps to 0.
    const std::size_t start = text.substr(0, sign).find_last_not_of(digits) + 1;
    const std::size_t end = std::min(text.find_first_not_of(digits, sign + 1), text.size());
    const int base = engine::wholeNumber(text.substr(start, sign - start), -1),
              exponent = engine::wholeNumber(text.substr(sign + 1, end - sign - 1), -1);
    const double power = std::pow(base, exponent);
    if (base < 0 || exponent < 0 || power > largest) throw engine::DataError("no power: " + text);
    text.replace(start, end - start, std::to_string(static_cast<int>(power)));
  }
  return text;
}

}  // namespace

int BODMASHelper::CalculateBODMASEquation(std::string equationString) {
  std::erase(equationString, ' ');
  replaceAll(equationString, "x", "*");
  replaceAll(equationString, LanguageFeatures::MultiplicationSign, "*");
  replaceAll(equationString, ")(", ")*(");
  try {
    const std::string sum = withoutPowers(equationString);
    // Templates have more signs than children.
    if (sum.find_first_not_of("0123456789+-*/()") != std::string::npos || sum.find("//") != std::string::npos)
      throw engine::DataError("no sum: " + sum);
    const double value = engine::calculate(sum), whole = std::round(value);
    // A third taken three times is one, though not to the last digit.
    const bool isWhole = static_cast<float>(value) == static_cast<float>(whole);
    // An infinite value equals its own rounding but fails the range test, and NaN already fails
    // isWhole.
    return isWhole && std::abs(whole) <= largest ? static_cast<int>(whole) : -1;
  } catch (const engine::DataError& failure) {
    if (engine::device::isDevelopmentBuild()) engine::log::warning(failure.what());
    return -1;
  }
}
