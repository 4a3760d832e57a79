#pragma once

#include "core/Engine.h"

/// The keys with which grown-ups answer. Where the game writes numbers in digits of its own, each key shows
/// the Western one beside them.
class NumberPad : public Component {
 protected:
  void onFirstFrame() override;
};
