#pragma once

#include <gtest/gtest.h>

#include "app/Game.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/Runtime.h"
#include "tests/CleanLog.h"
#include "tools/play/Driver.h"

/// The main menu in a game of its own, to open popups over it.
class PopupFixture : public testing::Test {
 protected:
  PopupFixture() : driver(mainScene()) {
    driver.waitUntil([] { return InputController::canInput() && top() == "MainScreen"; });
    cleanLog.taken();
  }

  static engine::Setup mainScene() {
    engine::Setup setup = gameSetup();
    setup.scenes = {"Scenes/Main"};
    return setup;
  }
  static std::string top() { return StackManager::Instance()->GetPeekScreenName(); }
  engine::Ref<engine::Object> open(const std::string& popup) {
    const engine::Ref<engine::Object> screen = StackManager::Instance()->SpawnUIScreen(popup);
    driver.wait(0.6);
    EXPECT_EQ(top(), popup);
    return screen;
  }
  /// Presses a button, twice as a hasty child does.
  void press(const std::string& button) {
    driver.tap(button);
    driver.wait(0.05);
    if (driver.find(button)) driver.tap(button);
    driver.wait(1.2);
  }

  CleanLog cleanLog;
  Driver driver;
};
