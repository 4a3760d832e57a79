/*
 * Places the object by screen shape, first on activation; updateOnlyX keeps its current height.
 */
#include "core/spare/ObjectPosition.h"

void ObjectPosition::onActive() {
  UpdateResolution();
  ShapeAdapter::onActive();
}

void ObjectPosition::UpdateResolution() {
  const Vec3& place = of(shape());
  placement().setAnchoredPosition({place.x, updateOnlyX ? placement().anchoredPosition().y : place.y});
}
