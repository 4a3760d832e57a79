/*
 * Turns a touch into movement, sound and whatever is bound to it, unless the thing is still busy
 * or its room refuses. A refused touch only sways the thing, and a busy one ignores it.
 */
#include "playareas/room/RoomProp.h"

#include <algorithm>

#include "core/motion/Squash.h"
#include "core/screens/InputController.h"
#include "engine/object/Random.h"
#include "engine/time/Clock.h"
#include "engine/time/Timeline.h"

using namespace engine;

void RoomProp::touch() {
  const Ref<CharacterManager> room = object().getAbove<CharacterManager>();
  const double now = engine::clock().now();
  if (!usable() || now < freeAt_) return;
  if ((gated && !InputController::canInput()) || !(always || room->takesTouches()))
    return nudge(Ref<Object>(object()));
  // Touched at 10 with shutFor 2, it ignores touches before 12; a refused touch doesn't start this
  // wait.
  freeAt_ = now + shutFor;
  const Asset<AudioClip> sound = nextSound();
  // Comes before PlayClip, since a side room's giveTime stops its audio. With idleAfterSound 1 and
  // a sound of 3 seconds he goes on after 4.
  if (idleAfterSound >= 0) room->giveTime(idleAfterSound + (sound ? sound->length() : 0));
  if (idleAfterTouch >= 0) room->giveTime(idleAfterTouch);
  if (!states.empty()) play(states[state_++ % states.size()]);
  if (sound) room->PlayClip(sound, 0, true);
  onTouch.call(Ref<Object>(object()));
}

void RoomProp::nudge(const Ref<Object>& thing) {
  squash(*thing, {.96f, .06, {1.05f, .09, .15}, {1.05f, .15, .12}}, 0);
  // Some animators hold the size of their thing. What is large turns less, and moves as far.
  const Vec2 size = thing->placement().size();
  // A longest side of 350 gives 2, then -1 and 0; up to 140 it stays at 5.
  const float sway = std::min(5.f, 700 / std::max(size.x, size.y));
  timeline()
      .append(tweenRotation(thing, sway, .07))
      .append(tweenRotation(thing, -sway / 2, .13))
      .append(tweenRotation(thing, 0, .12));
}

void RoomProp::play(std::string_view state) {
  const Ref<Animator> mover = animator ? animator : object().get<Animator>();
  mover->setEnabled(true);
  mover->play(state);
}

Asset<AudioClip> RoomProp::nextSound() {
  if (sounds.empty()) return nullptr;
  const int count = static_cast<int>(sounds.size());
  return sounds[drawsSound ? static_cast<std::size_t>(engine::random().whole(0, count))
                           : sound_++ % sounds.size()];
}
