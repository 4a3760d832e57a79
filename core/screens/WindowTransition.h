#pragma once

#include "core/Engine.h"
#include "engine/ui/Image.h"

/// Slides the content of a screen in from above, while what is behind it darkens.
class WindowTransition : public Component {
 public:
  Ref<Object> WindowContent;
  Ref<engine::Image> imgBlackBG;
  bool doAnimateOnSpawn = true, doAnimateOnDespawn = false;
  bool doShowOpacityOnSpawn = true, doShowOpacityOnDespawn = true, RemoveOnDespawn = true;
  /// Where the content comes to rest: a height, whatever the name says.
  float xPosOnSpawn = 0;

  void OnWindowSpawn();
  void OnWindowDespawn();
};
