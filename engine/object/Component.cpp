/*
 * Passes a component's requests on to its object, the world and the sequences, which get the
 * component itself to know whose they are.
 */
#include "engine/object/Component.h"

#include "engine/object/Types.h"
#include "engine/object/World.h"
#include "engine/time/Sequence.h"

namespace engine {

Component::~Component() = default;

Placement& Component::placement() const { return object_->placement(); }

std::string Component::print() const { return object_->name() + " (" + type_->name() + ")"; }

void Component::setEnabled(bool on) {
  if (enabled_ == on) return;
  enabled_ = on;
  // Told after the switch is set, so that active() already gives the new answer there, and only on
  // a real change.
  world().switched(*this);
}

bool Component::active() const { return enabled_ && !doomed_ && object_->activeInHierarchy(); }

SequenceHandle Component::start(Sequence routine, std::string_view name) {
  return sequences().start(*this, std::move(routine), name);
}
void Component::stop(std::string_view name) { sequences().stop(*this, name); }
void Component::stopAll() { sequences().stopAll(*this); }

}  // namespace engine
