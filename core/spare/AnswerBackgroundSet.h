#pragma once

#include "core/Engine.h"

/// On the row of places where answers lie: it shows as many as a question has answers.
class AnswerBackgroundSet : public Component {
 public:
  /// The row keeps five places, and hides those that aren't needed.
  bool onlyAdjustPositions = false;

 protected:
  void onFirstFrame() override;
};
