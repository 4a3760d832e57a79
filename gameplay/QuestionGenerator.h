#pragma once

#include "core/Singleton.h"

/// Makes the questions of the chart mode, and remembers which ones were hard for each child.
class QuestionGenerator : public Singleton<QuestionGenerator> {
 public:
  /// Forgets what was hard for that child.
  void OnDeleteXml(const std::string& StudentName);
};
