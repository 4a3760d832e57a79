#pragma once

/// How a toy goes to and fro: with somebody on it, in time with what he does there, and on for a while
/// without him.
class Rocking {
 public:
  /// From its middle; `period` is the time of once to and fro, in seconds.
  void begin(double period);
  void end() { carries_ = false; }
  /// Where it is in this frame, from -1 to 1.
  float go();

 private:
  bool carries_ = false;
  float strength_ = 0;
  double since_ = 0, period_ = 1;
};
