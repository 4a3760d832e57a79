#pragma once

namespace engine {

/// Game time and real time. Game time moves once a frame, a long frame counting as 0.1 s, and stands while
/// the app is paused; nearly everything runs on it. Real time is steady and runs on.
class Clock {
 public:
  static constexpr double longestFrame = 0.1;

  void advance(double realSeconds);
  /// Real time that passes without a frame.
  void pass(double realSeconds) { real_ += realSeconds; }

  double now() const { return now_; }
  double realNow() const { return real_; }
  /// Length of the present frame in game time.
  float frameLength() const { return frameLength_; }
  long frameNumber() const { return frameNumber_; }
  float scale() const { return scale_; }
  void setScale(float scale) { scale_ = scale; }

 private:
  double now_ = 0, real_ = 0;
  float frameLength_ = 0, scale_ = 1;
  long frameNumber_ = 0;
};

Clock& clock();

}  // namespace engine
