// zorbi [--frames N | --icon FILE | LINK]: the game. With a number of frames it ends by itself after them,
// for measurements; with a link, it has been started by that. For whoever installs it, it writes its picture
// to a PNG file instead.

#include <SDL_messagebox.h>

#include <cstdio>
#include <cstdlib>
#include <optional>
#include <string>
#include <string_view>

#include "app/Game.h"
#include "app/Icon.h"
#include "app/PictureFile.h"
#include "engine/platform/OnlyCopy.h"
#include "engine/platform/Outside.h"
#include "engine/platform/Window.h"

namespace {

/// On the screen too: who starts a game by its picture sees no terminal.
void say(const char* text) {
  std::fprintf(stderr, "%s\n", text);
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Zorbi Times", text, nullptr);
}

int saveIcon(engine::Setup setup, const char* file) try {
  setup.headless = true;
  setup.scenes.clear();
  const engine::Runtime runtime(std::move(setup));
  save(gameIcon(256), file);
  return 0;
} catch (const std::exception& failure) {
  std::fprintf(stderr, "%s\n", failure.what());
  return 1;
}

}  // namespace

int main(int count, char** arguments) {
  engine::Setup setup = gameSetup();
  std::string link;
  if (count == 3 && std::string_view(arguments[1]) == "--frames")
    setup.frames = std::atol(arguments[2]);
  else if (count == 3 && std::string_view(arguments[1]) == "--icon")
    return saveIcon(std::move(setup), arguments[2]);
  else if (count == 2 && arguments[1][0] != '-')
    link = arguments[1];
  else if (count > 1) {
    std::fprintf(stderr, "usage: zorbi [--frames N | --icon FILE | LINK]\n");
    return 2;
  }
  engine::OnlyCopy copy(setup.data);
  switch (copy.start(10, link)) {
    case engine::OnlyCopy::Start::OtherShown:
      std::fprintf(stderr, "Zorbi Times is running already: here it is.\n");
      return 0;
    case engine::OnlyCopy::Start::OtherSilent:
      say("Zorbi Times is running already, but doesn't answer. Close it first, perhaps on another computer.");
      return 1;
    case engine::OnlyCopy::Start::First:
      break;
  }
  setup.isCalled = [&copy] {
    const std::optional<std::string> call = copy.call();
    if (call && !call->empty()) engine::outside().onLink.raise(*call);
    return call.has_value();
  };
  try {
    engine::Runtime runtime(std::move(setup));
    if (!engine::window().offScreen()) engine::window().setIcon(gameIcon(128));
    engine::outside().startLink = link;
    runtime.run();
    return 0;
  } catch (const std::exception& failure) {
    say(("Zorbi Times can't run: " + std::string(failure.what())).c_str());
    return 1;
  }
}
