#pragma once

#include <string>
#include <vector>

/// A question in which a number of two digits is multiplied by one digit.
struct EquationData {
  int FirstNumber = 0, SecondNumber = 0;
  /// What the units hand on to the tens.
  int Carry = 0;
  int Result = 0;

  /// The one on the board, which the running mode keeps here for its hint.
  static EquationData current;

  static EquationData of(int first, int second) {
    return {first, second, first % 10 * second / 10, first * second};
  }
  /// Element by element, as it is written: 5 × 3 = 15 for the units, then 2 × 3 + 1 = 7.
  std::vector<std::string> unitsRow() const;
  std::vector<std::string> tensRow() const;
};
inline EquationData EquationData::current;
