/*
 * Applies visibility and picture to the target on each activation, each under its own switch.
 */
#include "core/spare/OSWiseSettingUpdate.h"

#include "engine/ui/Image.h"

void OSWiseSettingUpdate::onActive() {
  if (isObjectDisable) target->setActive(!isObjectDisableGoogle);
  if (isChangeSprite) target->get<engine::Image>()->setPicture(spriteGoogle);
}
