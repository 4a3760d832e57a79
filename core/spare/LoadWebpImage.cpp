/*
 * Sets the picture on activation; isCheckedEnable then blocks repeats unless every time is wanted.
 */
#include "core/spare/LoadWebpImage.h"

#include "engine/ui/Image.h"

void LoadWebpImage::onActive() {
  if (isCheckedEnable || !AssignSprite) return;
  object().get<engine::Image>()->setPicture(AssignSprite);
  isCheckedEnable = !isCheckEnableEveryTime;
}
