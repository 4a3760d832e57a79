#pragma once

#include "gameplay/setup/ModeSetUp.h"

/// Asks what to practise: the results, or riddles in which any number can be missing.
class Practics_Mode : public ModeSetUp {
 protected:
  Pace pace() const override { return slow; }
};
