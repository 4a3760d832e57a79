#pragma once

#include "core/Modes.h"
#include "engine/Runtime.h"
#include "tools/play/TemporaryFolder.h"

/// A game that has modes and screens which haven't been made yet, for tests and pictures of what leads to
/// them: each mode is played like repeated addition, each screen is empty. What comes in packs is installed
/// with it.
class StandIns {
 public:
  StandIns();
  /// The game with them.
  engine::Setup setup() const;
  /// Holds the resources, what is installed with the game, and the packs.
  const std::string& folder() const { return folder_.path; }

 private:
  void install(const Mode& mode) const;

  TemporaryFolder folder_;
};
