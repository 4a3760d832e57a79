#pragma once

#include <string>

enum class EnumBODMAS {
  None,
  Bracket_Small,
  Bracket_Curly,
  Bracket_Square,
  Exponent,
  SquareRoot,
  CubeRoot,
  Division,
  Multiplication,
  Addition,
  Subtraction
};

/// An operator that the cross-math puzzle writes between its numbers.
struct clsBODMAS {
  EnumBODMAS Operator = EnumBODMAS::None;
  std::string OperatorSign;
  int priority = 0;
  bool isJoinOperator = false;
};

/// Works out expressions as children learn it: brackets, powers, times and divided by, plus and minus.
namespace BODMASHelper {

/// Also with the multiplication sign that the game shows. -1 when it is no expression, its value is no whole
/// number, or one beyond 32 bits.
int CalculateBODMASEquation(std::string equationString);

}  // namespace BODMASHelper
