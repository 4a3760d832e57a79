/*
 * Visits the modes and their grounds to find out whether memory grows on the way, and how many
 * times over the screen is painted in the menu and in a round. `makeTour` sends a `Traveller`
 * through the modes and prints four numbers; the budgets read theirs from `measuredApart` by
 * position, in that same order. `timesDrawn` works on geometry alone: it collects the canvas's
 * triangles, clips them to the screen and adds up their areas.
 */
#include <malloc.h>

#include <algorithm>
#include <cstdio>

#include "bench/Budgets.h"
#include "bench/DrawnGame.h"
#include "core/screens/StackManager.h"
#include "engine/object/Template.h"
#include "engine/ui/CanvasDrawer.h"
#include "engine/ui/Clipping.h"
#include "tools/play/Answers.h"

using namespace engine;

namespace {

/// How often each pixel of the screen is drawn, on average.
double timesDrawn() {
  constexpr Vec2 size{1136, 640};
  CanvasDrawer drawer;
  Mesh seen;
  // Read as a*x + b*y + c >= 0, these four keep x between 0 and 1136 and y between 0 and 640. What
  // lies outside the screen costs no pixels and mustn't count.
  const std::initializer_list<HalfPlane> screen = {{1, 0, 0}, {-1, 0, size.x}, {0, 1, 0}, {0, -1, size.y}};
  // The canvas has its origin in the middle and y upwards; this puts the origin at (568, 320) and
  // turns y round.
  addClipped(drawer.mesh({1, 0, 0, -1, size.x / 2, size.y / 2}, size), screen, seen);
  double area = 0;
  for (const Mesh::Run& run : seen.runs)
    for (int i = run.firstIndex; i < run.firstIndex + run.indexCount; i += 3) {
      const auto corner = [&](int number) {
        // Indices count from the first vertex of their run, not from that of the mesh.
        const int index = run.firstVertex + seen.indices[static_cast<std::size_t>(number)];
        return seen.vertices[static_cast<std::size_t>(index)].position;
      };
      const Vec2 a = corner(i + 1) - corner(i), b = corner(i + 2) - corner(i);
      // Half the cross product of two sides is a triangle's area. Sides of (1136, 0) and (0, 640)
      // give 363,520, half the screen; two such triangles make the result 1, and a second full
      // layer makes it 2. The absolute value lets triangles of either winding count.
      area += std::abs(a.x * b.y - a.y * b.x) / 2;
    }
  return area / (size.x * size.y);
}

/// Somebody who looks into every mode, and there at every ground.
struct Traveller : DrawnGame {
  Traveller() : DrawnGame(.1) { driver.wait(3); }
  void visit(std::string_view mode) {
    begin(mode);
    const Ref<Object> place = driver.find("Gameplay_Background");
    // Such a mode adds nothing to `mostDrawn`.
    if (!place) return driver.wait(5);  // it has scenery of its own
    for (const AssetEntry* entry : resources().entries("template")) {
      if (!entry->name.starts_with("Prefabs/GamePlayBackground/Background-")) continue;
      // The ground before goes first, so that grounds don't pile up and count together.
      for (const Ref<Object>& ground : place->children()) destroy(*ground);
      resources().load<Template>(entry->name)->make(&*place);
      driver.wait(.5);
      mostDrawn = std::max(mostDrawn, timesDrawn());
    }
  }
  /// In megabytes, back in the menu.
  double leave() {
    // Two steps back, from the round to the menu; the wait below fails loudly if they weren't
    // enough.
    for (int press = 0; press < 2; ++press) {
      StackManager::Instance()->OnBackButtonPressed(true);
      driver.wait(.3);
    }
    if (!driver.waitUntil([] { return StackManager::Instance()->GetPeekScreenName() == "MainScreen"; }))
      throw std::runtime_error("there is no way back to the menu");
    driver.wait(3);
    malloc_trim(0);  // what is free already doesn't count
    return megabytes();
  }

  // The highest value of all visits so far; it isn't reset between modes.
  double mostDrawn = 0;
};

const std::vector<double>& tour() {
  static const std::vector<double> said = measuredApart("--tour");
  return said;
}

}  // namespace

void makeTour() {
  Traveller traveller;
  const double menu = timesDrawn();
  // The first visit reads what stays for good, such as letters.
  traveller.visit(allAnswers().front().mode);
  const double round = traveller.mostDrawn;  // others may begin with a help that darkens all
  // Measured after one complete visit, so `after` minus `before` shows what the later visits add
  // and not what the first one loads.
  const double before = traveller.leave();
  double after = before;
  for (const Answers& answers : allAnswers()) {
    traveller.visit(answers.mode);
    // Overwritten each time: the value after the last mode is the one that is printed.
    after = traveller.leave();
  }
  std::printf(
      "# MB before and after all modes and grounds, times drawn menu and round: %.1f %.1f %.2f %.2f\n",
      before, after, menu, round);
}

std::vector<Budget> tourBudgets() {
  return {{"growth_by_all_modes_and_grounds_mb", 3, [] { return tour().at(1) - tour().at(0); }},
          {"times_each_pixel_of_the_menu_is_drawn", 3, [] { return tour().at(2); }},
          {"times_each_pixel_of_a_round_is_drawn", 3, [] { return tour().at(3); }}};
}
