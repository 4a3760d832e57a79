#pragma once

#include "engine/object/Component.h"

namespace engine {

/// How many pictures a second are shown: as many as the display can while somebody plays, fewer when nobody
/// has touched the game for a while, since something always sways and a tablet would never rest. Game time
/// goes by the clock and doesn't notice.
class Pace {
 public:
  static constexpr double patience = 8, restingRate = 30;

  /// Something was touched, pressed or moved, at this real time.
  void stir(double now) { stirred_ = now; }
  double rate(double now, double display) const {
    return gliding_ == 0 && now - stirred_ >= patience ? restingRate : display;
  }

 private:
  friend class FullSpeed;
  double stirred_ = 0;
  int gliding_ = 0;
};

Pace& pace();

/// While it is active, the game never rests: for what has to glide by itself, like a race.
class FullSpeed : public Component {
 protected:
  void onActive() override { ++pace().gliding_; }
  void onInactive() override { --pace().gliding_; }
};

}  // namespace engine
