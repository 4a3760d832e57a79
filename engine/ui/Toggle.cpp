/*
 * Keeps a switch's value, shows the look that belongs to it and tells listeners; in a group,
 * switching one on first switches the others off.
 */
#include "engine/ui/Toggle.h"

namespace engine {

void Toggle::onActive() {
  Selectable::onActive();
  show();
}

void Toggle::setOn(bool on) {
  if (on_ == on) return;
  on_ = on;
  show();
  if (const Ref<ToggleGroup> group = object().getAbove<ToggleGroup>(); group && on)
    for (const Ref<Toggle>& other : group->object().getAllBelow<Toggle>(Inactive::Include))
      if (other && other != this) other->setOn(false);
  onChange.call(Ref<Object>(object()));
  changed.raise(on_);
}

void Toggle::flip() {
  // In a group, code can still switch it off.
  if (!usable() || (on_ && object().getAbove<ToggleGroup>())) return;
  setOn(!on_);
}

void Toggle::show() {
  if (lookOn) lookOn->setActive(on_);
  if (lookOff) lookOff->setActive(!on_);
}

}  // namespace engine
