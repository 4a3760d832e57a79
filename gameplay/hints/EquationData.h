#pragma once

/// A question in which a number of two digits is multiplied by one digit.
struct EquationData {
  int FirstNumber = 0, SecondNumber = 0;
  /// What the units hand on to the tens.
  int Carry = 0;
  int Result = 0;

  /// The one on the board, which the running mode keeps here for its hint.
  static EquationData current;
};
inline EquationData EquationData::current;
