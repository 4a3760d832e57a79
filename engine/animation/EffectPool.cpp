#include "engine/animation/EffectPool.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/object/Template.h"
#include "engine/platform/Packs.h"
#include "engine/time/DelayedCalls.h"

namespace engine {

Ref<Object> EffectPool::spawn(std::string_view name, Object& parent) {
  const std::string path = "Effects/" + std::string(name);
  Asset<Template> found = resources().load<Template>(path);
  if (!found) found = packs().load<Template>(path);
  if (!found) {
    log::error("no effect \"", name, "\"");
    return nullptr;
  }
  // What was destroyed together with its parent is made anew.
  std::erase_if(entries_, [](const Entry& entry) { return !entry.object || entry.object->doomed(); });
  const auto free = std::find_if(entries_.begin(), entries_.end(), [&](const Entry& entry) {
    return entry.state == State::Free && entry.name == name;
  });
  if (free == entries_.end()) {
    const Ref<Object> made = found->make(&parent);
    made->setName(std::string(name));
    entries_.push_back({std::string(name), made, State::Shown});
    return made;
  }
  free->state = State::Shown;
  const Ref<Object> effect = free->object;
  effect->setName(free->name);
  effect->setParent(&parent);
  effect->placement().copyFrom(found->prototype().placement());
  effect->setActive(true);
  return effect;
}

void EffectPool::despawn(const Ref<Object>& effect, double delay) {
  Entry* const entry = find(effect.get());
  if (!entry || entry->state != State::Shown) return;
  entry->state = State::Returning;
  effect->setParent(&object(), Keep::PlaceOnScreen);
  // Here it lies above everything else, and would be seen there for one more frame.
  if (delay <= 0) return putAway(effect);
  delayedCalls().once(delay, bind([this, effect] { putAway(effect); }));
}

void EffectPool::putAway(const Ref<Object>& effect) {
  Entry* const entry = find(effect.get());
  if (!entry || entry->state != State::Returning) return;
  entry->state = State::Free;
  effect->setActive(false);
}

void EffectPool::clear() {
  for (const Entry& entry : entries_)
    if (entry.state == State::Free && entry.object) destroy(*entry.object);
}

EffectPool::Entry* EffectPool::find(const Object* effect) {
  const auto found = std::find_if(entries_.begin(), entries_.end(),
                                  [&](const Entry& entry) { return effect && entry.object == effect; });
  return found == entries_.end() ? nullptr : &*found;
}

}  // namespace engine
