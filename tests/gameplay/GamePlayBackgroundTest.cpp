// The way from one round to the next, seen from its backgrounds.
#include <gtest/gtest.h>

#include "app/Game.h"
#include "gameplay/GamePlayBackground.h"
#include "tests/CleanLog.h"
#include "tools/play/Driver.h"

using namespace engine;

namespace {

/// An object's rectangle on the screen.
Rect shown(const Object& object) {
  // Takes two opposite corners to the screen and measures between them, which holds as long as the
  // object isn't rotated.
  const Placement& placement = object.placement();
  const Rect rect = placement.rect();
  const Vec2 low = placement.toScreen().apply(rect.min());
  const Vec2 size = placement.toScreen().apply({rect.right(), rect.top()}) - low;
  return {low.x, low.y, size.x, size.y};
}

Rect patternOf(const Ref<Object>& background) { return shown(*background->child("bg-Pattern")); }

}  // namespace

TEST(GamePlayBackgroundTest, TheNextGroundJoinsOnWithoutAGapOnEveryScreen) {
  // The usual shape, one that is nearly square and a very wide one.
  for (const auto& [width, height] : {std::pair{1136, 640}, {1000, 900}, {2600, 1000}}) {
    SCOPED_TRACE(std::to_string(width) + " x " + std::to_string(height));
    // Declared before the driver, so it is still there while the driver is taken down.
    const CleanLog cleanLog;
    Driver driver(gameSetup());
    driver.resize(width, height);
    driver.wait(12);
    driver.tap("Multiplication");
    driver.wait(3);
    const Ref<Object> place = driver.find("Gameplay_Background");
    // Kept for the end, when the next ground has to stand exactly here.
    const Rect first = patternOf(place->child(0));
    const Rect screen = shown(*place);
    EXPECT_LT(first.x, screen.x + 0.5f);
    EXPECT_GT(first.right(), screen.right() - 0.5f);
    EXPECT_GT(first.top(), screen.top() - 0.5f);

    const Ref<GamePlayBackground> grounds = place->get<GamePlayBackground>();
    grounds->start(grounds->MoveGamePlayBackground());
    driver.wait(2);  // in the middle of the way
    ASSERT_EQ(place->childCount(), 2);
    EXPECT_LT(patternOf(place->child(0)).x, first.x - 100);
    // While they move, child 0 is the old ground and child 1 the new one, whose left edge has to
    // meet the right edge of the old within half a pixel.
    EXPECT_NEAR(patternOf(place->child(0)).right(), patternOf(place->child(1)).x, 0.5f);

    // Another window, in the very frame
    driver.resize(width + 400, height + 300);
    EXPECT_NEAR(patternOf(place->child(0)).right(), patternOf(place->child(1)).x, 0.5f);
    driver.resize(width, height);

    driver.wait(2.5);
    ASSERT_EQ(place->childCount(), 1);
    // The old ground is gone by now, so child 0 is the one that came in.
    EXPECT_NEAR(patternOf(place->child(0)).x, first.x, 0.5f);
  }
}
