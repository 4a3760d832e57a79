#pragma once

#include "engine/ui/PointerEvent.h"
#include "gameplay/GamePlaySounds.h"

namespace engine {
class Template;
}

/// On an effect of balloons that fly: they pop at a touch.
class PoppingBalloons : public Component, public engine::PointerDownHandler {
 public:
  // Of the template
  GamePlaySounds::Clip sound;
  /// What is left of one; it removes itself.
  Asset<engine::Template> burst;

  void onPointerDown(engine::PointerEvent& event) override;
};
