#pragma once

#include <memory>
#include <vector>

#include "engine/time/Tween.h"

namespace engine {

/// All running tweens. They write in the order made, so that the newest on a value is the one seen.
class Tweens {
 public:
  Tween add(std::shared_ptr<TweenState> tween);
  /// Once more, from where it began before; it may have ended since.
  std::shared_ptr<TweenState> playAgain(TweenState& before);
  /// A tween that becomes a part of a timeline is stepped by that.
  std::shared_ptr<TweenState> release(const Tween& tween);

  /// Once a frame, after the game's own steps.
  void step();
  /// Before layout: begins those made since, so that nothing flashes in its old place.
  void beginNew();

  void kill(const Referable& target);
  void kill(std::string_view id);
  std::size_t count() const { return running_.size(); }

 private:
  /// Those from the first that hasn't begun up to `end`.
  void advance(std::size_t end);
  std::vector<std::shared_ptr<TweenState>> running_;
  std::size_t begun_ = 0;  // the rest has been made since
};

Tweens& tweens();

}  // namespace engine
