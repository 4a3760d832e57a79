/*
 * Starts the game for measurements and brings it to the open menu, or throws. The display has to
 * be settled before the engine is set up, so drawn() does that first.
 */
#include "bench/DrawnGame.h"

#include <cstdlib>
#include <stdexcept>

#include "app/Game.h"

namespace {

engine::Setup drawn() {
  allowNoDisplay();
  return gameSetup();
}

}  // namespace

void allowNoDisplay() {
  // The last 0 keeps a video driver that somebody has chosen already.
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "offscreen", 0);
}

DrawnGame::DrawnGame(double frame) : driver(drawn(), frame, Driver::Draws::EveryFrame) {
  if (!child.waitForMenu()) throw std::runtime_error("the menu doesn't open");
}

void DrawnGame::begin(std::string_view mode) {
  if (!child.choose(std::string(mode)))
    throw std::runtime_error("no round of " + std::string(mode) + " begins");
}
