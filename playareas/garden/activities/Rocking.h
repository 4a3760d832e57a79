#pragma once

/// How a toy goes to and fro: with somebody on it, in time with what he does there, and on for a while
/// without him.
class Rocking {
 public:
  /// From its middle; `period` is the time of once to and fro, in seconds.
  void begin(double period, float strength = 1);
  /// How far it is to go to either side.
  void change(float strength) { wanted_ = strength; }
  void end() { wanted_ = 0; }
  /// Where it is in this frame.
  float go();

 private:
  float wanted_ = 0, strength_ = 0;
  double since_ = 0, period_ = 1;
};
