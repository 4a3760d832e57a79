#include "engine/ui/CanvasGroup.h"

namespace engine {

bool CanvasGroup::allowsUse(const Object& object) {
  for (Ref<Object> at = const_cast<Object&>(object); at; at = at->parent())
    if (const Ref<CanvasGroup> group = at->get<CanvasGroup>();
        group && group->enabled() && !group->interactable())
      return false;
  return true;
}

}  // namespace engine
