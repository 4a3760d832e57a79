#pragma once

#include <string>
#include <vector>

#include "engine/object/Record.h"

/// Which pictures suit groups of so many things; the first row is for a single one.
struct Learning_Object_Name {
  int number = 0;
  /// Templates below "Prefabs/LearningMode_Object/".
  std::vector<std::string> lstObjectDisplayName;
};

struct LearningModeScriptable : engine::Record {
  std::vector<Learning_Object_Name> lstLearningObjectName;
};
