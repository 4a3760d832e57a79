#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Sums as they are written on boards: "3 × 4", "3 × ? = 12", "(−2) × 4 = −8", "2 × 6 = 3 × 4".
namespace maths {

/// None when it is no sum of whole numbers.
std::optional<int> valueOf(std::string_view sum);
/// Are all sides alike? None when it is no equation, or one with a question mark.
std::optional<bool> holds(std::string_view equation);
/// What belongs in the place of the question mark, however many digits wide it is; none when nothing fits.
std::optional<int> solve(std::string_view equation);

}  // namespace maths
