/*
 * Opens the garden, scrolls it from end to end and leaves it, twice in one drawn game, while it
 * notes the longest frames and the megabytes in use. The walk prints five numbers on one line. The
 * budgets get theirs from `measuredApart` through `visit()` and pick them by position, so the
 * order of the printed values and the indices in the budgets belong together.
 */
#include <malloc.h>

#include <algorithm>
#include <cstdio>

#include "bench/Budgets.h"
#include "bench/DrawnGame.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/ScreenPreparation.h"
#include "core/screens/StackManager.h"
#include "engine/ui/ScrollView.h"

using namespace engine;

namespace {

constexpr double frame = 1 / 60.0;

/// The longest frame from here on, in milliseconds.
struct Longest {
  double milliseconds = 0;
  template <class Act>
  void watch(Act act) {
    const double start = threadTime();
    act();
    // The frame after the act is timed with it, so work that a call puts off until the frame
    // counts as well.
    runtime().frame(frame);
    milliseconds = std::max(milliseconds, (threadTime() - start) * 1000);
  }
};

double trimmedMegabytes() {
  malloc_trim(0);  // what is free already doesn't count
  return megabytes();
}

const std::vector<double>& visit() {
  // Kept for the whole process, so four budgets share one measurement.
  static const std::vector<double> said = measuredApart("--garden");
  return said;
}

}  // namespace

void walkThroughGarden() {
  DrawnGame game;
  Driver& driver = game.driver;
  if (!driver.waitForArrival([] { return StackManager::hasScreen(gardenScreen); }))
    throw std::runtime_error("there is no garden");
  const Ref<StackManager> stack = StackManager::Instance();
  const auto leave = [&] {
    while (stack->GetPeekScreenName() != "MainScreen") {
      stack->OnBackButtonPressed(true);
      // A second between two presses lets the closing screen go before the name on top is asked
      // for again.
      driver.wait(1);
    }
  };
  double before = 0, most = 0;
  Longest opening, scrolling;
  // The first visit reads what stays for good, such as letters.
  for (int visits = 0; visits < 2; ++visits) {
    // The second visit overwrites this, so growth is counted from a state in which the garden has
    // been open once.
    before = trimmedMegabytes();
    const SequenceHandle prepared = stack->start(prepareScreen(gardenScreen, .3f));
    while (prepared.running()) opening.watch([] {});
    opening.watch([&] { stack->SpawnUIScreen(gardenScreen); });
    // A second of further frames, for work that the opening leaves to them.
    for (int i = 0; i < 60; ++i) opening.watch([] {});
    const Ref<ScrollView> view = driver.get("Viewport").get<ScrollView>();
    // From position 0 to 1 this takes about 240 frames, some four seconds of game time.
    constexpr float step = 1 / 240.f;
    while (view->horizontalPosition() < 1) {
      scrolling.watch([&] { view->setHorizontalPosition(view->horizontalPosition() + step); });
      most = std::max(most, megabytes());
    }
    leave();
  }
  std::printf("# ms to open and scroll the garden, MB before, in and after it: %.1f %.1f %.1f %.1f %.1f\n",
              opening.milliseconds, scrolling.milliseconds, before, most, trimmedMegabytes());
}

std::vector<Budget> gardenBudgets() {
  return {{"opening_the_garden_ms", 16, [] { return visit().at(0); }},
          {"scrolling_the_garden_ms", 16, [] { return visit().at(1); }},
          {"the_garden_mb", 60, [] { return visit().at(3) - visit().at(2); }},
          {"left_by_the_garden_mb", 3, [] { return visit().at(4) - visit().at(2); }}};
}
