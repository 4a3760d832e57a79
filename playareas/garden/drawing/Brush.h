#pragma once

#include <vector>

/// A round brush: firm in its middle, soft at its rim.
class Brush {
 public:
  /// In the picture's own dots.
  explicit Brush(int radius);

  int radius() const { return radius_; }
  /// A row of the round, so many dots above its middle, or below: firm from `-firm` to `firm`, with softer
  /// dots at both ends. A row without firm dots has -1.
  struct Row {
    int y = 0, firm = -1;
    /// How much paint each dot beyond gets, from 0 to 1.
    std::vector<float> soft;
  };
  const std::vector<Row>& rows() const { return rows_; }

 private:
  int radius_;
  std::vector<Row> rows_;
};
