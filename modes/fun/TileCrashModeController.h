#pragma once

#include "core/Engine.h"

/// The falling tiles. Its levels change inside one instance.
class TileCrashModeController : public Component {
 public:
  /// The next level replaces this one behind a book that opens sooner, and without a slide.
  static inline bool UseFastBookLoadForLevelAdvance = false;
};
