// What the system reports, as it reaches the game.
#include <SDL.h>

#include <csignal>
#include <cstdio>
#include <filesystem>

#include "engine/platform/Input.h"
#include "engine/platform/Window.h"
#include "engine/time/Clock.h"
#include "tests/Fixture.h"

using namespace engine;

// Pushes made-up events into SDL's queue and reads what the input makes of them, so no real finger
// or mouse is needed.
class WindowTest : public EngineTest {
 protected:
  // Takes out what is already waiting in the queue, so that a test sees its own events only.
  WindowTest() { window().poll(); }

  // SDL gives the place of a finger as a share of the window, from 0 to 1, counted from the top
  // left.
  static void finger(Uint32 type, SDL_FingerID id, float x, float y) {
    SDL_Event event{};
    event.tfinger = {type, 0, 1, id, x, y, 0, 0, 1, 0};
    SDL_PushEvent(&event);
  }
  // The button goes into SDL's field for the button, while the mouse itself is 0. Its state stays
  // 0 even for a press, so only the type tells down from up.
  static void button(Uint32 type, Uint8 which, int x, int y) {
    SDL_Event event{};
    event.button = {type, 0, 0, 0, which, 0, 1, 0, x, y};
    SDL_PushEvent(&event);
  }
  static void happens(Uint8 toWindow) {
    SDL_Event event{};
    event.window.type = SDL_WINDOWEVENT;
    event.window.event = toWindow;
    SDL_PushEvent(&event);
  }
  /// "id what x,y" of each change since the last frame.
  static std::string changes() {
    window().poll();
    std::string text;
    // The kind of change picks its letter by number, so the letters have to keep the order of the
    // enumeration.
    for (const Input::PointerChange& c : input().pointerChanges())
      text +=
          log::join(c.id, " ", "DMULW"[static_cast<int>(c.what)], " ", c.position.x, ",", c.position.y, "; ");
    input().endFrame();
    return text;
  }
};

TEST_F(WindowTest, FingersAndMouseArePointersInPixelsFromBelow) {
  finger(SDL_FINGERDOWN, 4711, .5f, 0);
  finger(SDL_FINGERDOWN, 4712, 0, 1);
  finger(SDL_FINGERUP, 4711, .5f, .5f);
  finger(SDL_FINGERDOWN, 4713, 1, .5f);
  // Fingers get the lowest free number: 4711 is 0 and 4712 is 1, and once 4711 is lifted 4713
  // becomes 0. The top edge of a window 640 high is y = 640.
  EXPECT_EQ(changes(), "0 D 568,640; 1 D 0,0; 0 U 568,320; 0 D 1136,320; ");
  EXPECT_EQ(input().touches().size(), 2u);
  // A small hand takes the whole mouse: several buttons are one press.
  button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 10, 20);
  button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT, 10, 20);
  button(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT, 10, 20);
  button(SDL_MOUSEBUTTONUP, SDL_BUTTON_RIGHT, 10, 20);
  // The mouse is pointer -1, pressed with the first button and released with the last.
  EXPECT_EQ(changes(), "-1 D 10,620; -1 U 10,620; ");
}

TEST_F(WindowTest, AHiddenWindowStandsStillAndLosesItsPointers) {
  finger(SDL_FINGERDOWN, 1, .5f, .5f);
  happens(SDL_WINDOWEVENT_MINIMIZED);
  finger(SDL_FINGERMOTION, 1, .6f, .5f);
  finger(SDL_FINGERUP, 1, .6f, .5f);
  // The finger is lost where it was last seen, and its later events belong to no pointer any more.
  EXPECT_EQ(changes(), "0 D 568,320; 0 L 568,320; ");
  const double before = engine::clock().now();
  frames(3);
  EXPECT_EQ(engine::clock().now(), before);
  EXPECT_GT(engine::clock().realNow(), 0);
  happens(SDL_WINDOWEVENT_RESTORED);
  window().poll();
  frames(1);
  EXPECT_GT(engine::clock().now(), before);
}

TEST_F(WindowTest, ASignalToStopEndsTheLoop) {
  // Raised before the loop begins: the request has to be remembered, or the loop would not return.
  std::raise(SIGTERM);
  runtime.run();
  EXPECT_TRUE(runtime.quitting());
}

TEST(NoDisplayTest, TheGameSaysSoInsteadOfRunningUnseen) {
  const TemporaryFolder data;
  // The game is expected in the same folder as the program of this test.
  const std::string game = std::filesystem::canonical("/proc/self/exe").parent_path() / "zorbi";
  const std::string command =
      "env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER XDG_DATA_HOME=" + data.path + " " + game +
      " --frames 1 2>&1";
  FILE* const output = popen(command.c_str(), "r");
  std::string said;
  // Read to the end before closing, so that the game can write everything and finish by itself.
  for (int c = std::fgetc(output); c != EOF; c = std::fgetc(output)) said += static_cast<char>(c);
  EXPECT_NE(pclose(output), 0);
  EXPECT_NE(said.find("no display"), std::string::npos) << said;
}
