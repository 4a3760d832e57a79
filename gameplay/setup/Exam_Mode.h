#pragma once

#include "gameplay/setup/ModeSetUp.h"

/// Asks which quiz to play.
class Exam_Mode : public ModeSetUp {
 protected:
  Pace pace() const override { return slow; }
};
