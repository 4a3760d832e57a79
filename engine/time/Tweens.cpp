/*
 * Keeps a list of shared tweens in the order they were added, advances them and drops those that
 * are over. Between steps begun_ splits the list: what lies before it has been advanced already,
 * what lies behind it waits for beginNew() or the next step(). Both go through advance(), which
 * moves the split.
 */
#include "engine/time/Tweens.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/TweenState.h"

namespace engine {

Tween Tweens::add(std::shared_ptr<TweenState> tween) {
  tween->made = clock().now();
  running_.push_back(std::move(tween));
  return Tween(running_.back());
}

std::shared_ptr<TweenState> Tweens::playAgain(TweenState& before) {
  before.kill();
  auto again = std::make_shared<TweenState>(before);
  again->putBack();
  add(again);
  return again;
}

std::shared_ptr<TweenState> Tweens::release(const Tween& tween) {
  const auto state = tween.state_.lock();
  const auto place = std::find(running_.begin(), running_.end(), state);
  if (!state || place == running_.end()) return nullptr;
  // Erasing before the split moves all behind it down by one. With begun_ at 3, releasing index 1
  // puts the first new tween at index 2, which begun_ must follow.
  if (place - running_.begin() < static_cast<std::ptrdiff_t>(begun_)) --begun_;
  running_.erase(place);
  return state;
}

void Tweens::step() {
  begun_ = 0;
  advance(running_.size());
}

void Tweens::beginNew() {
  // What these start in turn begins too; only a chain without end has to wait for the next frame.
  for (int round = 0; round < 20 && begun_ < running_.size(); ++round) advance(running_.size());
}

void Tweens::advance(std::size_t end) {
  for (std::size_t i = begun_; i < end && i < running_.size(); ++i) {
    // Advancing may add tweens and move the list's memory, so this holds a pointer of its own.
    const std::shared_ptr<TweenState> tween = running_[i];
    const auto advance = [&] { tween->advance(clock().now() - tween->made); };
    if (!log::guarded("tween", advance)) tween->kill();
  }
  // The list may have shrunk meanwhile. What was added lies behind this point and stays.
  const auto begun = running_.begin() + static_cast<std::ptrdiff_t>(std::min(end, running_.size()));
  const auto rest = std::remove_if(running_.begin(), begun, [](const auto& tween) { return tween->over(); });
  begun_ = static_cast<std::size_t>(rest - running_.begin());
  running_.erase(rest, begun);
}

void Tweens::kill(const Referable& target) {
  for (std::size_t i = 0; i < running_.size(); ++i)
    running_[i]->killWhere([&](const TweenState& tween) { return tween.target == &target; });
}

void Tweens::kill(std::string_view id) {
  for (std::size_t i = 0; i < running_.size(); ++i)
    running_[i]->killWhere([&](const TweenState& tween) { return tween.id == id; });
}

}  // namespace engine
