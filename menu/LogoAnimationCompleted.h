#pragma once

#include "core/Engine.h"

/// On the menu's logo: when it has come to rest, the child may begin.
class LogoAnimationCompleted : public Component {
 public:
  void LogoAnimationOver();
};
