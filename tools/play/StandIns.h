#pragma once

#include "core/Modes.h"
#include "engine/Runtime.h"
#include "tools/play/TemporaryFolder.h"

/// A game with which all modes are installed, for tests and pictures of what leads to them: those that come
/// in packs are played like repeated addition.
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
