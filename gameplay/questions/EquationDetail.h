#pragma once

/// One question of a board, with its answer and what the child made of it.
struct EquationDetail {
  int FirstNumber = 0, SecondNumber = 0, Ans = 0;
  /// Wrong tries.
  int RetryCount = 0;
  /// Below 0 until it's answered.
  int AnswerStatus = -1, GivenAnswer = -1;
};
