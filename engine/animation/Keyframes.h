#pragma once

#include <string>
#include <vector>

#include "engine/animation/Curve.h"

namespace engine {

// What skeletons and frame animators play alike: properties of parts that follow curves, and events at their
// moments. Which part and which property a number means is their own matter.

struct Track {
  std::uint16_t part = 0;
  std::uint8_t property = 0;
  Curve curve;
};

struct KeyedEvent {
  double time = 0;
  std::string name;
};

/// How far something has been played. It stops at every event and at the end of every pass, so that its owner
/// can tell others before it goes on.
class Playhead {
 public:
  /// A pass that lacks no more than this is over.
  static constexpr double rounding = 1e-4;
  enum class Stop { Event, End, Nothing };

  /// Goes on for up to `left` seconds and takes off what it needed to the next stop. At the end it stays
  /// until it is rewound.
  Stop go(double& left, const std::vector<KeyedEvent>& events, double length);
  /// The event at which it stopped last, by its place in the list.
  std::size_t event() const { return nextEvent_ - 1; }
  void rewind() { *this = {}; }
  double time() const { return time_; }
  bool atEnd() const { return atEnd_; }

 private:
  double time_ = 0;
  std::size_t nextEvent_ = 0;
  bool atEnd_ = false;
};

}  // namespace engine
