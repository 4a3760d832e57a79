// How many pictures a second are shown.
#include "engine/time/Pace.h"

#include "engine/platform/Input.h"
#include "tests/Fixture.h"

using namespace engine;

using PaceTest = EngineTest;

// Runs a table of steps on one simulated clock and compares the picture rate after each. The full
// 144 holds until about eight seconds after the last input, then it falls to 30. A held finger or
// an active FullSpeed object keeps it up for as long as it lasts. Steps build on each other, so
// their order matters.
TEST_F(PaceTest, AGameThatNobodyTouchesRests) {
  Object& race = *Object::make("race");
  race.add<FullSpeed>();
  race.setActive(false);
  using What = Input::PointerChange::What;
  struct Step {
    const char* what;
    std::function<void()> act;
    double wait, rate;
  };
  const Step steps[] = {
      {"at first", [] {}, 7.9, 144},
      {"untouched", [] {}, .2, 30},
      {"the mouse moves",
       [] {
         input().pointer({Input::mouse, What::Move, {5, 5}, {}});
       },
       0, 144},
      {"and stays there", [] {}, 8, 30},
      {"a finger",
       [] {
         input().pointer({0, What::Down, {5, 5}, {}});
       },
       0, 144},
      {"is held", [] {}, 60, 144},
      {"and let go",
       [] {
         input().pointer({0, What::Up, {5, 5}, {}});
       },
       8.1, 30},
      {"a key", [] { input().key(Key::Other, true), input().key(Key::Other, false); }, 0, 144},
      {"something glides", [&] { race.setActive(true); }, 60, 144},
      {"no longer", [&] { race.setActive(false); }, 0, 30},
  };
  double now = 0;
  for (const Step& step : steps) {
    step.act();
    // Even a wait of 0 gives one pass, in which the input just fed in reaches the pace.
    for (double end = now + step.wait; now <= end; now += .1) {
      if (input().stirred()) pace().stir(now);
      frames(1);
    }
    EXPECT_EQ(pace().rate(now, 144), step.rate) << step.what;
  }
}
