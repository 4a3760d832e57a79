/*
 * Switches each direct child on or off per frame, by whether a graphic below it overlaps the
 * visible span.
 */
#include "playareas/garden/OnlyInView.h"

#include "engine/ui/Graphic.h"
#include "playareas/garden/Lawns.h"

using namespace engine;

void OnlyInView::onFrame() {
  const Placement& ground = Lawns::Instance()->placement();
  const Lawns::Span seen = Lawns::Instance()->seen();
  const float left = ground.rect().x + seen.left, right = ground.rect().x + seen.right;
  for (const Ref<Object>& child : object().children()) {
    // Inactive ones are included, or a child once switched off would show no parts and never come
    // back.
    const auto parts = child->getAllBelow<Graphic>(Inactive::Include);
    const bool isSeen = std::any_of(parts.begin(), parts.end(), [&](const Ref<Graphic>& part) {
      const Rect place = part->placement().boundsIn(ground);
      return place.x < right && place.right() > left;
    });
    if (isSeen != child->activeSelf()) child->setActive(isSeen);
  }
}
