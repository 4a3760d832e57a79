#pragma once

#include "core/Engine.h"

/// Sticks that cross: as many lie across as the first number says, as many along as the second, so that they
/// meet in as many points as the product has. They are as large as this object has room for, and stay unseen
/// until they grow, one after another, each with its number.
class MultiplyByLines_Sticks : public Component {
 public:
  // Of the template: each is copied within its panel, whose turn is that of its sticks. They begin on the
  // left.
  Ref<Object> HorizontalLine, VerticalLine;

  void lay(int First_Number, int Second_Number);
  /// Each horizontal stick tells the host where it is crossed; one a frame.
  Sequence findCrossings();
  /// From one crossing to the next, in layout units.
  float closest() const { return closest_; }
  void setHorizontalLinesAnimation() { grow(*HorizontalLine); }
  void setVerticlesLinesAnimation() { grow(*VerticalLine); }

 private:
  static void layFamily(Object& pattern, int count, Vec2 step, float length);
  static std::vector<Ref<Object>> sticksLike(const Object& pattern);
  static void grow(const Object& pattern);
  float fit();

  float closest_ = 0;
};
