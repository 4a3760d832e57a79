#pragma once

#include "core/startup/LoadingScreen.h"

/// The game's name on the start-up scene. Its animation shows it, and leads on to the main scene at its end,
/// in case nothing else has done so by then.
class EnableLogo : public Component {
 public:
  Ref<Object> logo;
  Ref<LoadingScreen> AnimationController;

  void EnableLogoImage() { logo->setActive(true); }
  void AnimationFinish() { AnimationController->OnAnimationCompletes(); }
};
