#pragma once

#include "core/Engine.h"

/// Column multiplication. Three questions make a level, and only then does another instance follow.
class MultiplicationCarry_Mode : public Component {
 public:
  static inline bool LevelCompleted = false;
};
