/*
 * Passes changed wishes on to the group on the parent object, as that one does the arranging;
 * without such a group nothing happens.
 */
#include "engine/ui/LayoutElement.h"

#include "engine/ui/LayoutGroup.h"

namespace engine {

void LayoutElement::setIgnored(bool on) {
  if (std::exchange(ignored_, on) != on) changed();
}

void LayoutElement::set(Vec2& wish, Vec2 value) {
  if (std::exchange(wish, value) != value) changed();
}

void LayoutElement::changed() {
  if (const Ref<Object> parent = object().parent())
    if (const Ref<LayoutGroup> group = parent->get<LayoutGroup>()) group->changed();
}

}  // namespace engine
