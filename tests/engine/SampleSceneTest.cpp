// The whole engine at once, played through the sample scene with one finger.
#include <gtest/gtest.h>

#include "app/Game.h"
#include "bench/SampleScene.h"
#include "engine/object/World.h"
#include "engine/ui/ScrollView.h"
#include "tests/CleanLog.h"
#include "tools/play/Driver.h"

TEST(SampleSceneTest, AnAnswerIsDraggedAndAStripScrolled) {
  engine::Setup setup = gameSetup();
  setup.scenes.clear();
  const CleanLog cleanLog;
  Driver driver(std::move(setup));
  makeSampleScene();
  driver.wait(0.5);
  const engine::Vec2 home = driver.middle("Answer1"), slot = driver.middle("Result");

  driver.drag("Answer1", "Result");  // 7 is wrong and goes home
  driver.wait(1);
  EXPECT_NEAR((driver.middle("Answer1") - home).length(), 0, 0.5f);

  driver.drag("Answer2", "Result");  // 12 is right and stays
  driver.wait(1);
  EXPECT_NEAR((driver.middle("Answer2") - slot).length(), 0, 0.5f);

  driver.drag("Greetings", "Board/First");
  EXPECT_GT(driver.get("Greetings").get<engine::ScrollView>()->horizontalPosition(), 0.05f);
}
