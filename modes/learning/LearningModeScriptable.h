#pragma once

#include <string>
#include <vector>

#include "engine/object/Record.h"

/// Which pictures suit groups of so many things, or a ground with this number.
struct Learning_Object_Name {
  int number = 0;
  /// Templates below "Prefabs/LearningMode_Object/".
  std::vector<std::string> lstObjectDisplayName;
};

struct LearningModeScriptable : engine::Record {
  /// The first one is for a single thing, or for the first ground.
  std::vector<Learning_Object_Name> lstLearningObjectName, lstGround;
};
