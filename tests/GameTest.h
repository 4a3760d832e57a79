#pragma once

#include "app/Game.h"
#include "tests/Fixture.h"

/// Like EngineTest, and knows the game's components; there is no scene but what the test makes.
class GameTest : public EngineTest {
 protected:
  explicit GameTest(const std::vector<TestAsset>& assets = {}) : EngineTest(types(), assets) {}

 private:
  static engine::Setup types() {
    engine::Setup setup;
    setup.registerTypes = registerGameTypes;
    return setup;
  }
};
