#pragma once

#include <gtest/gtest.h>

#include "app/Game.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/World.h"
#include "engine/ui/Canvases.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/Round.h"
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
  /// The boards that live anywhere, also those that are switched off or not begun yet.
  static int instances() {
    int found = 0;
    const auto count = [&found](const auto& self, const engine::Object& object) -> void {
      if (!object.doomed() && object.get<Round>()) ++found;
      for (const auto& part : object.childList()) self(self, *part);
    };
    for (const engine::Scene* scene : {&engine::world().scene(), &engine::world().kept()})
      for (const auto& root : scene->roots()) count(count, *root);
    return found;
  }

  /// Drags the tile with this number into the gap of a row.
  void drop(int value, const std::string& row) {
    for (const Ref<Draggable>& tile : host().currentGameMode->getAllBelow<Draggable>())
      if (tile->optionValue == value)
        return driver.drag("Answer-Board/" + tile->object().name(), row + "/Result");
    FAIL() << "no tile " << value;
  }

  /// Nothing of the picture lies beyond the screen's edges.
  static bool isWhole(const engine::Object& picture) {
    const engine::Vec2 edge = engine::canvases().toUnits({});
    return std::ranges::all_of(picture.placement().worldCorners(), [&](engine::Vec3 corner) {
      const engine::Vec2 at = corner.xy() * engine::Placement::unitsPerWorld;
      return std::abs(at.x) <= -edge.x && std::abs(at.y) <= -edge.y;
    });
  }

  /// Leaves a round so many seconds after it was opened, or after a right answer in it: nothing of it stays.
  void leaveAt(const std::vector<std::pair<bool, double>>& moments, const std::function<void()>& open) {
    for (const auto& [isAnswered, seconds] : moments) {
      SCOPED_TRACE((isAnswered ? "after an answer " : "after it was opened ") + std::to_string(seconds));
      open();
      if (isAnswered) {
        ASSERT_TRUE(child.waitForQuestion());
        child.answer(true);
      }
      driver.wait(seconds);
      ASSERT_TRUE(child.leave());
      driver.wait(3);
      EXPECT_EQ(instances(), 0);
    }
  }

  /// Next, and the way home before the next board is there; then whatever was on its way arrives.
  void goHomeDuringNext() {
    ASSERT_TRUE(child.waitForNext());
    host().OnNextButtonPressed(driver.get("Next/NextButton"));
    host().IsSliderCall = true;
    StackManager::Instance()->OnBackButtonPressed(true);
    ASSERT_TRUE(child.waitForMenu());
    driver.wait(3);
  }

  CleanLog cleanLog;
  Driver driver;
  Child child{driver};
};
