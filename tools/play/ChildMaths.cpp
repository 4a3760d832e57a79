#include "tools/play/ChildMaths.h"

#include <cmath>

#include "engine/text/Characters.h"

namespace {

/// Reads from the left: signs and numbers, times before plus.
class Sum {
 public:
  explicit Sum(std::string_view text) : rest_(text) {}

  std::optional<int> value() {
    const std::optional<int> found = sum();
    return rest_.empty() ? found : std::nullopt;
  }

 private:
  bool take(char sign) {
    if (!rest_.starts_with(sign)) return false;
    rest_.remove_prefix(1);
    return true;
  }
  std::optional<int> sum() {
    std::optional<int> found = product();
    while (found && (rest_.starts_with('+') || rest_.starts_with('-'))) {
      const int sign = take('+') ? 1 : (take('-'), -1);
      const std::optional<int> next = product();
      found = next ? std::optional(*found + sign * *next) : std::nullopt;
    }
    return found;
  }
  std::optional<int> product() {
    std::optional<int> found = number();
    while (found && take('*')) {
      const std::optional<int> next = number();
      found = next ? std::optional(*found * *next) : std::nullopt;
    }
    return found;
  }
  std::optional<int> number() {
    if (take('-')) {
      const std::optional<int> positive = number();
      return positive ? std::optional(-*positive) : std::nullopt;
    }
    if (take('(')) {
      const std::optional<int> inner = sum();
      return take(')') ? inner : std::nullopt;
    }
    int found = 0, digits = 0;
    for (; !rest_.empty() && rest_[0] >= '0' && rest_[0] <= '9' && digits < 7; ++digits) {
      found = found * 10 + rest_[0] - '0';
      rest_.remove_prefix(1);
    }
    return digits > 0 ? std::optional(found) : std::nullopt;
  }

  std::string_view rest_;
};

/// In plain signs, without blanks; a row of question marks is one.
std::string plain(std::string_view written) {
  std::string text;
  for (const char32_t letter : engine::characters(written)) {
    const char sign = letter == U'×' || letter == U'x' || letter == U'X' ? '*'
                      : letter == U'−'                                   ? '-'
                      : letter == U'؟'                                   ? '?'
                      : letter < 128                                     ? static_cast<char>(letter)
                                                                         : '#';
    if (sign != ' ' && !(sign == '?' && text.ends_with('?'))) text += sign;
  }
  return text;
}

std::optional<bool> isBalanced(std::string_view plain) {
  const std::size_t equals = plain.find('=');
  if (equals == plain.npos) return std::nullopt;
  const std::optional<int> left = Sum(plain.substr(0, equals)).value();
  const std::string_view rest = plain.substr(equals + 1);
  const std::optional<int> right = Sum(rest.substr(0, rest.find('='))).value();
  if (!left || !right) return std::nullopt;
  if (*left != *right || rest.find('=') == rest.npos) return *left == *right;
  return isBalanced(rest);
}

}  // namespace

std::optional<int> maths::valueOf(std::string_view sum) { return Sum(plain(sum)).value(); }

std::optional<bool> maths::holds(std::string_view equation) { return isBalanced(plain(equation)); }

std::optional<int> maths::solve(std::string_view equation) {
  const std::string asked = plain(equation);
  const std::size_t gap = asked.find('?'), equals = asked.find('=');
  if (gap == asked.npos || asked.rfind('?') != gap || equals == asked.npos || asked.rfind('=') != equals)
    return std::nullopt;
  if (gap == equals + 1 && gap + 1 == asked.size())
    return Sum(std::string_view(asked).substr(0, equals)).value();
  for (int size = 0; size < 1000; ++size)
    for (const int tried : {size, -size})
      if (isBalanced(std::string(asked).replace(gap, 1, std::to_string(tried))).value_or(false)) return tried;
  return std::nullopt;
}
