#pragma once

#include "core/Engine.h"
#include "engine/render/Picture.h"

/// Gives its object's image a picture when it is first shown, or each time.
class LoadWebpImage : public Component {
 public:
  bool isCheckEnableEveryTime = false;
  Asset<engine::Picture> AssignSprite;

 protected:
  void onActive() override;

 private:
  bool isCheckedEnable = false;
};
