/*
 * Measures how much processor time one drawn frame costs in different places of the game: menu,
 * round, collection and packed screens. Each budget builds a game of its own, brings it to the
 * place in question and hands an action to `costOfPicture`, which divides the time spent by the
 * frames that went by. `atRest` lets the place settle first; the rounds in play are measured while
 * they move.
 */
#include <ctime>

#include "bench/Budgets.h"
#include "bench/DrawnGame.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/StackManager.h"
#include "engine/time/Clock.h"

namespace {

// In milliseconds; at 60 frames a second there are about 16.7 for each.
constexpr double oneFrame = 16;

/// All threads of this process together: without a graphics card, several of them draw.
double processTime() {
  timespec time{};
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

/// Milliseconds of processor time that a picture takes, while the game does this.
template <class Act>
double costOfPicture(Act act) {
  // The frame counter is read before and after the act, so the act itself may take as many frames
  // as it likes, but at least one: their number is the divisor.
  const long first = engine::clock().frameNumber();
  const double start = processTime();
  act();
  // If 0.6 seconds of processor time go into 60 frames, the result is 10 ms.
  return (processTime() - start) * 1000 / static_cast<double>(engine::clock().frameNumber() - first);
}

double atRest(DrawnGame& game) {
  // The way in, with its transitions, is over before the measurement begins.
  game.driver.wait(4);
  return costOfPicture([&] { game.driver.wait(5); });
}

double packedScreen(const char* name) {
  DrawnGame game;
  if (!game.driver.waitForArrival([&] { return StackManager::hasScreen(name); }))
    throw std::runtime_error(std::string("there is no ") + name);
  StackManager::Instance()->SpawnUIScreen(name);
  return atRest(game);
}

}  // namespace

std::vector<Budget> pictureBudgets() {
  return {{"picture_of_the_menu_ms", oneFrame,
           [] {
             DrawnGame game;
             return atRest(game);
           }},
          {"picture_of_a_waiting_round_ms", 13,
           [] {
             DrawnGame game;
             game.begin("Multiplication");
             game.child.waitForQuestion();
             return atRest(game);
           }},
          {"picture_of_rounds_in_play_ms", oneFrame,
           [] {
             DrawnGame game;
             game.begin("Multiplication");
             // Without a pause beforehand, so answers and the changes between rounds are part of
             // the average.
             return costOfPicture([&] {
               for (int i = 0; i < 3; ++i)
                 if (!game.child.solve() || !game.child.next())
                   throw std::runtime_error("the next round doesn't come");
             });
           }},
          {"picture_of_the_collection_ms", 8,
           [] {
             DrawnGame game;
             Child::hasWon(50);
             game.driver.tap("btn_showCase");
             return atRest(game);
           }},
          {"picture_of_zorbis_house_ms", 10, [] { return packedScreen(roomScreen); }},
          {"picture_of_the_garden_ms", 15, [] { return packedScreen(gardenScreen); }}};
}
