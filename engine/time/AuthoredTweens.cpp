/*
 * Turns the entries a template lists into live tweens. The first play of an id starts a tween for
 * each matching entry and keeps their states in played_; later plays hand those kept states to
 * playAgain and don't read the entries again. Becoming active plays atOnce, and becoming inactive
 * kills the tweens of that id but leaves other ids alone.
 */
#include "engine/time/AuthoredTweens.h"

#include "engine/time/TweenState.h"
#include "engine/time/Tweens.h"
#include "engine/ui/Graphic.h"

namespace engine {

void AuthoredTweens::play(std::string_view id) {
  if (const auto before = played_.find(id); before != played_.end()) {
    for (auto& tween : before->second) tween = tweens().playAgain(*tween);
    return;
  }
  make(id, moves, [this](Vec2 to, double seconds) { return tweenPosition(*this, to, seconds); });
  make(id, scales, [this](float to, double seconds) { return tweenScale(*this, to, seconds); });
  make(id, turns,
       [this](float to, double seconds) { return tweenRotation(*this, to, seconds, Turn::AsWritten); });
  // Without a Graphic on the object there is nothing to fade, and the fades of this id are
  // skipped.
  if (const Ref<Graphic> graphic = object().get<Graphic>())
    make(id, fades, [&](float to, double seconds) { return tweenAlpha(graphic, to, seconds); });
}

void AuthoredTweens::onActive() {
  if (!atOnce.empty()) play(atOnce);
}

void AuthoredTweens::onInactive() {
  if (const auto playing = played_.find(atOnce); playing != played_.end())
    for (const auto& tween : playing->second) tween->kill();
}

template <class T, class Start>
void AuthoredTweens::make(std::string_view id, const std::vector<Entry<T>>& entries, Start start) {
  for (const Entry<T>& entry : entries) {
    if (entry.id != id) continue;
    Tween tween = start(entry.to, entry.seconds);
    tween.after(entry.delay).ease(entry.ease);
    entry.loops == 0 ? tween.endless(entry.loop) : tween.loops(entry.loops, entry.loop);
    // The locked pointer shares ownership, so the state is still there for the next play.
    played_[std::string(id)].push_back(tween.state_.lock());
  }
}

void playTweens(Object& from, std::string_view id) {
  if (const Ref<AuthoredTweens> tweens = from.getAbove<AuthoredTweens>()) tweens->play(id);
}

}  // namespace engine
