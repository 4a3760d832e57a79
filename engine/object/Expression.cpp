/*
 * Fills in the {…} places of a template's text. What stands in braces is tried as a bare name,
 * then as a choice, then as a sum. Sums are read by recursive descent, each method handling one
 * rank and calling the next tighter one, with parentheses leading back to the loosest; all share
 * one reading place that only moves forward.
 */
#include "engine/object/Expression.h"

#include <cctype>
#include <cmath>

#include "engine/object/FieldType.h"

namespace engine {

namespace {

/// Sums with + - * / % and parentheses; % and / by whole numbers serve for rows and columns ("{i%10}",
/// "{i//10}").
class Sum {
 public:
  // Both are only referred to, so they must outlive the sum.
  Sum(std::string_view text, const Arguments& arguments) : text_(text), arguments_(arguments) {}

  double value() {
    const double result = terms();
    // Something left over, as in "2 3", makes it no sum instead of quietly giving 2.
    if (peek() != '\0') fail();
    return result;
  }

 private:
  char peek() {
    while (at_ < text_.size() && text_[at_] == ' ') ++at_;
    return at_ < text_.size() ? text_[at_] : '\0';
  }
  bool take(char wanted) {
    if (peek() != wanted) return false;
    ++at_;
    return true;
  }
  [[noreturn]] void fail() const { throw DataError("no sum: {" + std::string(text_) + "}"); }

  double terms() {
    double sum = factors();
    for (;;) {
      if (take('+'))
        sum += factors();
      else if (take('-'))
        sum -= factors();
      else
        return sum;
    }
  }
  // Equal rank, from left to right: 7%4*2 is 3*2 = 6. With i = 23, i%10 gives 3 and i//10 gives 2.
  // Below zero they differ in direction: -3%5 stays -3, while -3//5 rounds down to -1.
  double factors() {
    double product = one();
    for (;;) {
      if (take('*'))
        product *= one();
      else if (take('%'))
        product = std::fmod(product, one());
      else if (take('/'))
        product = take('/') ? std::floor(product / one()) : product / one();
      else
        return product;
    }
  }
  double one() {
    // Counts the calls now open, not the factors read, so a long sum passes but deep nesting of
    // parentheses or minus signs fails before the stack runs out.
    if (++depth_ > 100) fail();
    double result = 0;
    if (take('-'))
      result = -one();
    else if (take('(')) {
      result = terms();
      if (!take(')')) fail();
    } else {
      result = word();
    }
    --depth_;
    return result;
  }
  double word() {
    peek();
    const std::size_t start = at_;
    while (at_ < text_.size() &&
           (std::isalnum(static_cast<unsigned char>(text_[at_])) || text_[at_] == '.' || text_[at_] == '_'))
      ++at_;
    const std::string_view word = text_.substr(start, at_ - start);
    if (word.empty()) fail();
    // A given name goes before a number, and its text must itself be a number, not another sum.
    if (const auto given = arguments_.find(word); given != arguments_.end())
      return data::number(given->second);
    return data::number(word);
  }

  std::string_view text_;
  const Arguments& arguments_;
  std::size_t at_ = 0;
  int depth_ = 0;
};

std::string written(double value) {
  char text[32];
  // Adding 0.0 turns a negative zero into a plain one, so 0*-1 is written "0" and not "-0".
  const auto end = std::to_chars(text, text + sizeof text, value + 0.0).ptr;
  return {text, end};
}

std::string valueOf(std::string_view text, const Arguments& arguments) {
  if (const auto given = arguments.find(text); given != arguments.end()) return given->second;
  // Without a question mark the search for the colon starts past the end and finds nothing, so the
  // text goes on as a sum.
  const std::size_t question = text.find('?'), colon = text.find(':', question);
  if (colon == std::string_view::npos) return written(calculate(text, arguments));
  const std::string_view name = data::trim(text.substr(0, question));
  const auto asked = arguments.find(name);
  if (asked == arguments.end()) throw DataError("nobody gave \"" + std::string(name) + "\"");
  const std::string_view chosen =
      asked->second.empty() ? text.substr(colon + 1) : text.substr(question + 1, colon - question - 1);
  // The chosen side may itself name an argument; otherwise it stands as written.
  const auto named = arguments.find(chosen);
  return named == arguments.end() ? std::string(chosen) : named->second;
}

}  // namespace

std::string substitute(std::string_view text, const Arguments& arguments) {
  std::string result;
  for (std::size_t at = 0; at < text.size(); ++at) {
    if (text[at] != '{') {
      result += text[at];
      continue;
    }
    if (at + 1 < text.size() && text[at + 1] == '{') {
      // Writes one brace and steps onto the second, which the loop then passes: "{{i}" becomes
      // "{i}".
      result += text[at++];
      continue;
    }
    const std::size_t end = text.find('}', at);
    if (end == std::string_view::npos) throw DataError("a { without its }: \"" + std::string(text) + "\"");
    const std::string_view inside = data::trim(text.substr(at + 1, end - at - 1));
    result += valueOf(inside, arguments);
    at = end;
  }
  return result;
}

double calculate(std::string_view sum, const Arguments& arguments) { return Sum(sum, arguments).value(); }

}  // namespace engine
