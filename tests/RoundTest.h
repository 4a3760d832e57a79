#pragma once

#include <gtest/gtest.h>

#include "app/Game.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/World.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"
#include "profiles/MultiUserController.h"
#include "tests/CleanLog.h"
#include "tools/play/Child.h"

/// A child in front of the game.
class RoundTest : public testing::Test {
 protected:
  RoundTest() : driver(gameSetup()) {
    EXPECT_TRUE(
        driver.waitUntil([&] { return driver.find("MainScreen") && InputController::canInput(); }, 30));
  }

  static GamePlayUI& host() { return *GamePlayUI::Instance(); }
  static MultiUserController& store() { return *MultiUserController::Instance(); }
  static std::string top() { return StackManager::Instance()->GetPeekScreenName(); }
  static int instances() { return static_cast<int>(engine::world().all<DropZone>().size()); }

  CleanLog cleanLog;
  Driver driver;
  Child child{driver};
};
