#pragma once

#include <gtest/gtest.h>

#include "app/Game.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/Log.h"
#include "engine/object/World.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"
#include "profiles/MultiUserController.h"
#include "tools/play/Child.h"

/// A child in front of the game. Whatever a handler failed at fails the test.
class RoundTest : public testing::Test {
 protected:
  RoundTest() : driver(gameSetup()) {
    engine::log::listen([this](engine::log::Level level, const std::string& text) {
      if (level == engine::log::Level::Error && text.find("absent reference") != std::string::npos)
        failures.push_back(text);
    });
    EXPECT_TRUE(
        driver.waitUntil([&] { return driver.find("MainScreen") && InputController::canInput(); }, 30));
  }
  ~RoundTest() override {
    engine::log::listen(nullptr);
    EXPECT_EQ(failures, std::vector<std::string>{});
  }

  static GamePlayUI& host() { return *GamePlayUI::Instance(); }
  static MultiUserController& store() { return *MultiUserController::Instance(); }
  static std::string top() { return StackManager::Instance()->GetPeekScreenName(); }
  static int instances() { return static_cast<int>(engine::world().all<DropZone>().size()); }

  Driver driver;
  Child child{driver};
  std::vector<std::string> failures;
};
