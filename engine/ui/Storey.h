#pragma once

#include "engine/object/Component.h"

namespace engine {

/// For a screen that opens above others: its canvas and all canvases on it lie so many orders higher than
/// they say, so that it takes along what lies over each other on it.
class Storey : public Component {
 public:
  int lift() const { return lift_; }
  void setLift(int orders);

 private:
  int lift_ = 0;
};

}  // namespace engine
