/*
 * Keeps a resident in motion by chaining clips: the end of one leads to the next pastime, chosen
 * or queued. Events inside a clip are matched with sounds by name, and a touch is offered to the
 * room before he answers it alone. It needs at least one pastime.
 */
#include "playareas/room/Resident.h"

#include <algorithm>

#include "engine/object/Random.h"
#include "playareas/room/RoomProp.h"
#include "playareas/room/SideRoom.h"

using namespace engine;

void Resident::onActive() {
  body_ = object().get<Skeleton>();
  body_->completed.add(this, &Resident::goOn);
  body_->reached.add(this, &Resident::makeSound);
  start(begin());
}

void Resident::onInactive() {
  if (!body_) return;
  body_->completed.remove(this, &Resident::goOn);
  body_->reached.remove(this, &Resident::makeSound);
}

/// Each at another moment, or they would breathe like one.
Sequence Resident::begin() {
  next_ = static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(pastimes.size())));
  co_await seconds(engine::random().real(0, 1.5f));
  // Somebody may have given him a clip during the wait; that one isn't cut off.
  if (body_->current().name.empty()) play(pastimes.front());
}

bool Resident::isPastime(std::string_view clip) const {
  return std::find(pastimes.begin(), pastimes.end(), clip) != pastimes.end();
}

void Resident::play(std::string_view clip) {
  body_->clear();
  body_->set(0, clip, false);
}

void Resident::rest() {
  if (!isPastime(body_->current().name)) play(pastimes.front());
}

void Resident::answer() {
  const Ref<Object> self(object());
  if (object().getAbove<SideRoom>()->OnChacterButtonClick(self)) return;
  RoomProp::nudge(self);
  const std::string now = body_->current().name;
  if (isPastime(now) && now != pastimes.back()) play(pastimes.back());
}

void Resident::goOn(const AnimationEntry& ended) {
  // With three pastimes and next_ at 2 this plays the third, then, as 3 % 3 is 0, the first.
  if (isPastime(ended.name))
    play(pastimes[next_++ % pastimes.size()]);
  else if (!ended.loop)
    body_->add(0, pastimes.front(), false);  // after all that still waits
}

void Resident::makeSound(const AnimationEntry&, const std::string& event) {
  // Without a slash rfind gives npos, and npos + 1 is 0, so the whole event is the name.
  const std::string_view name = std::string_view(event).substr(event.rfind('/') + 1);
  for (const Asset<AudioClip>& sound : sounds)
    if (sound && sound->name() == name) object().getAbove<CharacterManager>()->PlayClip(sound, 0, true);
}
