#pragma once

#include "core/Engine.h"
#include "engine/ui/Image.h"

/// A border that glows and fades without end.
class GlowBorder : public Component {
 public:
  Ref<engine::Image> borderImage;

 protected:
  void onFirstFrame() override;
};
