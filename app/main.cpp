// zorbi [--frames N]: the game. With a number of frames it ends by itself after them, for measurements.

#include <cstdio>
#include <cstdlib>
#include <string_view>

#include "app/Game.h"

int main(int count, char** arguments) {
  engine::Setup setup = gameSetup();
  if (count == 3 && std::string_view(arguments[1]) == "--frames")
    setup.frames = std::atol(arguments[2]);
  else if (count > 1) {
    std::fprintf(stderr, "usage: zorbi [--frames N]\n");
    return 2;
  }
  engine::Runtime runtime(std::move(setup));
  runtime.run();
  return 0;
}
