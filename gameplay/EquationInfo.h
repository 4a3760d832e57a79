#pragma once

#include "core/Engine.h"

/// What a cell of the multiplication chart stands for.
class EquationInfo : public Component {
 public:
  int FirstNumber = 0, SecondNumber = 0, Ans = 0;
  /// Like "3*4=12".
  std::string currentEquation;
  /// Below 0 it hasn't been asked for.
  int currentQuestionIndex = -1;
};
