/*
 * Looks for the slowest board among many random or repeated makings of three kinds of puzzle. Two
 * generators are called directly; the square needs a running game, so `slowestSquare` starts one
 * and asks its controller for board after board.
 */
#include <algorithm>

#include "app/Game.h"
#include "bench/Budgets.h"
#include "gameplay/GamePlayUI.h"
#include "modes/puzzle/CrossMathGrid.h"
#include "modes/puzzle/GameController.h"
#include "modes/puzzle/MultiplyPyramid.h"
#include "tools/play/Child.h"

namespace {

/// Of so many boards, in milliseconds.
template <class Make>
double slowest(Make&& make, int boards = 10'000) {
  double worst = 0;
  for (int i = 0; i < boards; ++i) {
    const double start = threadTime();
    make();
    // The worst counts, not the mean: one slow board among thousands is what a child would notice.
    worst = std::max(worst, threadTime() - start);
  }
  return worst * 1000;
}

double slowestSquare() {
  Driver driver(gameSetup());
  Child child(driver);
  if (!child.waitForMenu() || !child.choose("MultiplySquare"))
    throw std::runtime_error("no square is asked for");
  GameController& square = *GamePlayUI::Instance()->currentGameMode->get<GameController>();
  double worst = 0;
  for (int i = 0; i < 1000; ++i) {
    // One board at a time keeps the wait below out of the measured time. The result is in
    // milliseconds already.
    worst = std::max(worst, slowest([&] { square.GenerateNewPuzzle(); }, 1));
    driver.wait(0.05);  // what the board before has set going ends
  }
  return worst;
}

}  // namespace

std::vector<Budget> puzzleBudgets() {
  return {
      {"slowest_cross_sum_ms", 5, [] { return slowest([] { CrossMathGrid(7, 6); }); }},
      {"slowest_pyramid_ms", 5, [] { return slowest([] { MultiplyPyramid::GeneratePyramidValues(20); }); }},
      {"slowest_square_ms", 5, slowestSquare}};
}
