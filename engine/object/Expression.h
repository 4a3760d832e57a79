#pragma once

#include <map>
#include <string>
#include <string_view>

namespace engine {

/// What stands for {name} in a template.
using Arguments = std::map<std::string, std::string, std::less<>>;

/// Replaces each {…}: a bare name by its text, {name?this:that} by the first text (or the argument of that
/// name) when `name` isn't empty and else by the second, anything else by the value of the sum ("{i*80-20}",
/// "{(i+1)*5}"). "{{" is a plain "{". Throws DataError for a name that nobody gave.
std::string substitute(std::string_view text, const Arguments& arguments);
/// The value of one such sum. Throws DataError for what is none.
double calculate(std::string_view sum, const Arguments& arguments = {});

}  // namespace engine
