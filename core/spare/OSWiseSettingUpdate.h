#pragma once

#include "core/Engine.h"
#include "engine/render/Picture.h"

/// Shows, hides or changes what differs between the stores that the game is sold in.
class OSWiseSettingUpdate : public Component {
 public:
  Ref<Object> target;
  bool isObjectDisable = false, isObjectDisableGoogle = false;
  bool isChangeSprite = false;
  Asset<engine::Picture> spriteGoogle;

 protected:
  void onActive() override;
};
